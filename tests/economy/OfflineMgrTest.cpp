#include "economy/OfflineMgr.h"

#include <csignal>
#include <random>
#include <thread>

#include "backend/PlayerToken.h"
#include "data/facade/Heroes.h"
#include "economy/BattlePassUtils.h"
#include "economy/Economy.h"
#include "economy/EventUtils.h"
#include "economy/OfflineLogic.h"

class OfflineMgrTest : public Economy {};

TEST_F(OfflineMgrTest, ANewGuestReplacesWhoeverWasHere) {
    Save()->gold = 900;
    DBHelper::SaveGameData(Save());
    APIHelper::SetPlayerToken("7|secret");
    Text firstHero;
    for (int i = 0; i < 2; i++) {
        OfflineMgr::InitData();
        DBHelper::ForgetEverything();
        EXPECT_EQ(APIHelper::GetPlayerToken(), "");
        EXPECT_EQ(DBHelper::GetPlayer()->username, "Guest");
        EXPECT_EQ(Holdings(), "level 1, revive 1, stamina 100, material 500");
        EXPECT_EQ(Tasks(), "create_player update_game_data update_hero_id");
        const auto heroes = DBHelper::GetListPlayerHeros();
        ASSERT_EQ(heroes.size(), 1u);
        EXPECT_NE(std::exchange(firstHero, heroes[0]->uid), heroes[0]->uid);
    }
}

TEST_F(OfflineMgrTest, PeriodsAndEventsFollowTheClock) {
    Time::SetWallClock(DateTime::Of({.year = 2000, .month = 1, .day = 2}, DateTime::Kind::Utc));
    EXPECT_EQ(BattlePassUtils::GetCurrentBPTaskFrame("season"), "h_4");
    Configure("bp_daily_time_frame", "24");
    EXPECT_EQ(BattlePassUtils::GetCurrentBPTaskFrame("daily"), "h_1");

    DBEvent event;
    event.show = true;
    event.start_date = Time::UtcNow().AddHours(-1);
    event.end_date = Time::UtcNow();
    Add(event);
    EXPECT_FALSE(EventUtils::HasRunningEvent());
    event.end_date = Time::UtcNow().AddHours(1);
    Add(event);
    EXPECT_TRUE(EventUtils::HasRunningEvent());
}

namespace {

// Runs in a program of its own, which is killed at any moment.
void EarnUntilKilled(const std::string& file) {
    World world;
    Database::Open(file, "");
    if (!DBHelper::GetGameData()) OfflineMgr::InitData();
    std::thread([] {
        std::this_thread::sleep_for(std::chrono::microseconds(std::random_device()() % 50'000));
        std::raise(SIGKILL);
    }).detach();
    DBWeaponConfig weapon;
    weapon.id = weapon.weaponId = 1;
    weapon.rate = 1;
    DBHelper::AddNewItem(std::make_shared<DBWeaponConfig>(weapon));
    OfferData offer{.gold = 10};
    offer.weapons = {{.weapon_id = 1, .level = 1}};
    for (;;) {
        Transaction all;
        OfflineLogic::GiveReward(offer, DBHelper::GetGameData(), "test");
        all.Commit();
    }
}

}

TEST(KilledDeathTest, ThePlayerAndTheQueueAgree) {
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // which starts this test once more for the program that dies
    constexpr char kFolder[] = "TOV_KILLED_IN";
    if (!std::getenv(kFolder)) {
        char name[] = "/tmp/tov-killed-XXXXXX";
        setenv(kFolder, ::mkdtemp(name), 1);
    }
    const std::string folder = std::getenv(kFolder), file = folder + "/" + DBService::DB_FILE_NAME;
    std::size_t earned = 0;
    for (int i = 0; i < 8; i++) {
        EXPECT_EXIT(EarnUntilKilled(file), testing::KilledBySignal(SIGKILL), "");
        Database::Open(file, "");
        const std::size_t weapons = DBService::GetList<DBPlayerWeapon>().size();
        std::size_t told = 0;
        for (const auto& task : DBService::GetList<DBUpdateTask>()) told += task->name_code == "task_update_weapon";
        EXPECT_EQ(told, weapons);
        EXPECT_EQ(DBService::GetList<DBGameData>()[0]->gold, 10 * std::int64_t(weapons));
        EXPECT_GE(weapons, earned);
        earned = weapons;
        Database::Close();
    }
    EXPECT_GT(earned, 0u);
    std::filesystem::remove_all(folder);
    unsetenv(kFolder);
}
