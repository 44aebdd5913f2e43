#include "arena/battle/Battle.h"
#include "data/facade/Rows.h"
#include "economy/arena/ArenaUtils.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "framework/scenes/SceneConfig.h"
#include "hero_screens/HeroRoom.h"
#include "ingame/mission/GuideText.h"
#include "ingame/modes/Modes.h"
#include "ingame/modes/challenge/SceneChallengeMode.h"
#include "ingame/modes/story/SceneStoryMode.h"

namespace {

using namespace Modes;

class ModeRuns : public HeroRoom {
protected:
    ModeRuns() { Random::Seed(1); }
    static void Run(double seconds) { World::Get().Run(seconds); }
    static bool IsOfferedARevive(InGameBase& scene) {
        scene.m_Hero->DoHitted(DeadlyBlow());
        Run(4);
        return Finger::IsShown("m_BtnRuby");
    }
    static SceneStrikeMode& Land(int id) {
        EnterStrike(id).m_Hero->IS_AUTO_SHOOT = false;
        return UntilStarted<SceneStrikeMode>();
    }
};

TEST_F(ModeRuns, TheFirstDropIsTaughtSteeredAndSeen) {
    SceneStrikeMode& scene = EnterStrike(13);
    Run(1);
    EXPECT_EQ(Finger::TextOf("GuideText"), "Drag the joystick, or press A and D, to choose where you land.");
    EXPECT_TRUE(Finger::IsShown("m_BtnMove"));
    EXPECT_FALSE(Finger::IsShown("skill1"));
    Input::FeedKey(Key::A, true);
    Until([&] {
        const Vec2 hero = scene.m_Hero->Position();
        EXPECT_TRUE(scene.m_CameraController->CheckPointInsideCamera(hero.x, hero.y));
        return scene.m_IsStartMission;
    });
    EXPECT_LT(scene.m_Hero->Position().x, -10);
    EXPECT_GT(scene.m_Hero->Position().x, -30) << "the wall";
    EXPECT_EQ(scene.m_Hero->m_HeroDataCurrent->m_HP, scene.m_Hero->m_HeroData->m_HP);
    EXPECT_TRUE(Finger::IsShown("skill1"));
    Input::FeedKey(Key::A, false);

    EnterStrike(13);
    Run(1);
    EXPECT_FALSE(Finger::IsShown("GuideText"));
}

TEST_F(ModeRuns, WithoutAHeroTheLoadFails) {
    DBHelper::ClearAllPlayerData();
    Resources::LoadScene("SurvivalMode");
    for (int frame = 0; frame < 5 && World::Get().SceneName() != SceneConfig::SCENE_SPLASH; frame++)
        World::Get().Frame(Time::kFixedDelta);
    EXPECT_EQ(World::Get().SceneName(), SceneConfig::SCENE_SPLASH);
}

TEST_F(ModeRuns, AStrikeCountsEachEnemyOnceAndPointsToTheLast) {
    SceneStrikeMode& scene = Land(13);
    const Ref<ZombieController> last = scene.m_LastZoneController->m_ListZombies.back();
    Kill(14);
    Run(0.5);
    EXPECT_EQ(Finger::TextOf("m_LbKilledCount"), "14/15");
    ASSERT_FALSE(last->IsDead());
    ASSERT_TRUE(scene.m_WarningLastEnemy->IsActive());
    EXPECT_NEAR(scene.m_WarningLastEnemy->Position().x, scene.m_CameraController->Position().x + 8.5, 0.1);
    last->ForceDie();
    Run(0.1);
    EXPECT_EQ(scene.m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

TEST_F(ModeRuns, WhoeverClosesTheGameRightAfterTheLastEnemysDeathHasWon) {
    const auto& run = *InGameManager::getInstance();
    const auto close = [&] {
        ASSERT_TRUE(InGameManager::IsVictoryUnsaved());
        App::PassUntilSaved(&InGameManager::IsVictoryUnsaved);
        DBHelper::ForgetEverything();
    };
    GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, 6));
    Load<SceneStoryMode>("StoryMode");
    auto& story = UntilStarted<SceneStoryMode>();
    story.m_Hero->SetPosition(story.m_ListEnemyZone.back()->Position() + Vec2{0, 0.3f});
    Until([&] {
        if (Finger::IsShown("btnNext")) Finger::Click("btnNext"); // somebody explains the boss
        if (story.m_Boss) story.m_Hero->SetPosition(story.m_Boss->Position() - Vec2{2, 0});
        Kill();
        return story.IS_ENDED_GAME;
    });
    const float coins = run.m_CoinCollected;
    close();
    EXPECT_GT(run.m_CoinCollected, coins) << "the boss's own";
    EXPECT_EQ(DBHelper::GetDBPlayerMission(story.m_Mission->m_MissionId, "normal")->getNumStar(), 3);

    Land(13);
    Kill();
    Run(0.1);
    close();
    EXPECT_EQ(DBHelper::GetList<DBPlayerStrikeMission>()[0]->status, 1);

    SceneSurvivalMode& survival = EnterSurvival(10);
    KillUntilWave(survival, 9);
    Until([] {
        Kill();
        return InGameManager::IsVictoryUnsaved();
    });
    survival.ShowSettings();
    EXPECT_FALSE(InGameManager::IS_PAUSE) << "he could leave by them, without his reward";
    close();
    EXPECT_EQ(DBHelper::GetList<DBPlayerSurvivalMission>()[0]->status, 1);

    GameDataManager::getInstance()->m_CurChallengeMission = DBHelper::GetMissionChallengeModelByPackAndNum(1, 1);
    Load<SceneChallengeMode>("ChallengeMode");
    UntilStarted<SceneChallengeMode>().DoMissionComplete();
    close();
    EXPECT_EQ(DBHelper::GetList<DBPlayerChallengeMission>()[0]->star, 3);

    const SceneArenaMode& arena = Battle::Open(Battle::TeamOf({"Hank"}), Battle::TeamOf({"Bob"}));
    Until([&] { return arena.IS_FIGHTING; });
    Battle::Kill(arena.m_ListHeroTeamB[0]);
    Run(0.1);
    close();
    EXPECT_EQ(ArenaUtils::MyArena()->heros->arena_win, 1);
}

TEST_F(ModeRuns, WhoDiesWithTheLastEnemyHasWonNoSurvivalYet) {
    EnterSurvival(10);
    auto& scene = UntilStarted<SceneSurvivalMode>();
    Until([] { return Object::FindOfType<ZombieController>(); });
    scene.m_Hero->DoHitted(DeadlyBlow());
    scene.OnBossDie(*Object::FindOfType<ZombieController>());
    EXPECT_FALSE(InGameManager::IsVictoryUnsaved()) << "who closes the game now would lose his revive";
}

TEST_F(ModeRuns, AStrikeIsNotWonByWaiting) {
    constexpr int kWhenAllDieOfAge = 120;
    SceneStrikeMode& scene = Land(13);
    scene.m_Hero->m_HeroDataCurrent->m_HP = scene.m_Hero->m_HeroData->m_HP = 1e7f;
    Run(kWhenAllDieOfAge + 10);
    EXPECT_FALSE(scene.IS_ENDED_GAME);
    EXPECT_GE(scene.m_LastZoneController->m_ListZombies.size(), 8u);
}

TEST_F(ModeRuns, AStrikeOffersOneReviveFromNineTenths) {
    SceneStrikeMode& early = Land(14);
    Kill(26);
    EXPECT_FALSE(IsOfferedARevive(early));
    EXPECT_EQ(Finger::TextOf("txtKilledEnemies"), "26/30");
    Press("btnReceive");

    SceneStrikeMode& late = Land(14);
    Kill(27);
    ASSERT_TRUE(IsOfferedARevive(late));
    Press("m_BtnRuby");
    Run(10);
    ASSERT_FALSE(late.m_Hero->IsDead());
    EXPECT_FALSE(IsOfferedARevive(late));
    EXPECT_TRUE(Finger::IsShown("txtKilledEnemies"));
}

TEST_F(ModeRuns, SurvivalGrowsAtItsCheckpointsAndOffersAReviveFromTheSixthWave) {
    const GameDataManager& play = *GameDataManager::getInstance();
    SceneSurvivalMode& early = EnterSurvival(10);
    const float atFirst = play.m_EnemyHPScaleStats;
    KillUntilWave(early, 5);
    EXPECT_FLOAT_EQ(play.m_EnemyHPScaleStats, atFirst * 1.75f);
    EXPECT_TRUE(Finger::IsShown("m_Chest1"));
    EXPECT_FALSE(Finger::IsShown("m_Chest2"));
    EXPECT_FALSE(IsOfferedARevive(early));
    EXPECT_EQ(Finger::TextOf("txtWaves"), "WAVES: 4/9");
    Press("btnReceive");
    Press("OK");

    SceneSurvivalMode& revived = EnterSurvival(10);
    EXPECT_EQ(play.m_EnemyHPScaleStats, atFirst);
    KillUntilWave(revived, 6);
    ASSERT_TRUE(IsOfferedARevive(revived));
    Press("m_BtnRuby");
    KillUntilWave(revived, 7);
    EXPECT_EQ(Finger::TextOf("m_LbWave"), "WAVE: 7/9");

    SceneSurvivalMode& declined = EnterSurvival(10);
    KillUntilWave(declined, 6);
    ASSERT_TRUE(IsOfferedARevive(declined));
    Press("GIVE UP");
    Press("btnReceive");
    Press("OK");
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

}
