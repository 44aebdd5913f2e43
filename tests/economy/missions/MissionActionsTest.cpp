/*
 * Calls the story and challenge mission actions on a small configuration and compares the returned
 * code, the player's holdings and the changes sent to the backend. Each fixture adds its missions
 * and rewards in the constructor, and short helpers wrap the calls. A table row prepares the
 * player, acts, and then lists what is expected. Changes sent during the preparation count too,
 * which is why some rows expect the same path twice.
 */
#include "data/facade/Missions.h"
#include "economy/Economy.h"
#include "heroes/run/InGameManager.h"

namespace {

constexpr int kMission = 11, kAct = 2;

class MissionActions : public Economy {
protected:
    MissionActions() {
        // This is what a win pays when it brings no new star.
        Configure("mission_default_gold", "5");
        Configure("stamina_story_mode_func", "7");
        DBMissionConfig mission;
        mission.missionId = kMission;
        Add(mission);
        // The amounts 10, 20 and 40 have a different sum for each choice of stars, so a gold total
        // tells which of them were paid.
        for (int gold : {10, 20, 40}) {
            DBMissionReward star;
            star.mission_ref_id = kMission;
            star.reward_normal = OfferData{.gold = gold};
            Add(star);
        }
        DBActConfig act;
        act.actId = kAct;
        act.data = ActData{.rewards = {OfferData{.gold = 1}, OfferData{.gold = 10}}};
        Add(act);
        // Each win adds these 3 coins to its pay, with or without a new star.
        InGameManager::getInstance()->m_CoinCollected = 3;
    }

    int Win(bool first, bool second, bool third) {
        return Code(APIHelper::CompleteMission, kMission, "normal", first, second, third);
    }
    // A claim covers all unpaid steps up to the given one, so Claim(9) after Claim(1) still pays
    // the second reward.
    int Claim(int steps) { return Code(APIHelper::ClaimActRewards, kAct, "normal", steps); }
};

}

