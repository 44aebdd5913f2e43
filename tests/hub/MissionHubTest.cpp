/*
 * Opens the mission hub on a fresh fixture and checks what it offers, what it keeps locked and how
 * it fits the window. Missions are won through APIHelper rather than played, then Enter() opens
 * the hub and Finger clicks its buttons by name or caption. The world has to run after a click
 * that opens a popup or changes the scene, before the outcome can be read.
 */
#include <gmock/gmock.h>

#include "backend/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/OfflineMgr.h"
#include "engine/draw/Screen.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/CheckLayout.h"
#include "engine/ui/Finger.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/SceneConfig.h"
#include "hero_screens/SceneEquipment.h"
#include "hub/ActRewards.h"
#include "hub/SceneMission.h"
#include "ingame/SceneStoryMode.h"
#include "support/TakePicture.h"

namespace {

class MissionHub : public testing::Test {
protected:
    // Members are built before this body runs, so the database at the end of the class is already
    // open when InitData() is called.
    MissionHub() {
        OfflineMgr::InitData();
        SceneMission::SHOW_SECTION = "campaign";
        // Static switches outlive a test: FitsEveryWindow, for one, leaves SHOW_MISSION true.
        SceneEquipment::SHOW_MISSION = SceneEquipment::AUTO_PLAY = false;
        Preferences::SetInt("show_popup_help", 1); // seen before
    }
    static void Win(int number, const char* difficulty = "normal") {
        const int mission = DBHelper::GetMissionConfigByActAndNum(1, number)->missionId;
        APIHelper::CompleteMission(mission, difficulty, true, true, true);
        World::Get().Run(3);
    }
    static void Enter() {
        SceneMission::Open("campaign");
        World::Get().Run(2);
    }
    // Runs first and reads the name afterwards, so a scene change has that long to finish.
    static Text SceneAfter(double seconds) {
        World::Get().Run(seconds);
        return Text(World::Get().SceneName());
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(MissionHub, OffersTheNextMissionAndStartsIt) {
    Win(1);
    Enter();
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.2");
    EXPECT_EQ(Finger::TextOf("txtStamina"), "6");
    // Read after the win and before READY, so the difference at the end is the price of this one
    // start.
    const int stamina = DBHelper::GetGameData()->stamina->value;
    Finger::Click("READY");
    // READY may lead to the equipment scene or straight on, and START there may ask once more with
    // PLAY NOW. Each way has to end in the mission.
    if (SceneAfter(1) == "SceneEquipment") {
        Finger::Click("START");
        World::Get().Run(1);
        if (Finger::IsShown("PLAY NOW")) Finger::Click("PLAY NOW");
    }
    EXPECT_EQ(SceneAfter(5), "StoryMode");
    EXPECT_EQ(Object::FindOfType<SceneStoryMode>()->m_Mission->m_Number, 2);
    EXPECT_EQ(DBHelper::GetGameData()->stamina->value, stamina - 6);
}

TEST_F(MissionHub, ALockedMissionSaysWhatComesFirst) {
    Win(1);
    Enter();
    Finger::Click("BtnChapter4");
    World::Get().Run(0.5);
    EXPECT_EQ(Finger::TextOf(*UI::FindElement("PopupSmallInfo")->FindBelow("txtDesc")),
              "Please complete mission 1.3 Normal to unlock");
    Finger::Click("OK");
    World::Get().Run(0.5);
    // The refused click must not move the selection, so the hub still offers 1.2, the mission
    // after the one that was won.
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.2");
    Finger::Click("BtnChapter1");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.1");
    Finger::Click("HARD"); // opens with the end of the act
    World::Get().Run(0.5);
    EXPECT_FALSE(Finger::IsShown("txtMissionId"));
    EXPECT_FALSE(Finger::IsShown("PopupSmallInfo"));
}

// A win brings three stars. After the first, 3 of 4 are there and nothing can be claimed; after
// the second, 6 pass the goal of 4, opening the rewards adds the hero, and the next goal is 8.
TEST_F(MissionHub, StarsPayForASecondHero) {
    Win(1);
    Enter();
    EXPECT_EQ(Finger::TextOf("fillBar"), "3/4");
    Finger::Click("actRewards");
    World::Get().Run(0.5);
    EXPECT_TRUE(Finger::IsShown("REWARDS FOR STARS"));
    EXPECT_FALSE(Finger::IsShown("CLAIM"));
    TakePicture("act_rewards");
    PopupActReward::getInstance()->Hide();
    Win(2);
    Enter();
    EXPECT_EQ(Finger::TextOf("fillBar"), "6/4");
    Finger::Click("actRewards");
    World::Get().Run(1);
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), 2u);
    EXPECT_EQ(Finger::TextOf("fillBar"), "6/8");
}

TEST_F(MissionHub, FitsEveryWindow) {
    Win(1);
    // The first two windows are about 16:9, the last is the much wider 20:9.
    for (const Vec2 window : {Vec2{1136, 640}, Vec2{1280, 720}, Vec2{1600, 720}}) {
        Screen::SetHeadlessSize(window);
        // The hub is opened again for each size, so that its layout is made for that window and
        // not carried over.
        Enter();
        EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty()) << window.x;
        TakePicture("hub_" + std::to_string(int(window.x)));
        SceneEquipment::SHOW_MISSION = true;
        SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
        World::Get().Run(1);
        EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty()) << window.x;
    }
    // The size is global and would otherwise stay at 1600 by 720 for the tests that follow.
    Screen::SetHeadlessSize(Screen::kReference);
}

TEST_F(MissionHub, ALockedSectionNamesItsLevel) {
    Enter();
    Finger::Click("Strike");
    World::Get().Run(0.5);
    EXPECT_EQ(Finger::TextOf("Toast"), "Strike opens at level 8");
    // The mission text is still there, so the click on a locked section has not left the campaign.
    EXPECT_TRUE(Finger::IsShown("txtMissionId"));
}

}
