/*
 * Checks what a player's saved progress opens up: modes by level or room, acts by won missions,
 * and mail rewards that count once. Each test starts with an open database and a fresh player
 * whose row is saved through DBHelper, then adds the rows its rule depends on.
 */
#include "framework/rules/Unlocks.h"

#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/records/Kinds.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

class PlayerProgress : public testing::Test {
protected:
    PlayerProgress() {
        // The cache is shared by the whole program, so rows from an earlier test could still be in
        // it.
        DBHelper::ClearCache();
        const auto gameData = std::make_shared<DBGameData>();
        gameData->playerId = 1;
        DBHelper::SaveGameData(gameData);
    }
    // This runs before m_Database is destroyed, as members go after the destructor's body.
    ~PlayerProgress() override { DBHelper::ClearCache(); }
    OpenDatabase m_Database;
};

TEST_F(PlayerProgress, ModesOpenByThePlayersLevel) {
    // The row is changed in place without saving; the rule sees it because both get the same
    // cached object.
    DBHelper::GetGameData()->level = 7;
    EXPECT_FALSE(GameUtils::IsUnlock(GameMode::Strike));
    EXPECT_FALSE(GameUtils::IsUnlockNewThemeAct());
    DBHelper::GetGameData()->level = 8;
    EXPECT_TRUE(GameUtils::IsUnlock(GameMode::Strike));
    EXPECT_TRUE(GameUtils::IsUnlockNewThemeAct());
    EXPECT_FALSE(GameUtils::IsUnlock(GameMode::StoryMode));
}

TEST_F(PlayerProgress, TheArenaOpensWithItsRoom) {
    EXPECT_FALSE(GameUtils::IsUnlock(GameMode::Arena));
    const auto room = std::make_shared<DBPlayerRoom>();
    room->room_ref_id = 8;
    room->level = 1;
    DBHelper::AddNewItem<DBPlayerRoom>(room);
    EXPECT_TRUE(GameUtils::IsUnlock(GameMode::Arena));
}

TEST_F(PlayerProgress, AnActOpensOnceItsLastMissionIsWon) {
    const auto mission = std::make_shared<DBMissionConfig>();
    mission->id = mission->missionId = 26;
    mission->act_ref_id = 2;
    mission->number = 6;
    DBHelper::AddNewItem<DBMissionConfig>(mission);
    EXPECT_FALSE(GameUtils::IsUnlockAct(2));
    const auto won = std::make_shared<DBPlayerMission>();
    won->playerId = 1;
    won->mission_ref_id = 26;
    won->difficulty = "normal";
    won->is_complete = true;
    DBHelper::AddNewItem<DBPlayerMission>(won);
    EXPECT_TRUE(GameUtils::IsUnlockAct(2));
    EXPECT_FALSE(GameUtils::IsUnlockAct(3)) << "it has no sixth mission";
}

TEST_F(PlayerProgress, MailRewardsAreTakenOnce) {
    using namespace GamePlayerPrefs;
    SetMailRewardReceive(12);
    SetMailRewardReceive(12);
    SetMailRewardReceive(31);
    EXPECT_EQ(DBHelper::GetGameData()->data->mail_rewards, "12,31");
    EXPECT_TRUE(IsMailRewardReceive(31));
    // Entries are compared as a whole: 1 is not found although both "12" and "31" contain that
    // digit.
    EXPECT_FALSE(IsMailRewardReceive(1));
}

}
