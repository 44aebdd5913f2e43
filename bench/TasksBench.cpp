// Daily missions, events and the battle pass of a player who has done every task of every frame for a year.
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "backend/api/APIHelper.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/BattlePass.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rooms.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/kit/OfflineMgr.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"

namespace {

// Shifts the wall clock from where it stands now, so calls add up.
void PassHours(double hours) { Time::SetWallClock(Time::UtcNow().AddHours(hours)); }

// The constructor plays the whole year. World and game are declared at the end but are built
// before its body runs, so the body can already use the database.
struct Regular {
    Regular() {
        UpdateTaskMgr::getInstance()->Init();
        OfflineMgr::InitData();
        DBHelper::GetGameData()->level = 20;
        DBHelper::SaveGameData(DBHelper::GetGameData());
        for (const HomeRoom id : {HomeRoom::DailyMission, HomeRoom::Assignment}) {
            const auto room = DBHelper::GetPlayerRoom(static_cast<int>(id));
            room->level = 1;
            DBHelper::AddNewItem(room);
        }
        // One transaction spans the year, so its rows share a single commit.
        Transaction all;
        // Steps of three hours make 2,920 frames (8,760 / 3). The clock moves after each store, so
        // the next one sees a later time.
        for (int hour = 0; hour < 365 * 24; hour += 3, PassHours(3)) StoreFrame();
        all.Commit();
        // With this day added, the last stored frame lies 27 hours back when the timed steps
        // begin.
        PassHours(24);
    }
    // Stores a mission row and a task row for each current mission, then a progress row for each
    // task of the event and the battle pass. An event must be running at that hour, because its id
    // is read here.
    static void StoreFrame() {
        const Text frame = DailyMissionUtils::GetCurrentDailyFrame();
        for (const auto& mission : DailyMissionUtils::GetCurrentMissions()) {
            const auto row = std::make_shared<DBPlayerDailyMission>();
            const auto count = std::make_shared<DBPlayerDailyMissionTask>();
            row->daily_mission_ref_id = mission->dailyMissionId;
            count->action = "action" + std::to_string(mission->dailyMissionId);
            // Both rows carry the same frame, and the action is built from the mission's id, so
            // mission 7 counts under "action7".
            row->time_frame = count->time_frame = frame;
            DBService::AddNewItem(row);
            DBService::AddNewItem(count);
        }
        for (const auto& task : EventUtils::TasksOf(EventUtils::GetRunningEvent()->eventId))
            DBService::AddNewItem(EventUtils::ProgressOf(task->action));
        for (const auto& task : DBHelper::GetListBPTask()) DBService::AddNewItem(BattlePassUtils::ProgressOf(*task));
    }

    World world;
    NewGame game;
};

void RecordDaily() { DailyMissionUtils::RecordPlayArena(); }
void RecordEvent() { EventUtils::RecordTask("win_arena"); }
void RecordPass() { BattlePassUtils::RecordTask("win_arena"); }
void ClaimDaily() { APIHelper::CompleteDailyMission(1); }
void ClaimEvent() { APIHelper::CompleteEventTask(1); }
void ClaimPass() { APIHelper::ClaimBPTask(DBHelper::GetListBPTask()[0]); }
// The clock moves at each call, so no two iterations look at the same hour. The reloads and the
// season check come before the questions about notices, which therefore see the state of the new
// hour.
void HomeAtANewFrame() {
    PassHours(6);
    AssignmentUtils::ReloadAssignment([] {});
    DailyMissionUtils::CheckAndReloadDailyMisison([] {});
    EventUtils::CheckAndReloadEvent([] {});
    BattlePassUtils::CheckSeason();
    // The list is built before the loop starts, so all five questions are asked whatever the first
    // ones answer.
    for (const bool dot :
         {AssignmentUtils::HavePendingAssignment(), DailyMissionUtils::CheckCanNoticeMisison(),
          EventUtils::ShouldNoticeEvent(), BattlePassUtils::HasPendingReward(), BattlePassUtils::HasPendingTask()})
        benchmark::DoNotOptimize(dot);
}
// Empties the cache first, so rows kept by earlier iterations don't help this one.
void HomeAfterAStart() {
    DBHelper::ClearCache();
    HomeAtANewFrame();
}

// The year is stored before the clock starts. The iterations share one player, so each step finds
// what the earlier ones left.
void AfterAYear(benchmark::State& state, void (*step)()) {
    const Regular player;
    for (auto _ : state) step();
}

}

// The step gives both the name of the case and the function to call. The count is fixed because
// the library would otherwise search for one by calling AfterAYear again and again, each time with
// a new year to store.
#define AFTER_A_YEAR(step) \
    BENCHMARK_CAPTURE(AfterAYear, step, step)->Iterations(50)->UseRealTime()->Unit(benchmark::kMillisecond)
AFTER_A_YEAR(RecordDaily);
AFTER_A_YEAR(RecordEvent);
AFTER_A_YEAR(RecordPass);
AFTER_A_YEAR(ClaimDaily);
AFTER_A_YEAR(ClaimEvent);
AFTER_A_YEAR(ClaimPass);
AFTER_A_YEAR(HomeAtANewFrame);
AFTER_A_YEAR(HomeAfterAStart);
