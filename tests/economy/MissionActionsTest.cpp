#include "data/facade/Missions.h"
#include "economy/Economy.h"
#include "heroes/InGameManager.h"

namespace {

constexpr int kMission = 11, kAct = 2;

class MissionActions : public Economy {
protected:
    MissionActions() {
        Configure("mission_default_gold", "5");
        Configure("stamina_story_mode_func", "7");
        DBMissionConfig mission;
        mission.missionId = kMission;
        Add(mission);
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
        InGameManager::getInstance()->m_CoinCollected = 3;
    }

    int Win(bool first, bool second, bool third) {
        return Code(APIHelper::CompleteMission, kMission, "normal", first, second, third);
    }
    int Claim(int steps) { return Code(APIHelper::ClaimActRewards, kAct, "normal", steps); }
};

}

TEST_F(MissionActions, ChangeThePlayerAndTellTheBackend) {
    const Case cases[] = {
        {"a start costs stamina", [] { Save()->stamina->value = 10; },
         [&] { return Code(APIHelper::StartMission, kMission, "normal"); }, 0, "level 1, stamina 3", ""},
        {"as far as there is any", [] { Save()->stamina->value = 5; },
         [&] { return Code(APIHelper::StartMission, kMission, "normal"); }, 0, "level 1", ""},
        {"unlimited stamina isn't charged",
         [] {
             Save()->stamina->value = 5;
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

TEST_F(MissionActions, EarnedStarsStay) {
    Win(true, true, false);
    Win(false, false, true);
    const auto mission = DBHelper::GetDBPlayerMission(kMission, "normal");
    EXPECT_TRUE(mission->is_complete);
    EXPECT_EQ(mission->getNumStar(), 3);
    EXPECT_EQ(DBHelper::GetDBPlayerMission(kMission, "hard")->getNumStar(), 0);
    Claim(3);
    EXPECT_EQ(DBHelper::GetPlayerAct(kAct, "normal")->claims.Count(), 3);
    EXPECT_EQ(DBHelper::GetPlayerAct(kAct, "normal")->claims[2], 0) << "a step that pays nothing yet";
}
