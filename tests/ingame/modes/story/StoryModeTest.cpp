#include <gtest/gtest.h>

#include "bosses/kit/BossBanners.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/MissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/tutorial/TutorialMgr.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/controls/Joystick.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/InGameManager.h"
#include "ingame/Story.h"
#include "ingame/modes/story/MissionStoryModeController.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "ingame/pickups/CoinDrop.h"
#include "ingame/results/UIMissionComplete.h"
#include "ingame/traps/Breakables.h"
#include "ingame/tutorial/InGameTutorialController.h"
#include "support/Keyboard.h"
#include "support/LoggedErrors.h"
#include "support/MissionPlayer.h"
#include "support/WinMission.h"

namespace {

TEST_F(Story, APlayerWinsTheFirstMissionAndItsReward) {
    const auto player = Own(0, 0);
    EXPECT_NEAR(scene->m_Hero->Position().y, 0, 0.1f) << "he walks in, and drops from nowhere";
    WalkIn();
    EXPECT_TRUE(scene->m_IsStartMission);
    EXPECT_FALSE(Finger::IsShown("VICTORY"));
    MissionPlayer(*scene).Play(200);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
    EXPECT_GT(InGameManager::getInstance()->m_CoinCollected, 0);
    Run(7);
    EXPECT_TRUE(Finger::IsShown("VICTORY"));
    Input::FeedKey(Key::Escape, true); // presses CONTINUE
    Run(0.1);
    Input::FeedKey(Key::Escape, false);
    Run(1);
    EXPECT_TRUE(Finger::IsShown("ItemReward"));
    for (int dialog = 0; dialog < 3 && Finger::IsShown("OK"); dialog++) { // the reveal, perhaps a new level
        Finger::Click("OK");
        Run(1);
    }
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    EXPECT_GT(player->gold, 400); // three stars and the coins
    EXPECT_TRUE(MissionUtils::CheckMissionComplete(1, 1));
}

TEST_F(Story, AFightWaitsForWhoeverChangedToAnotherWindow) {
    const auto look = [](bool isHere, double seconds) {
        World::Get().FocusApplication(isHere);
        Run(seconds);
    };
    const auto comesBackTo = [&](const char* what) {
        EXPECT_TRUE(Finger::IsShown("SETTINGS")) << what;
        look(true, 1);
        EXPECT_TRUE(InGameManager::IS_PAUSE) << what;
        Finger::Click("Close");
    };
    look(false, 0.1);
    EXPECT_FALSE(Finger::IsShown("SETTINGS")) << "the hero hasn't come yet";
    WalkIn();
    comesBackTo("the start");
    Run(1);
    look(false, 5);
    comesBackTo("the end of the countdown");
    Run(5);
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    look(false, 0.1);
    comesBackTo("a fight");
    Run(5);
    look(false, 0); // a minimised window has no frames
    comesBackTo("a minimised fight");
    Run(1);
    look(false, 0);
    comesBackTo("a minimised countdown");
}

TEST_F(Story, AFightPausesWhenThePadIsPulledOut) {
    Input::FeedPadConnected(true);
    WalkIn();
    Input::FeedPadAxis(0, 1);
    Run(0.2);
    EXPECT_EQ(scene->m_Hero->m_HeroControlEventHandler->m_InputType, InputType::PS4_GamePad);
    Input::FeedPadAxis(0, 0);
    Input::FeedPadConnected(false);
    Run(0.2);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    Finger::Click("Close");
    Run(5);
    EXPECT_TRUE(Finger::IsShown("m_MoveJoystick"));

    Input::FeedPadConnected(true);
    Input::FeedPadButton(0, true);
    Run(0.2);
    scene->ShowSettings();
    Run(0.2);
    Input::FeedPadConnected(false);
    Run(0.2);
    Finger::Click("Close");
    Run(5);
    EXPECT_FALSE(InGameManager::IS_PAUSE) << "pulled out in a pause, it asks for no other one";
}

TEST_F(Story, WhoLeavesAMissionWithoutHisPadIsNotAskedBack) {
    DBHelper::GetGameData()->level = 9; // beginners can't leave
    Enter(6);
    Input::FeedPadConnected(true);
    WalkIn();
    Input::FeedPadButton(0, true);
    Run(0.2);
    Input::FeedPadConnected(false);
    Run(0.2);
    Finger::Click("LEAVE MISSION");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    EXPECT_FALSE(Finger::IsShown("SETTINGS"));
    EXPECT_FALSE(InGameManager::IS_PAUSE);
}

TEST_F(Story, AThumbThatWaitsForTheMissionSteersFromWhereItLies) {
    const Vec2 thumb{200, 150};
    Input::FeedTouch(2, thumb, true);
    WalkIn();
    const float from = scene->m_Hero->Position().x;
    Input::FeedTouch(2, thumb + Vec2{60, 0}, true);
    Run(0.5);
    EXPECT_GT(scene->m_Hero->Position().x, from + 1);
}

TEST_F(Story, TheGroundIsSeenAboveTheSticks) {
    Screen::SetHeadlessSize({1600, 720});
    Finger::Tap({600, 600});
    WalkIn();
    const auto feet = [&] { return Camera::Main()->WorldToScreen(scene->m_Hero->Position()).y; };
    const UIRect& stick = *scene->m_Hero->m_HeroControlEventHandler->m_MoveJoystick->background;
    Run(1);
    EXPECT_GE(feet(), stick.CanvasRect().Top() - 10);
    TakeTheKeyboard();
    Run(1);
    EXPECT_LT(feet(), stick.CanvasRect().Top() - 30) << "keys need no such room";
}

// From the road, and from a hill below which another fight follows.
TEST_F(Story, ADoubleJumpLeavesNeitherThePictureNorTheGroundBehind) {
    constexpr float kHealthBar = 2.2f;
    for (const Vec2 window : {Vec2{1280, 720}, {1600, 720}, {1024, 768}})
        for (const float from : {0.0f, 29.0f}) {
            Screen::SetHeadlessSize(window);
            Enter(4);
            WalkIn();
            HeroController& hero = *scene->m_Hero;
            if (from > 0) hero.SetPosition({from, 1.4f});
            Run(3);
            hero.Health().DoImmortal(10);
            const float ground = hero.Position().y;
            EXPECT_LT(ground - Camera::Main()->View().y, 0.45f * Camera::Main()->View().h) << "mostly earth";
            for (double t = 0; t < 1.6; t += 0.02) {
                if (t == 0 || std::abs(t - 0.34) < 0.01) hero.m_HeroControlEventHandler->OnClickJump();
                Run(0.02);
                const Rect view = Camera::Main()->View();
                ASSERT_LT(hero.Position().y + kHealthBar, view.Top()) << window.x << " from " << from;
                ASSERT_GT(ground, view.y) << window.x << " from " << from;
            }
        }
}

TEST_F(Story, BeginnersSeeOnlyTheControlThatTheyLearn) {
    GamePlayerPrefs::SetInt("first_tut", 0);
    WalkIn();
    Run(0.5);
    EXPECT_FALSE(scene->GetObject()->FindBelow("m_AnimStartMission")->IsActive());
    EXPECT_TRUE(Finger::IsShown("m_BtnMove"));
    EXPECT_FALSE(Finger::IsShown("m_BtnJump"));
    Finger::Tap({500, 300});
    Run(0.1);
    EXPECT_EQ(Finger::TextOf("txt"), "Drag the joystick to move.");
    EXPECT_TRUE(Finger::IsShown("m_BtnTut"));
    const Text lesson = "Press A and D to move.";
    Input::FeedKey(Key::D, true);
    Run(0.4);
    Input::FeedKey(Key::D, false);
    EXPECT_TRUE(Finger::IsShown(lesson));
    EXPECT_FALSE(Finger::IsShown("m_BtnTut")) << "no finger points at a stick that isn't there";
    Run(1);
    EXPECT_FALSE(Finger::IsShown(lesson));
    Input::FeedKey(Key::D, true);
    Run(1);
    EXPECT_TRUE(Finger::IsShown("m_BtnJump"));
    EXPECT_EQ(Finger::TextOf("txt"), InGameTutorialController::GetTutString("tut_jump_keys"));
    Input::FeedKey(Key::D, false);
}

TEST_F(Story, WhoHasWonTheFirstMissionIsTaughtNothingThere) {
    GamePlayerPrefs::SetInt("first_tut", 0); // a new device, or a game that was closed under VICTORY
    WinMission(1);
    WalkIn();
    Run(0.5);
    EXPECT_TRUE(Finger::IsShown("m_BtnJump"));
}

TEST_F(Story, AHeroStandsStillUntilHeHasLearntHisSkill) {
    WalkIn();
    scene->m_Hero->StartControl();
    scene->m_Hero->IS_AUTO_SHOOT = true;
    scene->m_Hero->m_HeroControlEventHandler->ShowBtnSkill1(true);
    scene->m_Hero->m_HeroControlEventHandler->ShowBtnShootMode(true);
    Run(0.1);
    Finger::Click("skill1"); // the lesson doesn't wait for this one's cooldown
    Run(1);
    InGameTutorialController::getInstance()->StartTut(scene->m_Hero.Get(), TutCode::Skill_1);
    const auto walked = [&] {
        const float from = scene->m_Hero->Position().x;
        Input::FeedKey(Key::D, true);
        Run(0.5);
        Input::FeedKey(Key::D, false);
        return scene->m_Hero->Position().x - from;
    };
    EXPECT_LT(walked(), 0.1f);
    const float health = scene->m_Hero->m_HeroDataCurrent->m_HP;
    Hit();
    EXPECT_EQ(scene->m_Hero->m_HeroDataCurrent->m_HP, health) << "he can't get out of the way";
    EXPECT_FALSE(scene->m_Hero->IS_AUTO_SHOOT);
    EXPECT_FALSE(Finger::IsShown("m_BtnShootModeSwitch")) << "what is chosen there now would be lost";
    Input::FeedKey(Key::E, true);
    Run(0.1);
    Input::FeedKey(Key::E, false);
    Run(2);
    EXPECT_GT(walked(), 1);
    EXPECT_TRUE(scene->m_Hero->IS_AUTO_SHOOT);
    EXPECT_TRUE(Finger::IsShown("m_BtnShootModeSwitch"));
    Hit();
    EXPECT_TRUE(scene->m_Hero->IsDead());
}

TEST_F(Story, TheRocketsLessonLeavesAutoFireAsItWas) {
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    hero.StartControl();
    hero.IS_AUTO_SHOOT = false;
    auto* lessons = InGameTutorialController::getInstance();
    lessons->SetHero(&hero);
    lessons->StartTut(&hero, TutCode::Skill_2);
    ASSERT_EQ(lessons->m_CurTut, TutCode::Skill_2);
    for (const bool isDown : {true, false}) {
        Input::FeedKey(Key::R, isDown);
        Run(0.5);
    }
    Run(2);
    EXPECT_EQ(lessons->m_CurTut, TutCode::None);
    EXPECT_FALSE(hero.IS_AUTO_SHOOT);
}

TEST_F(Story, TheBackKeyPausesAndGoesOn) {
    WalkIn();
    for (const bool isPaused : {true, false}) {
        Input::FeedKey(Key::Escape, true);
        Run(0.1);
        Input::FeedKey(Key::Escape, false);
        InGameTutorialController::getInstance()->Show(); // a lesson may begin in the same moment
        Run(5);
        EXPECT_EQ(InGameManager::IS_PAUSE, isPaused);
    }
}

TEST_F(Story, AHeroWhoComesBackAtTheEdgeOfTheScreenIsSeen) {
    WalkIn();
    scene->m_Hero->SetPosition({22, 0.1f});
    Run(3);
    const GameCameraController& camera = *scene->m_CameraController;
    const float edge = camera.Position().x - camera.m_WidthToView / 2;
    scene->m_Hero->DoRespawn(0.1f, /*isForced*/ false);
    scene->m_Hero->Legs().SetRespawnPos({edge + 0.1f, 0.1f}, /*isForced*/ true);
    Run(6);
    EXPECT_LT(std::abs(scene->m_Hero->Position().x - camera.Position().x), camera.m_WidthToView / 2 - 0.5f);
}

TEST_F(Story, TheCameraFindsAHeroWhoFellBehindAFinishedZone) {
    Enter(4);
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    MissionPlayer player(*scene);
    for (int i = 0; i < 2000 && !(hero.m_CurZone && hero.m_CurZone->HoldsCamera()); i++) player.Play(0.1);
    for (int i = 0; i < 2000 && hero.m_CurZone->HoldsCamera(); i++) player.Play(0.1);
    hero.SetPosition({67, -1.2f});
    Run(2);
    hero.Legs().SetRespawnPos({55, -0.6f}, /*isForced*/ true);
    hero.DoRespawn(0.1f, /*isForced*/ false);
    Run(7);
    EXPECT_TRUE(InGameManager::CheckPointInsideCamera(hero.Position().x, hero.Position().y));
}

TEST_F(Story, AWinnerAtTheEdgeMovesOnlyAsFarAsTheViewNarrows) {
    WalkIn();
    MissionPlayer(*scene).Play(200);
    Run(0.1);
    const float edge = scene->m_LastZoneController->Position().x + 7.6f;
    scene->m_Hero->SetPosition({edge, 0});
    Run(4);
    EXPECT_NEAR(scene->m_Hero->Position().x, edge - 1.5f, 0.7f);
}

TEST_F(Story, NobodyComesBackAboveAChasm) {
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    hero.SetPosition({32, 0.1f});
    scene->m_CameraController->JumpToTarget();
    for (const Vec2 place : {Vec2{34.2f, 2}, {35, 3}, {33, 0}}) { // the brink, in a jump, right on the road
        hero.Legs().SetRespawnPos({}, /*isForced*/ true);
        hero.Legs().SetRespawnPos(place, /*isForced*/ false);
        hero.DoRespawn(0.1f, /*isForced*/ false);
        Run(5.5);
        EXPECT_NEAR(hero.Position().y, 0, 0.05f) << place.x;
        EXPECT_TRUE(hero.CanControl()) << place.x;
    }
}

TEST_F(Story, AHeroStopsShootingAtWhatHeHasBroken) {
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    hero.m_HeroControlEventHandler->m_ToggleAutoAim->Set(true);
    hero.IS_AUTO_SHOOT = true;
    const auto box = scene->m_MissionController->GetListShootableObjectForHero().back();
    box->SetPosition(hero.Position() + Vec2{3, 0});
    Run(3);
    EXPECT_LE(box->m_HP, 0);
    EXPECT_FALSE(hero.Gun().IsShooting());
    EXPECT_EQ(hero.Aim().CurAimTarget(), &hero.Aim().FarAhead());
}

TEST_F(Story, AMissionStartsAfterItsTutorial) {
    const auto tutorial = DBHelper::GetTutorialByNameCode("meet_mantys");
    tutorial->trigger = "start_mission_1_3_normal";
    DBHelper::AddNewItem(tutorial);
    Enter(3);
    WalkIn();
    TakePicture("tutorial-dialog");
    EXPECT_FALSE(scene->m_IsStartMission);
    EXPECT_LT(scene->m_Hero->Position().x, 1) << "he waits at the start";
    Finger::Click("btnNext");
    Run(0.6);
    TakePicture("mission-start");
    EXPECT_TRUE(Finger::IsShown("MISSION 1-3"));
    EXPECT_GT(scene->m_Timer, 0);
}

TEST_F(Story, AQuestSaysWhatItsRowSays) {
    const auto rewards = DBHelper::GetList<DBMissionReward>();
    for (const auto& reward : rewards)
        if (reward->requirement_type == "HP") {
            reward->requirement_value = 0.4f;
            reward->requirement_desc = "Lose less than you keep: {0}";
        }
    DBHelper::AddNewItems(rewards);
    Enter(3);
    WalkIn();
    EXPECT_TRUE(Finger::IsShown("Lose less than you keep: 40%"));
}

TEST_F(Story, TheQuestsCanBePutAway) {
    WalkIn();
    for (const float alpha : {0.0f, 1.0f}) {
        Finger::Click("btnStars");
        Run(0.3);
        EXPECT_EQ(scene->GetObject()->FindBelow("m_StarPanel")->GetComponent<CanvasGroup>()->m_Alpha, alpha);
    }
}

TEST_F(Story, ALessonThatStopsTheHeroGivesTheControlsBack) {
    Enter(3);
    WalkIn();
    InGameTutorialController::getInstance()->OnTriggerTut(scene->m_Hero.Get(), TutCode::Jump, TriggerPhase::StartTut, 1,
                                                          /*lockControl*/ true);
    Run(0.5);
    EXPECT_FALSE(scene->m_Hero->CanControl());
    Run(1);
    EXPECT_TRUE(scene->m_Hero->CanControl());
}

TEST_F(Story, CoinsFlyToAHeroWhoIsNearAndVanishElsewhere) {
    Enter(3);
    for (const auto* box : Object::FindAllOfType<BreakableBox>())
        Object::Destroy(box->GetObject()); // he would shoot it
    WalkIn();
    scene->m_Hero->m_SqrRangeMagnetCoin = 16;
    for (const auto& [distance, value] : {std::pair{-3.0f, 1.0f}, {3.0f, 10.0f}, {6.0f, 100.0f}}) {
        const Vec2 place = scene->m_Hero->Position() + Vec2{distance, 1};
        Pool::Spawn(Ref(Resources::LoadTemplate<CoinDrop>("LevelDesign/Items/CoinDrop")), place)
            ->DropCoin(place, value, /*scaleSpeed*/ 0);
    }
    Run(6.5);
    EXPECT_EQ(Finger::TextOf("m_LbCoinCollected"), "12") << "a coin is worth at least 2";
    EXPECT_FALSE(Object::FindOfType<CoinDrop>());
}

TEST_F(Story, CoinsShareTheMissionsGoldAndEndAtOneAndAHalfOfIt) {
    WalkIn();
    const int gold = scene->m_Mission->GetDropGold();
    ASSERT_GT(scene->m_TotalEnemies, 10);
    EXPECT_EQ(scene->m_GoldPerEnemy, std::max(gold / (3 * scene->m_TotalEnemies), 2));
    const auto boxes = Object::FindAllOfType<BreakableBox>();
    const auto coinsOf = [](BreakableBox& box) {
        box.DoHitted(3);
        Run(0.2);
        return Object::FindAllOfType<CoinDrop>().size();
    };
    InGameManager::getInstance()->m_CoinCollected = 1.5f * static_cast<float>(gold);
    EXPECT_EQ(coinsOf(*boxes.at(0)), 0u);
    InGameManager::getInstance()->m_CoinCollected--;
    EXPECT_GE(coinsOf(*boxes.at(1)), 3u);
}

TEST_F(Story, ABossIsAnnouncedBeforeItFightsAndItsDeathWins) {
    Enter(6);
    WalkIn();
    MissionPlayer player(*scene);
    for (int i = 0; i < 2000 && !scene->m_Boss; i++) player.Play(0.1);
    Run(0.6);
    EXPECT_TRUE(Finger::IsShown("DANGER!"));
    EXPECT_FALSE(Finger::IsShown("m_LbTimer"));
    TakePicture("boss-warning");
    for (int i = 0; i < 100 && !Finger::IsShown("FIGHT!"); i++) player.Play(0.1);
    EXPECT_FALSE(scene->m_Hero->m_ZombieTargetAttack->CAN_ATTACK);
    TakePicture("boss-fight");
    player.Play(5);
    EXPECT_TRUE(scene->m_Hero->m_ZombieTargetAttack->CAN_ATTACK);
    EXPECT_LT(scene->m_Boss->GetHPRatio(), 1);
    EXPECT_NEAR(scene->GetObject()->FindBelow("m_BossBloodBar")->GetComponent<BloodBar>()->m_Value,
                scene->m_Boss->GetHPRatio(), 0.001f);
    TakePicture("boss-bar");
    Run(1); // no bullet is under way any more
    const float bossX = scene->m_Boss->Position().x;
    const float inwards = bossX < Camera::Main()->Position().x ? 1 : -1;
    scene->m_Hero->SetPosition({bossX + 7 * inwards, scene->m_Hero->Position().y}); // too far for the knife
    scene->m_Boss->m_ZombieDataCurrent->m_HP = 1;
    for (int i = 0; i < 50 && !scene->IS_ENDED_GAME && !InGameManager::IsSlowMotion(); i++) player.Play(0.1);
    EXPECT_TRUE(InGameManager::IsSlowMotion()) << "for the last shot";
    player.Play(200);
    Run(1);
    EXPECT_GE(Object::FindAllOfType<CoinDrop>().size(), 25u);
    Run(6);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(Finger::IsShown("VICTORY"));
}

TEST_F(Story, AWinnerWhoPlaysOnIsNeitherHurtNorHeldUpByAFall) {
    for (const bool fellBefore : {false, true}) {
        Enter();
        WalkIn();
        HeroController& hero = *scene->m_Hero;
        if (fellBefore) hero.DoRespawn(1.5f, /*isForced*/ false);
        scene->DoMissionComplete();
        for (const Key key : {Key::D, Key::W}) {
            Input::FeedKey(key, true);
            Run(0.2);
            Input::FeedKey(key, false);
        }
        Run(0.5);
        const float health = hero.m_HeroDataCurrent->m_HP;
        Hit();
        hero.DoDie(); // as a snowball has it
        EXPECT_FALSE(hero.IsDead()) << fellBefore;
        hero.SetPosition(hero.Position() - Vec2{0, 9});
        hero.DoRespawn(1.5f, /*isForced*/ false);
        for (int i = 0; i < 30; i++) {
            Run(0.1);
            ASSERT_FALSE(InGameManager::IS_PAUSE) << fellBefore;
        }
        EXPECT_NEAR(hero.Position().y, 0, 0.1f) << fellBefore;
        EXPECT_EQ(hero.m_HeroDataCurrent->m_HP, health) << fellBefore;
        EXPECT_EQ(hero.m_SkeletonAnim->CurrentAnimation(0), "w1_dance") << fellBefore;
        EXPECT_TRUE(Finger::IsShown("VICTORY")) << fellBefore;
        UIMissionComplete::getInstance()->Hide();
    }
}

TEST_F(Story, ADeadHeroWhoFliesOverTheFinishWinsOnlyOnceHeIsRevived) {
    Enter(3);
    Own(1, 0);
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    scene->m_LastZoneController->m_ZoneData->m_ZoneType = EnemyZoneModel::ZoneType::TriggerFinish;
    Hit();
    hero.SetPosition(scene->m_LastZoneController->Position() + Vec2{0, 1});
    Run(1);
    EXPECT_FALSE(scene->IS_ENDED_GAME);
    Run(2.5);
    hero.Legs().SetRespawnPos(hero.Position(), /*isForced*/ true);
    Finger::Click("m_BtnRevive");
    Run(5);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

TEST_F(Story, LeavingInABossesEntranceBringsItsTutorialNeitherToTheMapNorToAnEnd) {
    DBHelper::GetGameData()->level = 9; // beginners can't leave
    Enter(6);
    WalkIn();
    MissionPlayer player(*scene);
    for (int i = 0; i < 2000 && !scene->m_Boss; i++) player.Play(0.1);
    Run(1.2);
    scene->ShowSettings();
    Run(0.5);
    Finger::Click("LEAVE MISSION");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
    EXPECT_FALSE(TutorialMgr::IsTutorialOpened("meet_mantys"));
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(Story, AMissionWithoutASaveIsALesson) {
    DBHelper::ReplaceGameData(nullptr);
    Resources::LoadScene("StoryMode");
    Run(0.1);
    scene = Object::FindOfType<SceneStoryMode>();
    WalkIn();
    EXPECT_TRUE(scene->m_IsStartMission);
    const float full = scene->m_Hero->m_HeroData->m_HP;
    scene->m_Hero->DoHitted({.m_Dam = 0.85f * full, .m_InstanceID = 7});
    EXPECT_NEAR(scene->m_Hero->m_HeroDataCurrent->m_HP, 0.25f * full, 0.01f * full) << "a beginner is helped";
}

TEST_F(Story, ATemplateThatHasLostItsClassIsLoggedAndTheProgramGoesOn) {
    const struct {
        const char* path;
        const char* lost;
    } cases[] = {{"LevelDesign/ZoneDesign/LockZone", "EnemyZoneController"},
                 {"Prefabs/GamePlay/Characters/Heroes/Assault/Hank/Hank", "HeroLegs"},
                 {"Prefabs/GamePlay/GameCamera", "GameCameraController"}};
    AllowError("'Hank' has no HeroLegs");
    for (const auto& c : cases) {
        ExpectError(std::string(c.path) + ".ui:"); // where to look
        const Object& original = *Resources::LoadTemplate(c.path);
        const auto isIt = [&](const auto& component) {
            return component->GetRecord().name == std::string_view(c.lost);
        };
        Object::DestroyComponent(std::ranges::find_if(original.Components(), isIt)->get());
        Resources::LoadScene("StoryMode");
        Run(3);
    }
}

TEST_F(Story, AMissionWithoutAMapLeadsBackToTheStart) {
    GameDataManager::getInstance()->m_CurMission->m_Act->m_Number = 9;
    Resources::LoadScene("StoryMode");
    for (int i = 0; i < 100 && World::Get().SceneName() == "StoryMode"; i++) Run(0.02);
    EXPECT_EQ(World::Get().SceneName(), "SplashScreen");
}

TEST_F(Story, ATesterMayChangeTheHeroInTheMiddleOfARun) {
    Enter(3);
    WalkIn();
    const int errors = Log::ErrorCount();
    const float x = scene->m_Hero->Position().x;
    scene->ReloadHeroTest();
    Run(0.5);
    EXPECT_EQ(Object::FindAllOfType<HeroController>().size(), 1u);
    EXPECT_NEAR(scene->m_Hero->Position().x, x, 0.5f);
    MissionPlayer(*scene).Play(200);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Story, QuestsStayOpenUntilTheyAreLostOrTheRunIsWon) {
    using State = StarInGame::QuestState;
    WalkIn();
    float& health = scene->m_Hero->m_HeroDataCurrent->m_HP;
    const float full = health;
    scene->m_MaxTimePlay = 90;
    const struct {
        const char* quest;
        float value;
        std::function<void()> happens;
        State running, won;
    } cases[] = {{"complete", 1, [] {}, State::Able, State::Finish},
                 {"HP", 0.5f, [&] { health = full * 0.6f; }, State::Able, State::Finish},
                 {"HP", 0.5f, [&] { health = full * 0.4f; }, State::Fail, State::Fail},
                 {"time", 90.7f, [&] { scene->m_Timer = 90; }, State::Able, State::Finish},
                 {"time", 90.7f, [&] { scene->m_Timer = 90.5f; }, State::Fail, State::Fail},
                 {"nofall", 0, [] {}, State::Able, State::Finish},
                 {"nofall", 0, [&] { scene->m_FallCount = 1; }, State::Fail, State::Fail},
                 {"noshoot", 0, [&] { scene->m_ShootCount = 1; }, State::Fail, State::Fail},
                 {"class_assault", 0, [] {}, State::Able, State::Finish},
                 {"class_sniper", 0, [] {}, State::Fail, State::Fail},
                 {"destroy", 0, [] {}, State::Able, State::Able}};
    for (const auto& c : cases) {
        c.happens();
        const ItemRewardModel quest{.m_RequirementType = c.quest, .m_RequirementValue = c.value};
        scene->IS_ENDED_GAME = false;
        EXPECT_EQ(scene->CheckQuestState(quest), c.running) << c.quest;
        scene->IS_ENDED_GAME = true;
        scene->m_EndGameType = InGameBase::EndGameType::MissionComplete;
        EXPECT_EQ(scene->CheckQuestState(quest), c.won) << c.quest;
    }
}

TEST_F(Story, APauseStopsTheCountdownAndTakesItsNumberAway) {
    WalkIn();
    InGameManager::PauseGame();
    InGameManager::ResumeGame(3);
    Run(1.5);
    EXPECT_EQ(Finger::TextOf("m_LbTimerResume"), "2");
    InGameManager::PauseGame();
    Run(5);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    EXPECT_FALSE(Finger::IsShown("m_LbTimerResume"));
}

TEST_F(Story, APauseInABossesEntranceLeadsStraightIntoThePauseOfItsTutorial) {
    Enter(6);
    WalkIn();
    MissionPlayer player(*scene);
    for (int i = 0; i < 2000 && !scene->m_Boss; i++) player.Play(0.1);
    Run(1.2);
    InGameManager::PauseGame();
    InGameManager::ResumeGame(0);
    Run(0.5);
    ASSERT_TRUE(TutorialMgr::IsShowingTutorial());
    EXPECT_FALSE(scene->GetObject()->FindBelow("m_UIInGame")->IsActive());
    for (const CharacterBase* combatant : Object::FindAllOfType<CharacterBase>()) EXPECT_TRUE(combatant->IS_PAUSE);
    player.Play(200);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

TEST_F(Story, ADefeatInABossesEntranceBringsNeitherItsTutorialNorItsBanner) {
    Enter(6);
    WalkIn();
    MissionPlayer player(*scene);
    for (int i = 0; i < 2000 && !scene->m_Boss; i++) player.Play(0.1);
    Run(1.2);
    Hit();
    scene->DoMissionFail();
    for (int i = 0; i < 40; i++) {
        Run(0.1);
        ASSERT_FALSE(TutorialMgr::IsShowingTutorial());
        ASSERT_FALSE(Finger::IsShown("FIGHT!"));
    }
    EXPECT_TRUE(Finger::IsShown("TO THE MAP"));
}

TEST_F(Story, TheFightsBannerMayBeCutShort) {
    int fights = 0;
    UIFight::getInstance()->Show([&] { fights++; });
    UIFight::getInstance()->OnFinish();
    Run(0.3);
    EXPECT_EQ(fights, 1);
    EXPECT_FALSE(Finger::IsShown("FIGHT!"));
}

}
