#pragma once
#include <functional>

#include "engine/values/Text.h"
#include "framework/rules/GameMode.h"

// What is asked of the rules of features that aren't built yet: nothing is counted, nothing is waiting, and nothing is
// there to renew. The reloads of rooms report back only when they did something.

namespace AssignmentUtils {
inline bool HavePendingAssignment() { return false; }
inline void ReloadAssignment(const std::function<void()>& /*onReloaded*/) {}
}
namespace DailyMissionUtils {
inline void RecordChallengeStart(int /*pack*/, int /*number*/) {}
inline void RecordStrikeStart(int /*number*/) {}
inline void RecordSurvivalStart(int /*number*/) {}
inline void RecordCraftGear(int /*heroClass*/, int /*rarity*/, int /*slot*/) {}
inline void RecordGainMaterial(int /*count*/) {}
inline void RecordOpenChest(const Text& /*kind*/, int /*count*/) {}
inline void RecordTrainingHero(int /*heroClass*/) {}
inline void RecordUpgradeGear(const Text& /*gearId*/) {}
inline void RecordMissionComplete(int /*act*/, int /*number*/, MissionDifficulty, int /*stars*/) {}
inline void RecordPurchaseBlackMarket() {}
inline void RecordWinStreak() {}
inline void ResetWinStreak() {}
inline void CheckAndReloadDailyMisison(const std::function<void()>& /*onReloaded*/) {}
}
namespace EventUtils {
inline void RecordTask(const Text& /*action*/) {}
inline bool ShouldNoticeEvent() { return false; }
inline void CheckAndReloadEvent(const std::function<void()>& onDone) { onDone(); }
}
namespace BattlePassUtils {
inline void RecordTask(const Text& /*action*/) {}
}
