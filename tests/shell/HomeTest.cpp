/*
 * Presses its way through the home screen, the hero room, the settings and the reward dialogs, and
 * compares the labels with the saved data. The fixture stores a player, a test adjusts the row,
 * and Enter loads the scene. That row is shared with the game, so values set by a test reach the
 * game and what the game spends can be read from it. After a press the world usually has to run
 * for a while before the result can be seen.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "economy/NewItems.h"
#include "engine/ui/CheckLayout.h"
#include "engine/ui/Finger.h"
#include "engine/values/Case.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/SoundManager.h"
#include "heroes/InGameManager.h"
#include "ingame/SceneStoryMode.h"
#include "shell/PopupSettings.h"
#include "shell/RewardShower.h"
#include "shell/SceneHome.h"
#include "shell/UIHeader.h"
#include "support/RemoteValues.h"
#include "support/ToldEvents.h"

namespace {

class Home : public testing::Test {
protected:
    Home() {
        save->id = 1;
        save->level = 3;
        save->playerId = DBHelper::GetPlayerId();
        save->gold = 123456;
        // Five hours without a refill: the stamina test lives on this gap.
        save->stamina = DBStamina{DBStamina::kRegenerates, 50, Time::UtcNow().AddHours(-5)};
        DBHelper::ReplaceGameData(save);
        DBHelper::SavePlayerHeros({NewItems::Hero(2)});
    }
    static void Enter() {
        EXPECT_TRUE(Resources::LoadScene("Home"));
        World::Get().Run(0.5);
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    Row<DBGameData> save = std::make_shared<DBGameData>();
};

TEST_F(Home, LeadsToTheRoomsAndExplainsLockedOnes) {
    Enter();
    // 123456 is shortened to thousands with one decimal, 123.456 rounded to 123.5.
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "123.5K");
    EXPECT_THAT(CheckLayout(*Object::FindOfType<SceneHome>()->GetObject()), testing::IsEmpty());
    Finger::Click("WORKSHOP");
    World::Get().Run(0.3);
    EXPECT_TRUE(Finger::IsShown("The workshop opens at level 6."));
    World::Get().Run(3);
    Finger::Click("HERO ROOM");
    World::Get().Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneEquipment");
}

TEST_F(Home, TheHeroRoomGrowsForGoldAndTime) {
    save->level = 4;
    save->gold = 600;
    save->ruby = 40;
    Enter();
    Finger::Click("UPGRADE  500");
    World::Get().Run(0.5);
    // The 500 on the button are taken from 600 at once, though the work still needs its 30
    // minutes.
    EXPECT_EQ(save->gold, 100);
    EXPECT_EQ(Finger::TextOf("txtTime"), "30m");
    Time::SetWallClock(Time::UtcNow().AddMinutes(15)); // half of it: half the price
    World::Get().Run(30);
    EXPECT_EQ(Finger::TextOf("txtRuby"), "10");
    Finger::Click("txtRuby");
    World::Get().Run(0.5);
    // Finishing early costs the 10 rubies shown, out of 40.
    EXPECT_EQ(save->ruby, 30);
    EXPECT_TRUE(Finger::IsShown("Level 2"));
    EXPECT_FALSE(Finger::IsShown("UPGRADE  1000")); // until the player has grown, too
}

TEST_F(Home, GivesStaminaBackOnceForTheTimeAway) {
    Enter();
    World::Get().Run(130);
    // Five hours are worth 10 points, so 50 becomes 60. The scene runs for 130 seconds so that a
    // refill counted twice would show.
    EXPECT_EQ(save->stamina->value, 60);
    EXPECT_EQ(Finger::TextOf("txtValue"), "60/100");
    // The same gap with another kind of stamina: it must stay at 50 however long the world runs,
    // and the header shows it as endless.
    save->stamina = DBStamina{2, 50, Time::UtcNow().AddHours(-5)};
    World::Get().Run(130);
    EXPECT_EQ(save->stamina->value, 50);
    DBHelper::SaveGameData(save);
    UIHeader::getInstance()->UpdateUI();
    EXPECT_EQ(Finger::TextOf("txtValue"), "∞");
}

TEST_F(Home, SettingsPauseAMissionAndLeadOutOfIt) {
    DBHelper::GetGameData()->level = 4; // beginners have to stay
    GamePlayerPrefs::SetInt("first_tut", 1);
    EXPECT_TRUE(Resources::LoadScene("StoryMode"));
    World::Get().Run(4);
    auto* scene = Object::FindOfType<SceneStoryMode>();
    scene->ShowSettings();
    World::Get().Run(0.5);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    Finger::Click("m_ToggleMusic");
    EXPECT_FALSE(SoundManager::GetMusicOn());
    Finger::Click("m_ToggleMusic");
    PopupSettings::getInstance()->Hide();
    // Closing the settings doesn't resume the mission at once: it is still paused after 2 seconds
    // and runs after 3.5.
    World::Get().Run(2);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    World::Get().Run(1.5);
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    scene->ShowSettings();
    World::Get().Run(0.5);
    // Gives quit_game a value for the default group before the mission is left, since it is then
    // that the expected event is told.
    UseRemoteValues(R"({"user_segment_filter": {"configs": {"default": {"quit_game": 1}}}})");
    ToldEvents();
    Finger::Click("LEAVE MISSION");
    World::Get().Run(1);
    EXPECT_THAT(ToldEvents().Names(), testing::StartsWith("M9 s2m aio"));
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    // The pause and the time scale are global. Left as the settings had them, they would freeze
    // the scene that comes next.
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(Home, RewardsAreShownOneAfterTheOther) {
    Enter();
    BaseRewardData reward;
    const auto shard = std::make_shared<DBHeroShard>();
    shard->hero_ref_id = 1;
    // The player's whole stock after the reward; the dialog has to show the 3 that were added,
    // found under the hero's id as text.
    shard->count = 40;
    reward.shards.Add(shard);
    reward.shard_inc["1"] = 3; // of those 40
    reward.is_next_level = true;
    reward.unlock_heros.Add(NewItems::Hero(1));
    std::string told;
    RewardShower(reward).ShowReward([&](bool gotoChest) { told += gotoChest ? "chest " : "home "; });
    World::Get().Run(1);
    EXPECT_EQ(Finger::TextOf("txtCount"), "3");
    Finger::Click("OK");
    World::Get().Run(1);
    EXPECT_EQ(Finger::TextOf("txtLevelUp"), "3");
    Finger::Click("OK");
    World::Get().Run(1);
    EXPECT_TRUE(Finger::IsShown(ToUpper(DBHelper::GetHeroConfigById(1)->hero_name)));
    // Two of three pages are done, the shards and the new level. The callback must wait until the
    // hero's page is closed as well.
    EXPECT_EQ(told, "");
    Finger::Click("OK");
    World::Get().Run(1);
    EXPECT_EQ(told, "home ");
}

}
