#pragma once

// What the player does counts for daily missions. The game has none yet, so nothing is counted.
namespace DailyMissionUtils {
inline void RecordGainMaterial(int /*count*/) {}
}
