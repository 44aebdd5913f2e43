/*
 * Covers the two modes whose mission lists change with the time of day: what runs and boosts cost
 * and pay, how long a list lasts and how missions are drawn. Both modes get the same five
 * missions, and many tests run the same checks on each. A list is requested with a proposal, which
 * is taken only when a new period has begun, so the tests move the clock to choose between keeping
 * and renewing.
 */
#include "economy/modes/Rotation.h"

#include <gmock/gmock.h>

#include <set>

#include "data/facade/Missions.h"
#include "data/rules/ModeRules.h"
#include "economy/Economy.h"
#include "engine/resources/Preferences.h"

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

void SetClock(const char* utc) { Time::SetWallClock(*DateTime::Parse(utc)); }
std::vector<int> Ids(const List<int>& list) { return {list.begin(), list.end()}; }

// Both modes have the missions 1 to 5, of the classes 0, 0, 1, 2 and none.
class Rotations : public Economy {
protected:
    Rotations() {
        // The period that holds this moment ends at 06:00, and the tests step across that edge.
        SetClock("2026-03-01 05:00:00");
        int id = 0;
        for (const int heroClass : {0, 0, 1, 2, -1}) {
            DBStrikeMission strike;
            // Pay is written as formulas, so it depends on the level, the checkpoints and the
            // waves of a run.
            strike.data = StrikeData{.gold_func = "100*level", .exp_func = "2*level", .stamina = 6};
            DBSurvivalMission survival;
            survival.waves = 9;
            survival.data = SurvivalData{.gold_func = "1000*check_point", .gold_wave_func = "wave_pass", .stamina = 9};
            strike.missionId = survival.missionId = ++id;
            strike.require_class = survival.require_class = heroClass;
            Add(strike);
            Add(survival);
        }
    }
    // Puts the same missions on offer in both modes without going through a period change. Each
    // row gets a list of its own.
    static void Offer(const List<int>& missions) {
        const auto strike = DBHelper::GetPlayerStrike().row;
        const auto survival = DBHelper::GetPlayerSurvival().row;
        strike->list_mission = List<int>(Ids(missions));
        survival->list_mission = List<int>(Ids(missions));
        DBHelper::AddNewItem(strike);
        DBHelper::AddNewItem(survival);
    }
    static DBPlayerSurvival Survivor() { return *DBHelper::GetPlayerSurvival().row; }
    template <class Draw>
    static std::set<int> AllOutcomes(Draw draw) {
        std::set<int> outcomes;
        for (int i = 0; i < 200; i++) outcomes.insert(draw());
        return outcomes;
    }
};

