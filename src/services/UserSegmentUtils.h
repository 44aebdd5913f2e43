#pragma once

enum class SegmentConfigType { interstitial_open_game = 14 };

// How the game treats the player's group. There is one group so far.
namespace UserSegmentUtils {
inline int GetAdSegmentInterValue(SegmentConfigType) { return 0; } // above 0: shows such ads
inline int GetReviveType() { return 1; }                           // 1: rubies bring heroes back; else a video
}
