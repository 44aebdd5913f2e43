#include <gtest/gtest.h>

#include "backend/api/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/roster/bob/HeroBob.h"
#include "hub/map/SceneMission.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "shell/cards/ItemHero.h"
#include "support/MissionPlayer.h"
#include "support/TakePicture.h"
#include "weapons/damage/Target.h"

namespace {

// A player with five missions behind him, who does the rest with buttons and keys.
class BobsRoad : public testing::Test {
protected:
    BobsRoad() {
        Random::Seed(1);
        OfflineMgr::InitData();
        GameConfigManager::getInstance()->LoadInitValues(); // as the start of the game does
        Preferences::SetInt("show_popup_help", 1);          // seen before
        for (int number = 1; number <= 5; number++) {
            const int mission = DBHelper::GetMissionConfigByActAndNum(1, number)->missionId;
            APIHelper::CompleteMission(mission, "normal", true, true, true);
            Wait();
        }
        SceneMission::Open("campaign");
        Wait();
    }
    static void Wait(double seconds = 3) { World::Get().Run(seconds); }
    static void Press(std::string_view button) {
        Finger::Click(button);
        Wait();
    }
    static void SendFromThePreparation(const char* hero) {
        Press("READY");
        ASSERT_EQ(World::Get().SceneName(), "SceneEquipment");
        for (ItemHero* card : Object::FindAllOfType<ItemHero>())
            if (card->m_HeroData->m_NameCode == hero) Finger::Click(*card->GetObject());
        Wait();
        TakePicture(std::string("preparation-of-") + hero);
        Press("START");
        Press("btnPlayAnyway");
        Wait();
    }
    // He uses a skill whenever an enemy is near, and the revive that a new player owns: he dodges nothing.
    static void WinTheMission() {
        constexpr int kLongest = 300; // seconds
        SceneStoryMode& scene = *Object::FindOfType<SceneStoryMode>();
        MissionPlayer player(scene);
        for (int second = 0; second < kLongest && !scene.IS_ENDED_GAME; second++) {
            const bool isPressed = !Targets::Foes(scene.m_Hero.Get(), scene.m_Hero->Position(), 4).empty();
            Input::FeedKey(second % 2 ? Key::E : Key::R, isPressed);
            Wait(0.05);
            player.Play(1);
            if (Finger::IsShown("m_BtnRevive")) Finger::Click("m_BtnRevive");
        }
        ASSERT_EQ(scene.m_EndGameType, InGameBase::EndGameType::MissionComplete);
        Wait(10);
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(BobsRoad, HeIsEarnedPickedInThePreparationAndWins) {
    ASSERT_NO_FATAL_FAILURE(SendFromThePreparation("Hank"));
    ASSERT_NO_FATAL_FAILURE(WinTheMission());
    Press("CONTINUE");
    bool wasGreeted = false;
    for (int dialog = 0; dialog < 5 && Finger::IsShown("OK"); dialog++) {
        wasGreeted |= Finger::IsShown("BOB");
        Press("OK");
    }
    EXPECT_TRUE(wasGreeted);
    Press("Close"); // he is asked for a rating
    Press("EQUIP"); // a weapon for Hank
    Press("CONTINUE");

    Press("btnPrevAct");
    Press("BtnChapter4"); // Hank lacks its power, so the preparation opens
    SendFromThePreparation("Bob");
    ASSERT_TRUE(Object::FindOfType<HeroBob>());
    WinTheMission();
    EXPECT_TRUE(Finger::IsShown("CONTINUE"));
}

}
