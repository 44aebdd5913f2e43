#include "enemies/effects/WarningSingle.h"
#include "heroes/run/InGameManager.h"

#include <gtest/gtest.h>

#include "data/models/HeroModel.h"
#include "data/state/GameDataManager.h"
#include "enemies/camera/GameCameraController.h"
#include "engine/draw/Renderers.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tween.h"
#include "heroes/body/CharacterBase.h"
#include "heroes/run/GamePrefabManager.h"
#include "ingame/mission/InGameBase.h"

namespace {

TEST(InGameManager, APauseEndsSlowMotionForGood) {
    World world;
    InGameManager::DoSlowMotionStart();
    InGameManager::DoSlowMotionEndAfter(5);
    world.Run(1);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.15f);

    InGameManager::PauseGame();
    world.Run(5); // of real time: the slow motion would have ended meanwhile
    EXPECT_EQ(Time::Scale(), 0);
    InGameManager::ResumeGame();
    EXPECT_EQ(Time::Scale(), 1);

    InGameManager::DoSlowMotionStart();
    InGameManager::DoSlowMotionEndAfter(5);
    InGameManager::DoSlowMotionEndAfter(0.5f); // the latest counts
    world.Run(0.6);
    EXPECT_EQ(Time::Scale(), 1);

    InGameManager::PauseGame();
    InGameManager::DoSlowMotionEnd(); // asked for directly it lets time run, so that a defeat can be shown
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
}

TEST(InGameManager, APauseStopsTweensAndTheSleepOfACombatant) {
    World world;
    GamePrefabManager::getInstance()->m_PrefSleepFX =
        Resources::LoadTemplate("Prefabs/GamePlay/Characters/CommonEffect/FX_Sleep");
    auto* sleeper = Object::Create("sleeper")->AddComponent<CharacterBase>();
    sleeper->DoSleepStart(2);
    EXPECT_FALSE(sleeper->IS_SLEEPING) << "the dead don't sleep";
    sleeper->IS_ALIVE = true;
    sleeper->DoSleepStart(2);
    Tween::On(sleeper).MoveX(10, 2, Ease::Linear);
    world.Run(1);
    InGameManager::PauseGame();
    world.Run(5);
    InGameManager::ResumeGame();
    world.Run(0.5);
    EXPECT_TRUE(sleeper->IS_SLEEPING);
    const Ref<Particles> snoring = sleeper->m_FXSleep;
    EXPECT_TRUE(snoring->IsPlaying());
    EXPECT_NEAR(sleeper->Position().x, 7.5f, 0.3f);
    world.Run(0.6);
    EXPECT_FALSE(sleeper->IS_SLEEPING);
    EXPECT_FALSE(Pool::IsInBin(snoring->GetObject())) << "it fades out first";
    world.Run(2);
    EXPECT_TRUE(Pool::IsInBin(snoring->GetObject()));
}

TEST(InGameManager, TheMissionSceneCountsDownAndWakesEverybody) {
    class BareScene : public InGameBase {
        void OnCreate() override {}
        void OnStart() override {}
        void OnUpdate() override { UpdateTimer(); }
    };
    World world;
    Object::Create("scene")->AddComponent<BareScene>();
    const auto* fighter = Object::Create("fighter")->AddComponent<CharacterBase>();
    InGameManager::PauseGame();
    EXPECT_TRUE(fighter->IS_PAUSE);
    InGameManager::ResumeGame(3);
    world.Run(2);
    InGameManager::PauseGame(); // the countdown starts again
    InGameManager::ResumeGame(3);
    world.Run(2.9);
    EXPECT_TRUE(fighter->IS_PAUSE);
    EXPECT_EQ(Time::Scale(), 0);
    world.Run(0.2);
    EXPECT_FALSE(fighter->IS_PAUSE || InGameManager::IS_PAUSE);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST(InGameManager, TheCameraShakesOnceAndComesToRest) {
    World world;
    Object* rig = Object::Create("rig");
    auto* camera = rig->AddComponent<GameCameraController>();
    camera->m_CamShake = rig->AddComponent<CameraControl>();
    camera->m_CamShake->MainAxis = rig;
    const Ref<Object> axis = camera->m_CamShake->ShakeAxis = Object::Create("axis", rig);
    world.Run(0.1);
    InGameManager::ShakeCamSmall();
    world.Run(0.05);
    EXPECT_NE(axis->LocalPosition(), Vec2{});
    InGameManager::ShakeCam(5, 50, 50); // one at a time
    world.Run(1);
    EXPECT_EQ(axis->LocalPosition(), Vec2{});
    EXPECT_TRUE(InGameManager::CheckPointInsideScreen(11, 0, 1));
    EXPECT_FALSE(InGameManager::CheckPointInsideCamera(11, 0));
}

TEST(InGameManager, AWarningComesAfterItsDelayAndGoes) {
    World world;
    GamePrefabManager::getInstance()->m_PrefWarningSingle =
        Resources::LoadTemplate("Prefabs/GamePlay/Characters/CommonEffect/WarningSingle");
    InGameManager::ShowWarning(4, 1, /*delay*/ 1, /*scale*/ 2);
    world.Run(0.9);
    EXPECT_FALSE(Object::FindOfType<WarningSingle>());
    world.Run(0.2);
    ASSERT_TRUE(Object::FindOfType<WarningSingle>());
    EXPECT_EQ(Object::FindOfType<WarningSingle>()->Position(), Vec2(4, 1));
    world.Run(3.1);
    EXPECT_FALSE(Object::FindOfType<WarningSingle>());
}

TEST(InGameManager, WeakHeroesGetAHandicap) {
    World world;
    GameDataManager& play = *GameDataManager::getInstance();
    const struct {
        int power, needed, act;
        MissionDifficulty difficulty;
        bool isEnough;
        float damage, health, ownHealth;
    } cases[] = {
        {4000, 0, 2, MissionDifficulty::Normal, true, 9, 9, 9}, // nothing is asked for: nothing changes
        {4000, 6000, 2, MissionDifficulty::Normal, false, 1.25f, 0.7f, -0.25f},
        {4000, 6000, 1, MissionDifficulty::Hard, false, 1.25f, 0.7f, -0.25f},
        {4000, 6000, 1, MissionDifficulty::Normal, false, 0, 0, 0},
        {6000, 6000, 2, MissionDifficulty::Normal, true, 0, 0, 0},
    };
    for (const auto& c : cases) {
        InGameManager::FAKE_DAM_ENEMY = InGameManager::FAKE_HP_ENEMY = InGameManager::FAKE_HP_HERO = 9;
        play.m_CurAct = std::make_shared<ActModel>();
        play.m_CurAct->m_Number = c.act;
        play.m_Difficulty = c.difficulty;
        HeroModel hero;
        hero.m_TotalPower = static_cast<float>(c.power);
        MissionModel mission;
        mission.m_PowerRequire = c.needed;
        EXPECT_EQ(InGameManager::CheckPowerToPlay(hero, mission), c.isEnough) << c.power << " of " << c.needed;
        EXPECT_FLOAT_EQ(InGameManager::FAKE_DAM_ENEMY, c.damage);
        EXPECT_FLOAT_EQ(InGameManager::FAKE_HP_ENEMY, c.health);
        EXPECT_FLOAT_EQ(InGameManager::FAKE_HP_HERO, c.ownHealth);
    }
}

}
