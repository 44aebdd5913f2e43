#pragma once
#include "engine/values/Text.h"
#include "framework/GameMode.h"

// What the player does counts for daily missions. The game has none yet, so nothing is counted.
namespace DailyMissionUtils {
inline void RecordChallengeStart(int /*pack*/, int /*number*/) {}
inline void RecordGainMaterial(int /*count*/) {}
inline void RecordTrainingHero(int /*heroClass*/) {}
inline void RecordUpgradeGear(const Text& /*gearId*/) {}
inline void RecordMissionComplete(int /*act*/, int /*number*/, MissionDifficulty, int /*stars*/) {}
inline void RecordWinStreak() {}
inline void ResetWinStreak() {}
}
