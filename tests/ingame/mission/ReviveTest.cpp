#include "enemies/camera/GameCameraController.h"
#include "engine/http/Network.h"
#include "engine/input/Input.h"
#include "engine/values/Number.h"
#include "hero_screens/room/SceneEquipment.h"
#include "hub/info/MissionInfoBase.h"
#include "hub/results/PopupSaveMe.h"
#include "ingame/Story.h"
#include "ingame/mission/PopupRevive.h"
#include "ingame/results/UIGameOver.h"
#include "shell/header/UIHeader.h"
#include "support/RemoteValues.h"
#include "support/Videos.h"
#include "support/WeeklyGift.h"

namespace {

using Revive = Story;

TEST_F(Revive, AFallenHeroComesBackOnceForATicketOrRubies) {
    const struct {
        int tickets, rubies;
        const char* button;
        int ticketsLeft, rubiesLeft;
    } cases[] = {{1, 30, "m_BtnRevive", 0, 30}, {0, 30, "m_BtnRuby", 0, 20}};
    for (const auto& c : cases) {
        Enter();
        const auto player = Own(c.tickets, c.rubies);
        WalkIn();
        Die();
        EXPECT_TRUE(InGameManager::IS_PAUSE);
        EXPECT_EQ(Finger::TextOf("m_LbCoolDown"), "9");
        EXPECT_EQ(Finger::TextOf("m_LbDiamond"), "30");
        TakePicture(std::string("revive-") + c.button);
        const float timer = scene->m_Timer;
        Finger::Click(c.button);
        Run(1);
        EXPECT_FALSE(scene->m_Hero->IsDead()) << c.button;
        EXPECT_GT(scene->m_Hero->Position().x, scene->GetObject()->FindBelow("m_WallStart")->Position().x);
        EXPECT_EQ(player->revive, c.ticketsLeft);
        EXPECT_EQ(player->ruby, c.rubiesLeft);
        EXPECT_EQ(Finger::TextOf("m_LbTimerResume"), "3");
        EXPECT_EQ(scene->m_Timer, timer);
        EXPECT_FALSE(Finger::IsShown("m_LbDiamond"));
        TakePicture("countdown");
        Run(3);
        EXPECT_FALSE(InGameManager::IS_PAUSE);
        EXPECT_GT(scene->m_Timer, timer);

        Run(6); // it was immortal
        Die();
        EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
        EXPECT_TRUE(scene->IS_ENDED_GAME);
        UIGameOver::getInstance()->Hide();
    }
}

TEST_F(Revive, WithTooFewRubiesTheSecondsGoOnAfterTheShopOrTheRefusal) {
    for (const bool hasShop : {true, false}) {
        UseRemoteValues(hasShop ? "{}" : R"({"revive_to_shop": 0})");
        Enter();
        const auto player = Own(0, 3);
        Run(3);
        WalkIn();
        Die();
        Finger::Click("m_BtnRuby");
        Run(12);
        Finger::Click(hasShop ? "Close" : "OK");
        EXPECT_EQ(Finger::TextOf("m_LbCoolDown"), hasShop ? "10" : "9");
        Run(11);
        EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail) << hasShop;
        EXPECT_EQ(player->ruby, 3);
        UIGameOver::getInstance()->Hide();
    }
}

TEST_F(Revive, TheRubyTabAloneSellsOverThePausedFight) {
    Enter();
    const auto player = Own(0, 3);
    player->shop_token = 30;
    WalkIn();
    Die();
    Finger::Click("m_BtnRuby");
    Run(1);
    TakePicture("revive-shop");
    EXPECT_TRUE(Finger::IsShown("RUBIES"));
    EXPECT_FALSE(Finger::IsShown("SHARDS"));
    Finger::Click("buttonBuy");
    Run(3);
    Finger::Click("OK");
    Run(1);
    Finger::Click("Close");
    EXPECT_EQ(Finger::TextOf("m_LbDiamond"), "23");
    Finger::Click("m_BtnRuby");
    Run(1);
    EXPECT_FALSE(scene->m_Hero->IsDead());
    EXPECT_EQ(player->ruby, 13);
}

TEST_F(Revive, AShopFromTheHeaderNeverLeavesTheFightAndHoldsTheSeconds) {
    UseRemoteValues(R"({"popup_shop": 0})");
    for (const char* plus : {"goToShopGold", "goToShopGem", "goToAddStamina"}) {
        Enter();
        Own(0, 3);
        WalkIn();
        Die();
        for (const Button* button : UIHeader::getInstance()->GetObject()->GetComponentsInChildren<Button>())
            if (button->m_Method == plus) Finger::Click(*button->GetObject());
        Run(30);
        Finger::Click("Close");
        EXPECT_GE(ParseNumber<int>(Finger::TextOf("m_LbCoolDown")), 9) << plus;
        Run(11);
        EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail);
        UIGameOver::getInstance()->Hide();
    }
}

