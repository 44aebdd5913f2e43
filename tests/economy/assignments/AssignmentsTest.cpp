#include <gmock/gmock.h>

#include "data/facade/Heroes.h"
#include "economy/Economy.h"
#include "features/TaskRooms.h"

using namespace AssignmentUtils;

namespace {

class AssignmentRules : public Economy {
protected:
    AssignmentRules() {
        SetHour(0);
        Configure("min_ads_time", "30");
        AddJob(1, kDrawn);
        AddJob(20, kFirstErrand);
        AddJob(30, kAdJob);
    }
    void AddJob(int id, int type) {
        DBAssignment job;
        job.assignmentId = id;
        job.type = type;
        job.time_wait = 120;
        job.ruby = 30;
        job.gold_func = "50*player_level";
        job.rewards = OfferData{.gold = 7};
        Add(job);
    }
    static std::function<void()> Started(int minutesAgo, int cut = 0) {
        return [=] {
            Save()->ruby = 20;
            const auto row = Own();
            row->status = kRunning;
            row->time_start = Time::UtcNow().AddMinutes(-minutesAgo);
            row->ad_time = cut;
            DBService::AddNewItem(row);
        };
    }
    static Row<DBPlayerAssignment> Own() { return DBHelper::GetPlayerAssignmentById(1); }
    static std::vector<int> Board() { return DBHelper::GetPlayerAssignmentData().first->list_mission.Items(); }
};

TEST_F(AssignmentRules, AJobEndsByTimeVideosOrRubies) {
    const auto finish = [&](const char* type) {
        return [=, this] { return Code(APIHelper::CompleteAssignment, 1, type); };
    };
    const auto resetAll = [&] { return Code(APIHelper::ResetAllAssignment, List<int>{1}); };
    const char* both = "update_game_data assignment_update";
    const auto finished = [] {
        Save()->ruby = 20;
        const auto row = Own();
        row->status = kFinished;
        DBService::AddNewItem(row);
    };
    const Case cases[] = {
        {"in time", Started(120), finish("normal"), 0, "level 1, gold 50, ruby 20", both},
        {"too early", Started(119), finish("normal"), 1204, "level 1, ruby 20", ""},
        {"videos count as time", Started(40, 20), finish("ruby"), 0, "level 1, gold 50, ruby 5", both},
        {"the price is cut", Started(50), finish("ruby"), 0, "level 1, gold 50, ruby 3", both},
        {"too dear", Started(0), finish("ruby"), 1205, "level 1, ruby 20", ""},
        {"a video shortens", Started(89), finish("ads"), 0, "level 1, ruby 20", both},
        {"a video finishes", Started(90), finish("ads"), 0, "level 1, gold 50, ruby 20", both},
        {"the ad job", nullptr, [&] { return Code(APIHelper::CompleteAssignmentAd, 30); }, 0, "level 1, gold 50", both},
        {"new jobs", finished, resetAll, 0, "level 1", "assignment_update update_game_data assignment_update_data"},
        {"new jobs are too dear", nullptr, resetAll, 1205, "level 1", ""},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(AssignmentRules, VideosShortenOnlyTheirOwnRun) {
    APIHelper::StartAssignment(1, {});
    for (int video = 0; video < 4; video++) APIHelper::CompleteAssignment(1, "ads");
    EXPECT_EQ(Own()->status, kFinished);
    EXPECT_FALSE(isFree(*Own()));
    SetHour(3);
    EXPECT_TRUE(isFree(*Own()));
    APIHelper::StartAssignment(1, {});
    EXPECT_EQ(GetRunningTime(*DBHelper::GetAssignmentById(1), *Own()), 0);
}

TEST_F(AssignmentRules, TheFirstBoardHasTheErrandAndAFrameKeepsItsBoard) {
    const std::pair<List<int>, std::vector<int>> cases[] = {
        {{30, 1, 2}, {30, 20, 2}}, {{30, 1, 2, 20}, {30, 20, 2, 1}}, {{30}, {30, 20}}, {{}, {20}}};
    for (const auto& [draw, board] : cases) {
        DBHelper::ClearAllPlayerData();
        APIHelper::GetAssignments(draw, false);
        APIHelper::GetAssignments({5}, false);
        EXPECT_EQ(Board(), board);
    }
    Time::SetWallClock(*DateTime::Parse("2026-03-01 03:00:00.016")); // an open board renews itself
    APIHelper::GetAssignments({5, 6}, false);
    APIHelper::GetAssignments({7}, false);
    EXPECT_THAT(Board(), testing::ElementsAre(5, 6));
}

TEST_F(AssignmentRules, AJobThatLeftTheTablesFreesItsHeroes) {
    DBPlayerHero hero;
    hero.uid = "hank";
    Add(hero);
    const auto isAway = [] { return DBHelper::GetDBPlayerHeroById("hank")->busy_status != 0; };
    APIHelper::StartAssignment(1, {"hank"});
    APIHelper::GetAssignments({1}, /*shouldReload*/ true);
    EXPECT_TRUE(isAway());
    DBHelper::ReplaceItems(Rows<DBAssignment>::Empty());
    APIHelper::GetAssignments({}, /*shouldReload*/ true);
    EXPECT_FALSE(isAway());
    EXPECT_FALSE(isRunning(*Own()));
}

TEST_F(AssignmentRules, ADrawHasTheAdJobsAndFiveOthers) {
    AddJob(31, kAdJob);
    EXPECT_THAT(GetListRandomAssignment().Items(), testing::ElementsAre(31, 30, 1));
    for (int id = 2; id <= 8; id++) AddJob(id, kDrawn);
    const auto draw = GetListRandomAssignment();
    EXPECT_EQ(draw.size(), 7u);
    EXPECT_EQ(std::set(draw.begin(), draw.end()).size(), 7u);
}

}
