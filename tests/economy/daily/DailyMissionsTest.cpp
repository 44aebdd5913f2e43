/*
 * Checks how daily missions count progress, which of them are on offer at an hour, and how they
 * are completed, paid for and reset. Counters belong to the current daily frame, which follows the
 * clock, so SetHour decides both the set on offer and the progress that is seen. Wins are counted
 * only once the mission room is built, so the tests of counting build it first.
 */
#include "economy/Economy.h"
#include "features/TaskRooms.h"

using namespace DailyMissionUtils;

namespace {

class DailyMissionRules : public Economy {
protected:
    DailyMissionRules() {
        SetHour(0);
        Add(Mission(1, /*byVideo*/ true, /*ruby*/ 0));
        // One mission can be passed by a video but has no ruby price, the other costs 8 rubies and
        // allows no video, so each refuses the other's payment.
        Add(Mission(2, /*byVideo*/ false, /*ruby*/ 8));
        AddTask(1, "winstreak", 3);
    }
    static DBDailyMission Mission(int id, bool byVideo = true, int ruby = 0) {
        DBDailyMission mission;
        mission.dailyMissionId = id;
        mission.watch_ads = byVideo;
        mission.ruby = ruby;
        mission.max_reset = 1;
        // At level 1 this adds 10 gold to the fixed 5, so a completion pays 15.
        mission.gold_reward_func = "10*player_level";
        mission.rewards = OfferData{.gold = 5};
        return mission;
    }
    Row<DBDailyMissionTask> AddTask(int missionId, const char* action, int count) {
        DBDailyMissionTask task;
        task.daily_mission_ref_id = missionId;
        task.action = action;
        task.count = count;
        return Add(task);
    }
    static Counters Counted() { return DBHelper::GetListPlayerDailyMissionTasks(GetCurrentDailyFrame()); }
    static State StateOf(int id) { return GetState(*GetMission(id), GetCurrentDailyFrame()); }
    static void Win(int runs) {
        for (int run = 0; run < runs; run++) RecordWinStreak();
    }
};

TEST_F(DailyMissionRules, ATaskCountsTheKeysThatFitItsPattern) {
    BuildRoom(HomeRoom::DailyMission);
    RecordTask("craftgear_2_3_1", 2, 3);
    RecordTask("craftgear_1_3_5", 2, 4);
    RecordTask("craftgear_2_4_1", 2, 10);
    RecordTask("craftgear_2_3", 2, 100);
    const struct {
        // A star stands for exactly one part between underscores, so "craftgear_*" fits none of
        // the keys and the 100 under the three-part key never count. "craftgear_*_3_*" gathers 3 +
        // 4 = 7: a target of 9 leaves 2, and a target of 5 leaves 0 and not -2. After a reset the
        // earlier 7 no longer count, and all 5 remain.
        const char* pattern;
        int target, resets, remaining;
    } cases[] = {{"craftgear_*_3_*", 9, 0, 2}, {"craftgear_*_3_*", 5, 0, 0}, {"craftgear_2_*_1", 20, 0, 7},
                 {"craftgear_*_3_*", 5, 1, 5}, {"craftgear_*", 5, 0, 5},     {"upgradegear_*_*_*", 5, 0, 5}};
    for (const auto& c : cases) {
        const auto progress = CheckCompleteTask(*AddTask(9, c.pattern, c.target), Counted(), c.resets);
        EXPECT_EQ(progress.remaining, c.remaining) << c.pattern;
        EXPECT_EQ(progress.isDone, c.remaining == 0) << c.pattern;
    }
}

TEST_F(DailyMissionRules, TheSetsTakeTurns) {
    for (const int id : {7, 8, 14, 15, 21, 22}) Add(Mission(id));
    DBDailyMission tooHard = Mission(3);
    tooHard.require_level = 2;
    Add(tooHard);
    // A set lasts three hours and the sets come round again after nine: ids 1 to 7, then 8 to 14,
    // then 15 to 21. Mission 3 is absent because it asks for level 2, and 22 lies beyond the last
    // set.
    const std::pair<int, std::vector<int>> cases[] = {{2, {1, 2, 7}}, {3, {8, 14}}, {6, {15, 21}}, {9, {1, 2, 7}}};
    for (const auto& [hour, expected] : cases) {
        SetHour(hour);
        std::vector<int> ids;
        for (const auto& mission : GetCurrentMissions()) ids.push_back(mission->dailyMissionId);
        EXPECT_EQ(ids, expected) << hour;
    }
}

TEST_F(DailyMissionRules, AStreakNeedsTheRoomEndsWithALossAndStartsOverAfterAReset) {
    Win(3);
    EXPECT_TRUE(Counted().empty());
    BuildRoom(HomeRoom::DailyMission);
    Win(2);
    ResetWinStreak();
    // Four wins by now, but no three in a row. One more makes the streak, and a loss after that
    // doesn't take it back.
    Win(2);
    EXPECT_EQ(StateOf(1), State::InProgress);
    Win(1);
    ResetWinStreak();
    EXPECT_EQ(StateOf(1), State::Claimable);

    APIHelper::CompleteDailyMission(1);
    EXPECT_EQ(StateOf(1), State::Resettable);
    APIHelper::ResetDailyMission(1);
    // Wins from before the reset don't count, so two out of three leave the mission in progress.
    Win(2);
    EXPECT_EQ(StateOf(1), State::InProgress);
    APIHelper::CompleteDailyMission(1);
    // max_reset is 1 and has been used, so this time the mission ends instead of becoming
    // resettable.
    EXPECT_EQ(StateOf(1), State::Finished);
    EXPECT_EQ(Save()->gold, 30) << "the formula's gold doesn't pile up in the table";
    SetHour(9);
    EXPECT_EQ(StateOf(1), State::InProgress);
}

TEST_F(DailyMissionRules, APassIsPaidAsTheMissionAllows) {
    const auto pass = [&](int id, const char* type) {
        return [=, this] { return Code(APIHelper::PassDailyMission, id, type); };
    };
    const auto rich = [] { Save()->ruby = 10; };
    const char* paid = "update_game_data update_daily_mission";
    // A ruby price of 0 means that the mission isn't for sale, even to a player with 10 rubies.
    // Passing mission 2 takes 8 of them and leaves 2. A mission still open can't be reset.
    const Case cases[] = {
        {"a video", nullptr, pass(1, "ads"), 0, "level 1, gold 15", paid},
        {"rubies", rich, pass(2, "ruby"), 0, "level 1, gold 15, ruby 2", paid},
        {"too few", nullptr, pass(2, "ruby"), 902, "level 1", ""},
        {"not for sale", rich, pass(1, "ruby"), 903, "level 1, ruby 10", ""},
        {"not for a video", nullptr, pass(2, "ads"), 904, "level 1", ""},
        {"no such mission", nullptr, pass(9, "ads"), 900, "level 1", ""},
        {"a reset of an open one", nullptr, [&] { return Code(APIHelper::ResetDailyMission, 1); }, 907, "level 1", ""},
    };
    for (const Case& c : cases) Check(c);
}

}
