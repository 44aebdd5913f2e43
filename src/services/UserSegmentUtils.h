#pragma once

// How the game treats the player's group.
namespace UserSegmentUtils {
inline int GetReviveType() { return 1; } // 1: rubies bring heroes back; else a video
}