// He changes to another window in the very frame in which the offer or the defeat is due.
TEST_F(Revive, WhatFollowsADeathWaitsForTheEndOfAPause) {
    for (const auto& [revives, next] : {std::pair{1, "m_LbCoolDown"}, {0, "TO THE MAP"}}) {
        Enter();
        GameConfigManager::getInstance()->CF_SAVE_ME_STORYMODE_MAX = revives;
        WalkIn();
        Hit();
        Run(1.95);
        World::Get().FocusApplication(false);
        World::Get().Frame(0.1);
        World::Get().FocusApplication(true);
        Run(5);
        EXPECT_TRUE(Finger::IsShown("SETTINGS"));
        EXPECT_FALSE(Finger::IsShown(next));
        Finger::Click("Close");
        Run(4);
        EXPECT_FALSE(Finger::IsShown("SETTINGS"));
        EXPECT_TRUE(Finger::IsShown(next));
    }
}

TEST_F(Revive, AHeroWhoIsBackObeysOnlyAfterTheCountdown) {
    Enter(3);
    WalkIn();
    scene->m_Hero->DoRespawn(0, /*isForced*/ true);
    Run(0.02);
    Input::FeedKey(Key::E, true);
    Run(0.1);
    Input::FeedKey(Key::E, false);
    EXPECT_FALSE(scene->m_Hero->IsUsingSkill());
    Run(5);
    EXPECT_TRUE(scene->m_Hero->CanControl());
}

TEST_F(Revive, AFallPausesTheRunAndTheLastOneIsADeath) {
    Own(1, 0);
    WalkIn();
    const auto fall = [&] {
        scene->m_Hero->SetPosition({32, 0.1f});
        scene->m_CameraController->JumpToTarget();
        Run(0.5);
        scene->m_Hero->SetPosition({35, 0.5f});
        Run(3.5);
    };
    fall();
    EXPECT_TRUE(Finger::IsShown("m_LbTimerResume"));
    const float timer = scene->m_Timer;
    Run(1);
    EXPECT_EQ(scene->m_Timer, timer);
    Run(5);
    EXPECT_FALSE(InGameManager::IS_PAUSE);

    scene->m_Hero->m_HeroDataCurrent->m_HP = 1;
    fall();
    Finger::Click("m_BtnRevive");
    Run(6);
    EXPECT_FALSE(scene->m_Hero->IsDead());
    EXPECT_NEAR(scene->m_Hero->Position().y, 0, 0.1f) << "on the road, not where he died";
    EXPECT_TRUE(scene->m_Hero->CanControl());
}

TEST_F(Revive, WhoIsBackFromAFallHasHalfASecondBeforeTheFirstBlowHurts) {
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    const auto hurts = [&] {
        return hero.DoHitted({.m_Dam = 1, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    };
    hero.DoRespawn(0, /*isForced*/ false);
    Run(0.1);
    while (InGameManager::IS_PAUSE) Run(0.02);
    EXPECT_FALSE(hurts());
    Run(0.6);
    EXPECT_TRUE(hurts());
}

TEST_F(Revive, AfterADeclinedReviveTheDefeatScreenLeadsOn) {
    WalkIn();
    Die();
    Finger::Click("GIVE UP");
    Run(1);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail);
    EXPECT_FALSE(Finger::IsShown("btnCraft"));
    EXPECT_FALSE(Finger::IsShown("txt")) << "a lesson that was cut short";
    TakePicture("defeat");
    Finger::Click("TO THE MAP");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    Enter();
    Run(3);
    WalkIn();
    EXPECT_TRUE(scene->m_IsStartMission) << "the offer's pause doesn't outlast it";
    EXPECT_FALSE(InGameManager::IS_PAUSE);
}

// A death shortly before the last enemy's leaves nothing behind that could pause the victory.
TEST_F(Revive, AWonRunOffersNoReviveAndCostsOnlyTheStarForHealth) {
    WalkIn();
    Hit();
    Run(1);
    scene->DoMissionComplete();
    Run(8);
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
    EXPECT_TRUE(Finger::IsShown("CONTINUE"));
    const auto progress = DBHelper::GetDBPlayerMission(1, "normal");
    EXPECT_TRUE(progress->complete_mission1);
    EXPECT_FALSE(progress->complete_mission2);
    EXPECT_TRUE(progress->complete_mission3);
}

TEST_F(Revive, ADeathAfterTheVictoryOffersNoRevive) {
    WalkIn();
    scene->DoMissionComplete();
    scene->OnHeroDie();
    Run(8);
    EXPECT_TRUE(Finger::IsShown("CONTINUE"));
    EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
}

TEST_F(Revive, OnlyAWholeVideoPaysAndTheSecondsWaitForIt) {
    const auto player = Own(0, 0);
    Videos::Offer();
    WalkIn();
    Die();
    Finger::Click("WATCH");
    Run(20);
    Videos::End(/*isWatched*/ false);
    EXPECT_TRUE(scene->m_Hero->IsDead());
    Finger::Click("WATCH");
    Videos::End(/*isWatched*/ true);
    EXPECT_FALSE(scene->m_Hero->IsDead());
    EXPECT_EQ(player->data->ad_watched, 1);
}

TEST_F(Revive, TheSecondsWaitWhileAMissingVideoIsExplained) {
    Own(0, 0);
    Videos::Offer()->hasOne = false;
    WalkIn();
    Die();
    Network::Pretend(false);
    Finger::Click("WATCH");
    Network::Pretend(std::nullopt);
    Run(20);
    EXPECT_TRUE(Finger::IsShown("Please turn on your internet connection to watch videos!"));
    EXPECT_FALSE(scene->IS_ENDED_GAME);
    Finger::Click("OK");
    Run(10);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail);
}

