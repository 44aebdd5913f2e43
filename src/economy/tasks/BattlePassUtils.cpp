/*
 * Tells which season and task frames are running and what can be claimed in them. Frame keys come
 * from the configured length and the UTC clock, and progress is looked up under the current key,
 * so older rows drop out by themselves. CheckSeason starts a new season when the save carries
 * another key. Until that has happened Tokens gives 0, so leftovers of an old season open no
 * tiers.
 */
#include "economy/tasks/BattlePassUtils.h"

#include "backend/operations/BattlePassOperations.h"
#include "data/facade/Account.h"
#include "data/facade/BattlePass.h"
#include "data/facade/Config.h"
#include "data/tuning/TaskTuning.h"
#include "engine/values/Number.h"
#include "framework/rules/TimeFrames.h"

namespace BattlePassUtils {

static TimeFrame FrameOf(const Text& type) {
    return MyUtils::GetTimeFrameHoursSince2000(DBHelper::GetConfigInt(Tuning::BP_TIME_FRAME.Of(type)), Time::UtcNow());
}
Text GetCurrentBPTaskFrame(const Text& type) { return FrameOf(type).key; }
// The difference is in seconds, hence the 60.
int MinutesLeft(const Text& type) { return ToInt((FrameOf(type).end - Time::UtcNow()) / 60); }

static bool IsOfThisSeason(const Row<DBGameData>& save) {
    // A save without its counters also counts as not of this season, which lets CheckSeason start
    // one.
    return save && save->data && save->data->bp_time_frame == GetCurrentBPTaskFrame(kSeason);
}
void CheckSeason() {
    if (!IsOfThisSeason(DBHelper::GetGameData())) APIHelper::StartBPSeason();
}
int Tokens() {
    const auto save = DBHelper::GetGameData();
    return IsOfThisSeason(save) ? save->data->bp_token : 0;
}

// ---- tiers

const std::optional<OfferData>& RewardOf(const DBBattlePassReward& tier, BPRewardType track) {
    // Returns a reference into the tier, so the tier has to outlive its use.
    return track == BPRewardType::Premium ? tier.rw_bp : tier.rw_normal;
}
bool IsClaim(const DBBattlePassReward& tier, BPRewardType track, const Text& time_frame) {
    return DBHelper::GetDBPlayerBPReward(tier.rewardId, time_frame, track)->status == BPRewardStatus::Complete;
}
bool CanClaim(const DBBattlePassReward& tier, BPRewardType track) {
    // The reward is tested first, so a track with nothing on it costs no look at the save or the
    // claims.
    return RewardOf(tier, track) && Tokens() >= tier.token && !IsClaim(tier, track, GetCurrentBPTaskFrame(kSeason));
}
// True only for the tier the player stands on: with tiers at 100 and 200, from 100 to 199 tokens.
bool CanByPass(const DBBattlePassReward& tier, int nextToken) { return tier.token <= Tokens() && Tokens() < nextToken; }

bool HasPendingReward() {
    return std::ranges::any_of(DBHelper::GetListBPReward(),
                               [](const auto& tier) { return CanClaimNormal(*tier) || CanClaimPremium(*tier); });
}

// ---- tasks

void RecordTask(const Text& action) {
    for (const auto& task : DBHelper::GetListBPTask())
        if (task->action == action) return APIHelper::RecordBPTask(task->type, action);
}
Row<DBPlayerBPTask> ProgressOf(const DBBattlePassTask& task) {
    return DBHelper::GetDBPlayerBPTask(task.action, task.type, GetCurrentBPTaskFrame(task.type));
}
bool CanClaim(const DBBattlePassTask& task) {
    const auto progress = ProgressOf(task);
    // A claimed task is no longer incomplete, so it can't be claimed twice in a frame, however far
    // its count goes on rising.
    return progress->status == BPTaskStatus::Incomplete && progress->count >= task.count;
}

bool HasPendingTask() {
    return std::ranges::any_of(DBHelper::GetListBPTask(), [](const auto& task) { return CanClaim(*task); });
}

}
