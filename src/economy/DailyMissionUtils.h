#pragma once
#include "engine/values/Text.h"

// What the player does counts for daily missions. The game has none yet, so nothing is counted.
namespace DailyMissionUtils {
inline void RecordGainMaterial(int /*count*/) {}
inline void RecordTrainingHero(int /*heroClass*/) {}
inline void RecordUpgradeGear(const Text& /*gearId*/) {}
}