TEST_F(Revive, TheShortOfferEndsByAVideoOrByItsSeconds) {
    std::string heard;
    const auto offer = [&] {
        PopupSaveMe::getInstance()->Show([&] { heard += "success "; }, [&] { heard += "fail "; },
                                         [&] { heard += "skip "; }, 5);
        Run(0.5);
    };
    Videos::Offer();
    offer();
    TakePicture("save-me");
    for (const char* shown : {"4", "3", "2", "1", "0"}) {
        EXPECT_EQ(Finger::TextOf("m_LbCoolDown"), shown);
        Run(0.99);
    }
    EXPECT_EQ(heard, "skip ");

    offer();
    Run(4);
    Finger::Click("WATCH"); // in its last second
    Run(20);
    Videos::End(/*isWatched*/ true);
    EXPECT_EQ(heard, "skip success ");

    offer();
    Finger::Click("WATCH");
    Videos::End(/*isWatched*/ false);
    Run(6);
    EXPECT_EQ(heard, "skip success fail skip ");
    EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
}

TEST_F(Revive, AFailedRequestEndsTheOfferWithoutASkip) {
    std::string heard;
    PopupRevive::getInstance()->Show(
        "here", nullptr, [&] { heard += "fail "; }, [&] { heard += "skip "; }, 2, 0);
    PopupRevive::getInstance()->OnRequestReviveFail();
    Run(3);
    EXPECT_EQ(heard, "fail ");
    EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
}

TEST_F(Revive, EveryButtonOfTheDefeatLeadsToItsScreen) {
    PutOffWeeklyGift();
    const struct {
        const char *button, *scene;
    } cases[] = {{"HOME", "Home"}, {"BETTER GEAR", "SceneChest"}, {"LEVEL UP", "SceneEquipment"}};
    for (const auto& c : cases) {
        Enter();
        scene->DoMissionFail();
        Run(1);
        Finger::Click(c.button);
        Run(2);
        EXPECT_EQ(World::Get().SceneName(), c.scene);
        EXPECT_FALSE(Finger::IsShown("MISSION FAILED")) << c.button;
    }
}

TEST_F(Revive, BetterGearLiesOverTheHubWhereTheChestRoomIsADialog) {
    UseRemoteValues(R"({"popup_chest": 1})");
    scene->DoMissionFail();
    Run(1);
    Finger::Click("BETTER GEAR");
    Run(3);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    EXPECT_TRUE(Finger::IsShown("WOODEN CHEST"));
}

TEST_F(Revive, ALevelUpAfterADefeatPreparesTheLostMissionWithoutStartingIt) {
    SceneEquipment::SHOW_MISSION = SceneEquipment::AUTO_PLAY = true;
    scene->DoMissionFail();
    Run(1);
    Finger::Click("LEVEL UP");
    Run(5);
    EXPECT_EQ(World::Get().SceneName(), "SceneEquipment");
    EXPECT_TRUE(Object::FindOfType<MissionInfoBase>());
}

}
