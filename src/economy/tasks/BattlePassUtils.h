#pragma once
#include "data/records/FeatureConfig.h"
#include "data/records/PlayerFeatures.h"

// Tasks earn tokens, and tokens open tiers with a reward on each of two tracks. Claims and counts are kept under the
// name of their period, so a new one starts afresh; only the tokens need a reset.
namespace BattlePassUtils {
inline constexpr char kDaily[] = "daily", kSeason[] = "season"; // the types of tasks

Text GetCurrentBPTaskFrame(const Text& type);
int MinutesLeft(const Text& type);
void CheckSeason(); // a new season takes the tokens; before anything that shows or spends them
int Tokens();

const std::optional<OfferData>& RewardOf(const DBBattlePassReward& tier, BPRewardType track);
bool IsClaim(const DBBattlePassReward& tier, BPRewardType track, const Text& time_frame);
bool CanClaim(const DBBattlePassReward& tier, BPRewardType track);
inline bool CanClaimNormal(const DBBattlePassReward& tier) { return CanClaim(tier, BPRewardType::Normal); }
inline bool CanClaimPremium(const DBBattlePassReward& tier) { return CanClaim(tier, BPRewardType::Premium); }
bool CanByPass(const DBBattlePassReward& tier, int nextToken); // the player stands on this tier

void RecordTask(const Text& action);
Row<DBPlayerBPTask> ProgressOf(const DBBattlePassTask& task);
bool CanClaim(const DBBattlePassTask& task);

bool HasPendingReward();
bool HasPendingTask();
}
