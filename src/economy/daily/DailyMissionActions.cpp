/*
 * Carries out what a player does with daily missions: counting progress, claiming, passing for a
 * video or rubies, and resetting. Each public action opens a Transaction first, changes the rows
 * of the current time frame and hands its response to Commit; a refusal returns before that.
 * Claiming and passing share Reward, so they differ only in the conditions and the payment ahead
 * of it.
 */
#include "economy/daily/DailyMissionActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/Price.h"
#include "services/analytics/GameTracking.h"

// The rows of past frames pile up, so these tables are queried, and written past the read cache.
namespace OfflineLogic {

static Row<DBPlayerDailyMission> CurrentRow(int dailyMissionId) {
    return DBHelper::GetPlayerDailyMission(dailyMissionId, DailyMissionUtils::GetCurrentDailyFrame());
}

// Stores the row and also queues it for the sync, so a change to a mission's row should go through
// here.
static void Keep(const Row<DBPlayerDailyMission>& row) {
    DBService::AddNewItem(row);
    TaskCreator::AddUpdateDailyMission(Rows<DBPlayerDailyMission>{row});
}

// The reward is worked out from the level the save has before anything is given. The row is kept
// last, once it is marked complete.
static CompleteDailyMissionResponse Reward(const DBDailyMission& mission, const Row<DBGameData>& save,
                                           const Text& location) {
    const auto row = CurrentRow(mission.dailyMissionId);
    row->complete = true;
    const BaseRewardData given = GiveReward(DailyMissionUtils::GetRewards(mission, save->level), save, location);
    Keep(row);
    return Done<CompleteDailyMissionResponse>({given, row});
}

RecordTaskResponse RecordTask(const Text& action, int dailyMissionId, int count) {
    Transaction all;
    const auto mission = CurrentRow(dailyMissionId);
    // The counter is looked up by the mission's reset count and frame as well as by action, so
    // each round after a reset counts in a row of its own.
    const auto counter = DBHelper::GetListPlayerDailyMissionTaskById(action, mission->reset_count, mission->time_frame);
    counter->count = AddHeld(counter->count, count);
    DBService::AddNewItem(counter);
    const Rows<DBPlayerDailyMissionTask> changed{counter};
    TaskCreator::AddRecordDailyMisisonTask(changed);
    return all.Commit(Done<RecordTaskResponse>({.player_daily_mission_tasks = changed}));
}

// The mission's own settings decide which ways are open: watch_ads for a video, a ruby price above
// 0 for rubies. Any other type is refused.
CompleteDailyMissionResponse PassDailyMission(int dailyMissionId, const Text& openType) {
    constexpr char kLocation[] = "pass_daily_mission";
    Transaction all;
    const auto mission = DailyMissionUtils::GetMission(dailyMissionId);
    const auto save = DBHelper::GetGameData();
    if (!mission || !save) return Refusal{ErrorCode::DAILY_MISSION_NOT_FOUND};
    if (openType == "ads") {
        if (!mission->watch_ads) return Refusal{ErrorCode::DAILY_MISSION_ADS_NOT_ENABLE};
        GameTracking::TrackAds(*save);
    } else if (openType == "ruby") {
        if (mission->ruby <= 0) return Refusal{ErrorCode::DAILY_MISSION_RUBY_NOT_ENABLE};
        const Price price = Price::Ruby(mission->ruby);
        // The check has to come before Pay, so that a lack of rubies is refused with nothing
        // taken.
        if (const auto lack = price.Check({.ruby = ErrorCode::DAILY_MISSION_NOT_ENOUGH_RUBY})) return *lack;
        price.Pay(kLocation, {{"daily_mission_id", std::to_string(dailyMissionId)}});
    } else {
        return Refusal{ErrorCode::DAILY_MISSION_UNKNOWN_OPEN_TYPE};
    }
    return all.Commit(Reward(*mission, save, kLocation));
}

CompleteDailyMissionResponse CompleteDailyMission(int dailyMissionId) {
    Transaction all;
    const auto mission = DailyMissionUtils::GetMission(dailyMissionId);
    const auto save = DBHelper::GetGameData();
    if (!mission || !save) return Refusal{ErrorCode::DAILY_MISSION_NOT_FOUND};
    return all.Commit(Reward(*mission, save, "complete_daily_mission"));
}

// Only a completed mission can be reset. Raising reset_count is what empties its progress:
// counters stored under the old count no longer match, so none has to be deleted.
ResetDailyMissionResponse ResetDailyMission(int dailyMissionId) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto row = CurrentRow(dailyMissionId);
    if (!save || !row->complete) return Refusal{ErrorCode::DAILY_MISSION_NOT_COMPLETE};

    GameTracking::TrackAds(*save);
    row->complete = false;
    row->reset_count++;
    KeepGameData(save);
    Keep(row);
    return all.Commit(Done<ResetDailyMissionResponse>({.player_daily_mission = row, .game_data = save}));
}

}
