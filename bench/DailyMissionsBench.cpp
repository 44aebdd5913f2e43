// Daily missions and assignments of a player who has done everything in every frame of a year.
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Rooms.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/daily/DailyMissionActions.h"
#include "economy/kit/OfflineMgr.h"
#include "features/daily/SceneDailyMission.h"

namespace {

// A year has 365 * 8 = 2920 frames of three hours; seven missions with a counter each make 40,880
// rows of them, all in one commit.
struct Regular {
    Regular() {
        UpdateTaskMgr::getInstance()->Init();
        OfflineMgr::InitData();
        Transaction all;
        for (const HomeRoom id : {HomeRoom::DailyMission, HomeRoom::Assignment}) {
            const auto room = DBHelper::GetPlayerRoom(static_cast<int>(id));
            room->level = 1;
            DBHelper::AddNewItem(room);
        }
        // Starts at 1, so the frame of now stays empty. The last one lies 180 * 2920 = 525,600
        // minutes back, which is 365 days.
        for (int frame = 1; frame <= 365 * 8; frame++)
            Fill(MyUtils::GetTimeFrameStr(3, Time::UtcNow().AddMinutes(-180.0 * frame)));
        all.Commit();
    }
    static void Fill(const Text& frame) {
        for (int id = 1; id <= 7; id++) {
            const auto mission = std::make_shared<DBPlayerDailyMission>();
            const auto counter = std::make_shared<DBPlayerDailyMissionTask>();
            mission->daily_mission_ref_id = id;
            counter->action = "playstrike_" + std::to_string(id);
            // The same text in both rows puts a mission and its counter into one frame.
            mission->time_frame = counter->time_frame = frame;
            DBService::AddNewItem(mission);
            DBService::AddNewItem(counter);
        }
    }

    World world;
    NewGame game;
};

// The step is a plain function pointer, so a lambda given here can't capture anything. The year is
// built before the loop and isn't timed.
void AfterAYearOfDailies(benchmark::State& state, void (*step)()) {
    Regular player;
    for (auto _ : state) step();
}

void ComeHomeInANewFrame() {
    // Moves on by a whole frame, so that a call doesn't land in the frame the last one has already
    // dealt with. 200 iterations pass 25 days.
    Time::SetWallClock(Time::UtcNow().AddMinutes(180));
    AssignmentUtils::ReloadAssignment(nullptr);
    DailyMissionUtils::CheckAndReloadDailyMisison(nullptr);
    benchmark::DoNotOptimize(SceneDailyMission::CanDoDailyMisison());
    benchmark::DoNotOptimize(AssignmentUtils::HavePendingAssignment());
}

BENCHMARK_CAPTURE(AfterAYearOfDailies, Record, DailyMissionUtils::RecordWinStreak)->Iterations(200);
BENCHMARK_CAPTURE(AfterAYearOfDailies, Claim, [] { OfflineLogic::CompleteDailyMission(1); })->Iterations(200);
BENCHMARK_CAPTURE(AfterAYearOfDailies, NewFrame, ComeHomeInANewFrame)->Iterations(200);

}