TEST_F(Rotations, CostAndPay) {
    using namespace APIHelper;
    const auto own = [](int stamina, int rubies) {
        // The values are captured by copy, because the preparation runs long after this call has
        // returned.
        return [=] {
            Save()->stamina->value = stamina;
            Save()->ruby = rubies;
        };
    };
    const auto survive = [&](int waves) { return [=, this] { return Code(FinishSurvivalMission, 1, 0, waves, 2); }; };
    const char* const survived = "update_game_data update_survival_data update_survival_mission";
    // A survival start takes 9 of 20 stamina, while a strike start takes the 2 that are left and
    // still succeeds. The level of a class rises with each strike, so two of them pay 100 + 200
    // gold and 2 + 4 experience. Two waves reach no checkpoint and pay 2 gold, and each checkpoint
    // adds 1000. The first boost costs 10 rubies, so 9 are refused and nothing is sent.
    const Case cases[] = {
        {"a start", own(20, 0), [&] { return Code(StartSurvivalMission, 1, 0); }, 0, "level 1, stamina 11",
         "update_game_data"},
        {"a start takes what there is", own(2, 0), [&] { return Code(StartStrikeMission, 1, 0); }, 0, "level 1",
         "update_game_data"},
        {"a Merc's second strike", [] { APIHelper::FinishStrikeMission(1, 5, 2); },
         [&] { return Code(FinishStrikeMission, 2, 5, 3); }, 0, "level 1, exp 6, gold 300",
         "update_game_data update_strike_data update_strike_mission update_strike_data update_strike_mission"},
        {"an unknown strike", nullptr, [&] { return Code(FinishStrikeMission, 9, 0, 3); }, 1700, "level 1", ""},
        {"no checkpoint", nullptr, survive(2), 0, "level 1, gold 2", survived},
        {"one", nullptr, survive(5), 0, "level 1, gold 1115", survived},
        {"two", nullptr, survive(6), 0, "level 1, gold 2116, material 10", survived},
        {"a boost for the last rubies", own(0, 10), [&] { return Code(BoostStrikeMission, 4); }, 0, "level 1",
         "update_game_data update_strike_data"},
        {"too few for a strike", own(0, 9), [&] { return Code(BoostStrikeMission, 4); }, 1701, "level 1, ruby 9", ""},
        {"the second boost costs more",
         [&] {
             // The first boost takes 10 of the 29 rubies. The remaining 19 would pay for another
             // at the same price, so the refusal shows that the price has gone up.
             own(0, 29)();
             APIHelper::BoostSurvivalMission(4);
         },
         [&] { return Code(BoostSurvivalMission, 5); }, 1301, "level 1, ruby 19",
         "update_game_data update_survival_data"},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(Rotations, TheFirstListsAreFixedAndLastForTheirPeriod) {
    // The very first strike list ignores the proposal and is the same for every new player.
    APIHelper::GetStrikeData({1, 2, 3});
    APIHelper::GetSurvivalData({4, 7, 10});
    EXPECT_THAT(Ids(StrikeUtils::kRotation.GetPlayer().list_mission), ElementsAre(13, 26, 32, 27, 14));
    EXPECT_TRUE(StrikeUtils::kRotation.GetOpenMissions().empty()) << "none of them is in this table";
    Save()->ruby = 10;
    APIHelper::BoostSurvivalMission(1);
    // Seven wins raise the level of class 1 from 1 to 8, while the count of completed missions
    // stops at 6.
    for (int i = 0; i < 7; i++) APIHelper::FinishSurvivalMission(1, 1, 6, 2);

    // Two seconds before the end of the period the proposal is still ignored, and the list keeps
    // the mission added by the boost.
    SetClock("2026-03-01 05:59:58");
    APIHelper::GetSurvivalData({1, 2, 3});
    DBHelper::ForgetEverything();
    EXPECT_THAT(Ids(Survivor().list_mission), ElementsAre(10, 7, 4, 1));
    EXPECT_EQ(Survivor().completed_mission, 6);

    SetClock("2026-03-01 06:00:00.016"); // an open panel renews itself
    // The first call after the edge takes its proposal. The second falls into the same period, so
    // {4, 5} changes nothing.
    APIHelper::GetSurvivalData({1, 2, 3});
    APIHelper::GetSurvivalData({4, 5});
    EXPECT_THAT(Ids(Survivor().list_mission), ElementsAre(1, 2, 3));
    EXPECT_EQ(SurvivalUtils::kRotation.GetOpenMissions().size(), 3u);
    // A new period clears the completed count and the boosts, but the levels of the classes carry
    // over.
    EXPECT_EQ(Survivor().completed_mission + Survivor().boost_time, 0);
    EXPECT_THAT(Ids(Survivor().level), ElementsAre(1, 8, 1, 1, 1, 1));
}

TEST_F(Rotations, AListIsOfThePeriodThatItsRowNames) {
    Offer({1, 2, 3});
    // The device remembers the player before; this one was loaded with a list of last week.
    for (const char* mode : {"strike", "survival"})
        Preferences::SetText("pref_last_" + std::string(mode) + "_time_frame",
                             StrikeUtils::GetCurrentStrikeTimeFrame());
    for (const int daysAgo : {7, 0}) {
        const auto strike = DBHelper::GetPlayerStrike().row;
        const auto survival = DBHelper::GetPlayerSurvival().row;
        // Going back by whole days keeps the time of day, so only the date in the row can tell
        // last week's list from today's. The remembered time frame is the current one in both
        // rounds and must not decide.
        strike->reset_time = survival->reset_time = Time::UtcNow().AddDays(-daysAgo);
        DBHelper::AddNewItem(strike);
        DBHelper::AddNewItem(survival);
        EXPECT_EQ(StrikeUtils::ShouldReloadStrike(), daysAgo > 0);
        EXPECT_EQ(SurvivalUtils::ShouldReloadSurvival(), daysAgo > 0);
    }
}

TEST_F(Rotations, ARunThatOutlastsItsPeriodLeavesTheNextOneWhole) {
    APIHelper::GetStrikeData({});
    APIHelper::GetSurvivalData({1, 2, 3});
    // The runs began in the old period and end in the new one. Finishing them still works on the
    // old lists, and nothing of that may mark a mission in the lists that are requested next.
    SetClock("2026-03-01 06:00:01");
    APIHelper::FinishStrikeMission(1, 0, 4);
    APIHelper::FinishSurvivalMission(1, 0, 9, 4);
    APIHelper::GetStrikeData({1, 2, 3});
    APIHelper::GetSurvivalData({1, 2, 3});
    for (const Rotation* mode : {&StrikeUtils::kRotation, &SurvivalUtils::kRotation})
        EXPECT_EQ(mode->GetOpenMissions().size(), 3u) << mode->name;
}

TEST_F(Rotations, TheNextMissionAvoidsTheClassesOfOpenOnes) {
    // A finished value of -1 means that no mission has just ended. With 1 and 3 open, classes 0
    // and 1 are taken, which rules out mission 2 as well and leaves 4 and 5. Finishing 1 frees
    // class 0, so 2 may come, but not 1 itself. If only 2 is unlisted it is drawn despite its
    // class, and if all are listed, any of the five may return. An unknown id such as 99 does no
    // harm.
    const struct {
        List<int> listed;
        int finished;
        std::set<int> next;
    } cases[] = {
        {{1, 3}, -1, {4, 5}},
        {{1, 3}, 1, {2, 4, 5}},
        {{1, 3, 4, 5, 99}, -1, {2}},
        {{1, 2, 3, 4, 5}, -1, {1, 2, 3, 4, 5}},
    };
    for (const Rotation* mode : {&StrikeUtils::kRotation, &SurvivalUtils::kRotation})
        for (const auto& c : cases) {
            Offer(c.listed);
            EXPECT_EQ(AllOutcomes([&] { return mode->GetNextMission(c.finished); }), c.next) << mode->name;
            // Five possible results occur only when no unlisted mission is left, and then a boost
            // has nothing new to add.
            EXPECT_EQ(mode->CanBoostNewMission(), c.next.size() < 5) << mode->name;
        }
}

TEST_F(Rotations, OnlyStrikesDrawAClassTwice) {
    // Counts how many of the three drawn missions are 1 or 2, the two of class 0, and checks on
    // the way that no mission is drawn twice.
    const auto ofFirstClass = [](List<int> (*draw)()) {
        return AllOutcomes([=] {
            const List<int> drawn = draw();
            EXPECT_EQ(std::set<int>(drawn.begin(), drawn.end()).size(), 3u);
            return static_cast<int>(std::ranges::count_if(drawn, [](int id) { return id <= 2; }));
        });
    };
    // Strikes may hold both missions of class 0, survival at most one of them.
    EXPECT_THAT(ofFirstClass(StrikeUtils::BuildRandomStrikeMissions), ElementsAre(0, 1, 2));
    EXPECT_THAT(ofFirstClass(SurvivalUtils::BuildRandomSurvivalMissions), ElementsAre(0, 1));

    DBHelper::DeleteItems(DBHelper::GetListWhere<DBStrikeMission>([](const auto& m) { return m.missionId > 2; }));
    // With only two missions in the table the list gets shorter instead of repeating one.
    EXPECT_THAT(Ids(StrikeUtils::BuildRandomStrikeMissions()), UnorderedElementsAre(1, 2));
}

TEST_F(Rotations, TheSeasonOffersItsOwnMissionsFirst) {
    // The season begins just after midnight of its start day, so midnight itself is still outside,
    // and by 10 January it is over. The start date is read only as day/month/year: the same date
    // written as 2019-12-20 leaves the season closed even on 24 December.
    const struct {
        const char *start, *now;
        bool isOpen;
    } cases[] = {{"20/12/2019", "2019-12-20 00:00:00", false},
                 {"20/12/2019", "2020-01-10 00:00:00", false},
                 {"2019-12-20", "2019-12-24 00:00:00", false},
                 {"20/12/2019", "2019-12-20 00:00:01", true}};
    for (const auto& c : cases) {
        Configure("start_christmas", c.start);
        SetClock(c.now);
        EXPECT_EQ(SurvivalUtils::IsChrismasEvent(), c.isOpen) << c.start << " " << c.now;
    }
    // The last case above has left the clock inside the season, which the draws below depend on.
    for (const int id : {1, 2}) {
        const auto mission = DBHelper::GetSurvivalMission(id);
        mission->type = "noel";
        DBHelper::AddNewItem(mission);
    }
    // The second place goes to a seasonal mission, and the third is filled from the others.
    EXPECT_THAT(AllOutcomes([] { return SurvivalUtils::BuildRandomSurvivalMissions()[1]; }), ElementsAre(1, 2));
    EXPECT_THAT(AllOutcomes([] { return SurvivalUtils::BuildRandomSurvivalMissions()[2]; }), ElementsAre(3, 4, 5));
}

TEST_F(Rotations, WithoutBetterChestsThePreviewShowsTheUsualOnes) {
    DBStrikeMission mission;
    mission.data =
        StrikeData{.gold_func = "1", .exp_func = "1", .chests = {ChestReward{.chest_type = "wood"}}, .level2 = 1};
    EXPECT_EQ(StrikeUtils::BuildRewardForMission(mission, -1).chests[0].chest_type, "wood");
    // As long as chests2 is empty the preview falls back to chests; once it has an entry, that one
    // is shown instead.
    mission.data->chests2 = {ChestReward{.chest_type = "iron"}};
    EXPECT_EQ(StrikeUtils::BuildRewardForMission(mission, -1).chests[0].chest_type, "iron");
}

}
