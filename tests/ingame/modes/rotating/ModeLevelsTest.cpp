#include <gtest/gtest.h>

#include <regex>

#include "bosses/kit/BossController.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "economy/kit/OfflineMgr.h"
#include "enemies/camera/GameCameraController.h"
#include "framework/assets/AssetLoaders.h"
#include "ingame/map/LevelPlan.h"
#include "ingame/modes/Modes.h"
#include "support/BlindPlayer.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"
#include "support/Seed.h"
#include "support/TakePicture.h"

namespace {

std::vector<int> LevelsOf(const std::string& mode) {
    const std::regex pattern(".*/" + mode + R"(_(\d+))");
    std::vector<int> missions;
    for (const std::string& path : Resources::List("levels"))
        if (std::smatch found; std::regex_match(path, found, pattern)) missions.push_back(std::stoi(found[1]));
    return missions;
}

// Played by a hero as the first act leaves him. With PICTURES it shows what the player sees; SEED plays another run.
class ModeLevels : public testing::TestWithParam<int> {
protected:
    ModeLevels() {
        SeedTheRun();
        OfflineMgr::InitData();
        GameConfigManager::getInstance()->LoadInitValues(); // as the start of the game does
        GrowHeroTo(DBHelper::GetMissionConfigByActAndNum(1, 6)->power);
    }
    // For so many seconds at most; how many it took.
    template <class F>
    static int Play(InGameBase& scene, const std::string& name, int longest, F&& isDone) {
        constexpr int kStretch = 4;
        MissionPlayer player(scene);
        int seconds = 0;
        for (; seconds < longest && !isDone() && !scene.IS_ENDED_GAME && !scene.m_Hero->IsDead(); seconds += kStretch) {
            player.Play(kStretch);
            TakePicture(name + "_at" + std::to_string(1000 + seconds + kStretch).substr(1));
        }
        const HeroController& hero = *scene.m_Hero;
        std::printf("%s: %d s, %.0f %% of health left, at %.0f, %s\n", name.c_str(), seconds,
                    100.0 * hero.m_HeroDataCurrent->m_HP / hero.m_HeroData->m_HP, double(hero.Position().x),
                    player.Met().LongestCalm().Tell().c_str());
        EXPECT_LE(player.Met().LongestCalm().seconds, Encounters::kLongestCalm);
        return seconds;
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    const std::string id = std::to_string(GetParam());
};
using StrikeLevels = ModeLevels;
class SurvivalLevels : public ModeLevels {};

TEST_P(StrikeLevels, AreWonByShootingBeforeAnybodyDiesByHimself) {
    SceneStrikeMode& scene = Modes::EnterStrike(GetParam());
    const LevelPlan plan = LevelPlan::Load("levels/strike/strike_" + id).value();
    ASSERT_TRUE(plan.walls);
    EXPECT_EQ(scene.m_TotalEnemies, plan.zones[0]->m_ListEnemiesAutoSpawn.Count());
    EXPECT_GE(scene.m_TotalEnemies, 15);
    EXPECT_LE(scene.m_TotalEnemies, 40);
    Play(scene, "strike" + id, 100, [&] {
        const GameCameraController& camera = *scene.m_CameraController;
        EXPECT_GE(camera.Position().x - camera.m_WidthToView / 2, plan.walls->first - 0.01f);
        EXPECT_LE(camera.Position().x + camera.m_WidthToView / 2, plan.walls->second + 0.01f);
        return false;
    });
    EXPECT_EQ(scene.m_EndGameType, InGameBase::EndGameType::MissionComplete) << scene.m_KilledEnemies << " killed";
}
INSTANTIATE_TEST_SUITE_P(, StrikeLevels, testing::ValuesIn(LevelsOf("strike")), testing::PrintToStringParamName());

TEST_P(SurvivalLevels, AreHeldPastTheSixthWaveAndHaveAnEnd) {
    SceneSurvivalMode& scene = Modes::EnterSurvival(GetParam());
    Modes::UntilStarted<SceneSurvivalMode>();
    Play(scene, "survival" + id, 120, [&] { return scene.m_CurrentWave > 6; });
    ASSERT_GT(scene.m_CurrentWave, 6);
    scene.m_Hero->m_HeroDataCurrent->m_HP = scene.m_Hero->m_HeroData->m_HP;
    Modes::KillUntilWave(scene, 10);
    EXPECT_EQ(scene.m_EndGameType, InGameBase::EndGameType::MissionComplete);
    EXPECT_EQ(scene.m_CurrentWave, 9);
}

TEST_P(SurvivalLevels, AreLostByOneWhoHidesAtAnEnd) {
    constexpr int kLongest = 150; // seconds
    int lost = 0;
    for (const Key direction : {Key::A, Key::D}) {
        SceneSurvivalMode& scene = Modes::EnterSurvival(GetParam());
        Modes::UntilStarted<SceneSurvivalMode>();
        BlindPlayer player(scene, direction);
        for (int second = 0; second < kLongest && !scene.IS_ENDED_GAME && !scene.m_Hero->IsDead(); second++)
            player.Play(1);
        lost += scene.m_Hero->IsDead();
    }
    EXPECT_GE(lost, 1);
}

TEST_P(SurvivalLevels, HaveNoSpotThatTheirBossDoesNotReach) {
    const auto findBoss = [] {
        const auto all = Object::FindAllOfType<BossController>();
        return all.empty() ? nullptr : all[0];
    };
    for (int x = -3; x <= 15; x += 2) {
        SceneSurvivalMode& scene = Modes::EnterSurvival(GetParam());
        Modes::UntilStarted<SceneSurvivalMode>();
        Modes::KillUntilWave(scene, 9);
        if (!Modes::Until([&] { return findBoss() && findBoss()->HasAppeared(); })) return; // it has none
        scene.m_Hero->SetPosition({static_cast<float>(x), 3.2f}); // onto the highest floor there
        MissionPlayer player(scene);
        for (int second = 0; second < 60 && !scene.m_Hero->IsDead(); second++) {
            findBoss()->m_ZombieDataCurrent->m_HP = findBoss()->m_ZombieData->m_HP;
            player.StandAndFire(1);
        }
        EXPECT_TRUE(scene.m_Hero->IsDead())
            << "he stands at " << scene.m_Hero->Position().x << ", " << scene.m_Hero->Position().y;
    }
}
INSTANTIATE_TEST_SUITE_P(, SurvivalLevels, testing::ValuesIn(LevelsOf("survival")), testing::PrintToStringParamName());

// The loaders would hide a missing one behind any other.
TEST(ModeMaps, EveryMissionHasItsOwn) {
    const OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    const auto expectMap = [](const std::string& path) {
        const std::string map = "LevelDesign/Level/" + path;
        EXPECT_TRUE(Resources::LoadTemplate(map)) << "assets/" << map << ".ui names its level in assets/levels/";
    };
    for (const auto& mission : DBHelper::GetListStrikeMission())
        expectMap("StrikeMode/Strike_" + std::to_string(mission->missionId));
    for (const auto& mission : DBHelper::GetListSurvivalMission())
        expectMap("SurvivalMode/Survival_" + std::to_string(mission->missionId));
    for (const auto& mission : DBHelper::GetList<DBChallengeMission>()) {
        const std::string pack = std::to_string(mission->pack_ref_id);
        expectMap("ChallengeMode/Act_" + pack + "/Challenge_" + pack + "_" + std::to_string(mission->number));
    }
}

}