TEST_F(MissionActions, ChangeThePlayerAndTellTheBackend) {
    // Holdings leave out what is zero, so "level 1" alone means that nothing else remains. A start
    // costs 7 stamina: 10 leaves 3, while 5 drops to zero and the start still succeeds. Stars 1
    // and 3 pay 10 + 40, and the coins make it 53. With stars 1 and 2 won before for 33, only the
    // third pays again: 33 + 40 + 3 = 76. A full win gives 73, and its repetition 5 + 3 more,
    // which is 81.
    const Case cases[] = {
        {"a start costs stamina", [] { Save()->stamina->value = 10; },
         [&] { return Code(APIHelper::StartMission, kMission, "normal"); }, 0, "level 1, stamina 3", ""},
        {"as far as there is any", [] { Save()->stamina->value = 5; },
         [&] { return Code(APIHelper::StartMission, kMission, "normal"); }, 0, "level 1", ""},
        {"unlimited stamina isn't charged",
         [] {
             Save()->stamina->value = 5;
             // Stamina of type 2 isn't counted down, so the 5 stays although a start costs 7.
             Save()->stamina->type = 2;
         },
         [&] { return Code(APIHelper::StartMission, kMission, "normal"); }, 0, "level 1, stamina 5", ""},
        {"a mission that isn't there", [] { Save()->stamina->value = 5; },
         [&] { return Code(APIHelper::StartMission, 999, "normal"); }, ErrorCode::MISSION_NOT_FOUND,
         "level 1, stamina 5", ""},
        {"stars pay, and the run's coins", nullptr, [&] { return Win(true, false, true); }, 0, "level 1, gold 53",
         "update_game_data update_mission"},
        {"each star once", [&] { Win(true, true, false); }, [&] { return Win(true, false, true); }, 0,
         "level 1, gold 76", "update_game_data update_mission update_mission"},
        {"then there is the usual gold", [&] { Win(true, true, true); }, [&] { return Win(true, true, true); }, 0,
         "level 1, gold 81", "update_game_data update_mission update_mission"},
        {"an act pays for each step", nullptr, [&] { return Claim(1); }, 0, "level 1, gold 1",
         "update_game_data update_act"},
        {"once, and no more than it has", [&] { Claim(1); }, [&] { return Claim(9); }, 0, "level 1, gold 11",
         "update_game_data update_act update_act"},
        {"a revive", [] { Save()->revive = 2; }, [&] { return Code(APIHelper::UsingRevive, "story"); }, 0,
         "level 1, revive 1", "update_game_data"},
        {"a revive for rubies", [] { Save()->ruby = 30; }, [&] { return Code(APIHelper::UsingReviveRuby, 30, 1); }, 0,
         "level 1", "update_game_data"},
        {"too few of them", [] { Save()->ruby = 29; }, [&] { return Code(APIHelper::UsingReviveRuby, 30, 1); },
         ErrorCode::REVIVE_RUBY_NOT_ENOUGH, "level 1, ruby 29", ""},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(MissionActions, AVictoryIsAnsweredAfterTwoSecondsAlsoInAPause) {
    // With the time scale at zero, the answer has to come from a clock that a pause doesn't stop.
    Time::SetScale(0);
    bool isAnswered = false;
    APIHelper::CompleteMission(kMission, "normal", true, true, true,
                               [&](bool ok, int, const auto*) { isAnswered = ok; });
    // The two runs add up to 2.1 seconds, which puts the two-second mark between the checks.
    World::Get().Run(1.9);
    EXPECT_FALSE(isAnswered);
    World::Get().Run(0.2);
    EXPECT_TRUE(isAnswered);
}

TEST_F(MissionActions, AShortListOfClaimsIsFilledUp) {
    const auto act = DBHelper::GetPlayerAct(kAct, "normal");
    // The stored list has one entry, while the act has two rewards and the claim asks for three
    // steps. Step 1 is already paid, step 2 pays 10, and step 3 has no reward, so its entry is
    // added as 0.
    act->claims = {1};
    DBHelper::AddNewItem(act);
    EXPECT_EQ(Claim(3), 0);
    EXPECT_EQ(Holdings(), "level 1, gold 10");
    EXPECT_THAT(DBHelper::GetPlayerAct(kAct, "normal")->claims, testing::ElementsAre(1, 1, 0));
}

TEST_F(MissionActions, EarnedStarsStay) {
    Win(true, true, false);
    // The second win lacks the first two stars, so the count reaches three only if progress is
    // merged and not overwritten.
    Win(false, false, true);
    const auto mission = DBHelper::GetDBPlayerMission(kMission, "normal");
    EXPECT_TRUE(mission->is_complete);
    EXPECT_EQ(mission->getNumStar(), 3);
    // Progress is kept for each difficulty, so stars won on normal don't show on hard.
    EXPECT_EQ(DBHelper::GetDBPlayerMission(kMission, "hard")->getNumStar(), 0);
}

namespace {

constexpr int kChallenge = 7; // the first of three

class ChallengeActions : public Economy {
protected:
    ChallengeActions() {
        // Chest claims belong to a period of time, so the clock stands at a known moment until a
        // test moves it.
        Time::SetWallClock(DateTime::Of({.year = 2026, .month = 3}, DateTime::Kind::Utc));
        for (int pack = 1; pack <= 3; pack++) {
            DBChallengeMission mission;
            mission.missionId = kChallenge + pack - 1;
            mission.pack_ref_id = pack;
            mission.stamina = 4;
            // No sum of 1, 10 and 1000 makes 100, so the pay of a run without stars can't be
            // mistaken for pay for stars.
            for (int gold : {1, 10, 1000}) mission.rewards.Add({.gold = gold});
            // The chests of the three packs hold 1, 4 and 9 rubies, so the total shows which of
            // them were opened.
            mission.star_rewards = OfferData{.ruby = pack * pack};
            Add(mission);
        }
    }
    int Finish(int stars, float seconds = 60) {
        return Code(APIHelper::CompleteChallengeMission, kChallenge, seconds, stars);
    }
    int Claim(int step) { return Code(APIHelper::ClaimPlayerChallengeReward, step); }
    // The callback writes into a local variable by reference, so the answer has to arrive before
    // the call returns.
    static Row<DBPlayerChallengeMission> Progress() {
        Row<DBPlayerChallengeMission> first;
        APIHelper::GetPlayerChallengeMissions(
            [&](bool, int, const auto* answer) { first = answer->data.player_challenge_missions[0]; });
        return first;
    }
};

}

TEST_F(ChallengeActions, PayForNewStars) {
    // Two stars pay 1 + 10 = 11. Three stars after that add only the third one's 1000, which makes
    // 1011, and two stars again add nothing. When a finish pays nothing, no second
    // update_game_data is sent.
    const Case cases[] = {
        {"a start", [] { Save()->stamina->value = 9; },
         [&] { return Code(APIHelper::StartChallengeMission, kChallenge); }, 0, "level 1, stamina 5",
         "update_game_data update_challenge_mission"},
        {"two stars", nullptr, [&] { return Finish(2); }, 0, "level 1, gold 11",
         "update_challenge_mission update_game_data"},
        {"the third", [&] { Finish(2); }, [&] { return Finish(3); }, 0, "level 1, gold 1011",
         "update_challenge_mission update_game_data update_challenge_mission"},
        {"no new one", [&] { Finish(2); }, [&] { return Finish(2); }, 0, "level 1, gold 11",
         "update_challenge_mission update_game_data update_challenge_mission"},
        {"none", nullptr, [&] { return Finish(0); }, 0, "level 1, gold 100",
         "update_challenge_mission update_game_data"},
        {"unknown", nullptr, [&] { return Code(APIHelper::StartChallengeMission, 99); },
         ErrorCode::CHALLENGE_MISSION_NOT_FOUND, "level 1", ""},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(ChallengeActions, BestTimesAndChestsStay) {
    const struct {
        int stars;
        float seconds, best;
    } runs[] = {{0, 50, 50}, {1, 70, 50}, {3, 40, 40}, {3, 45, 45}};
    for (const auto& run : runs) {
        Finish(run.stars, run.seconds);
        EXPECT_EQ(Progress()->time_finish, run.best);
    }
    EXPECT_EQ(Progress()->star, 3);

    // Claiming step 2 opens chests 1 and 2 together. Repeating it succeeds but pays nothing, and a
    // step beyond the last one pays just the chest that is left.
    EXPECT_EQ(Claim(2), 0);
    EXPECT_EQ(Save()->ruby, 1 + 4);
    EXPECT_EQ(Claim(2), 0);
    EXPECT_EQ(Claim(9), 0);
    EXPECT_EQ(Save()->ruby, 1 + 4 + 9);
    // Seven hours later the claims start afresh, so the first chest pays its ruby a second time.
    Time::SetWallClock(Time::UtcNow().AddHours(7));
    EXPECT_EQ(Claim(1), 0);
    EXPECT_EQ(Save()->ruby, 1 + 4 + 9 + 1) << "a new period";
}
