/*
 * Checks that GamePlayerPrefs keeps the mails whose reward was taken as a list of ids in the
 * player's game data, each id once.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/records/Kinds.h"
#include "framework/GamePlayerPrefs.h"

namespace {

class PlayerProgress : public testing::Test {
protected:
    PlayerProgress() {
        DBHelper::ClearCache();
        const auto gameData = std::make_shared<DBGameData>();
        gameData->playerId = 1;
        DBHelper::SaveGameData(gameData);
    }
    ~PlayerProgress() override { DBHelper::ClearCache(); }
    OpenDatabase m_Database;
};

TEST_F(PlayerProgress, MailRewardsAreTakenOnce) {
    using namespace GamePlayerPrefs;
    SetMailRewardReceive(12);
    SetMailRewardReceive(12);
    SetMailRewardReceive(31);
    EXPECT_EQ(DBHelper::GetGameData()->data->mail_rewards, "12,31");
    EXPECT_TRUE(IsMailRewardReceive(31));
    // The digit 1 occurs in "12,31", so the lookup has to compare whole ids.
    EXPECT_FALSE(IsMailRewardReceive(1));
}

}
