#include <gtest/gtest.h>

#include <csignal>
#include <random>

#include "backend/api/APIHelper.h"
#include "backend/api/APIService.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/resources/Resources.h"
#include "support/Await.h"
#include "support/Backend.h"

namespace {

// How the program that dies learns of those of the test.
constexpr char kFolder[] = "TOV_KILLED_IN", kEndpoint[] = "TOV_KILLED_TELLS";
constexpr int kGold = 10;

// One run of the program on the player's folder.
class Session {
public:
    Session() : m_FolderBefore(Resources::PersistentFolder()) {
        Resources::SetPersistentFolder(std::getenv(kFolder));
        DBService::InitDB(DBService::DB_FILE_NAME);
        APIHelper::GetPlayerToken();
        UpdateTaskMgr::getInstance()->Init();
    }
    ~Session() {
        DBHelper::ForgetEverything();
        Database::Close();
        Resources::SetPersistentFolder(m_FolderBefore);
        APIHelper::ClearPlayerToken(); // in the tests' own folder, which also lets go of the player's preferences
    }
    World world;

private:
    std::string m_FolderBefore;
};

void Earn() {
    Transaction all;
    OfflineLogic::GiveReward({.gold = kGold, .weapons = {{.weapon_id = 41, .level = 1}}}, DBHelper::GetGameData(),
                             "test");
    all.Commit();
}

void EarnAndSyncUntilKilled() {
    APIService::API_ENDPOINT = std::getenv(kEndpoint);
    Session session;
    Earn(); // a busy machine may not get to it in time
    std::thread([] {
        std::this_thread::sleep_for(std::chrono::microseconds(std::random_device()() % 50'000));
        std::raise(SIGKILL);
    }).detach();
    for (;;) {
        Earn();
        UpdateTaskMgr::getInstance()->CheckTask();
        session.world.Frame(0);
        std::this_thread::sleep_for(std::chrono::microseconds(500));
    }
}

// Every weapon was paid its gold, belongs to the player, and is known to the backend or waits to be told.
void ExpectAgreement(const Backend& backend) {
    std::string told;
    for (const auto& change : backend.Changes()) told += change.body;
    for (const auto& task : DBService::GetPendingUpdateTask(0)) told += task->data;
    const auto weapons = DBService::GetList<DBPlayerWeapon>();
    for (const auto& weapon : weapons) {
        ASSERT_NE(told.find(weapon->uid), std::string::npos);
        ASSERT_EQ(weapon->playerId, DBHelper::GetPlayerId());
    }
    ASSERT_TRUE(DBHelper::GetGameData());
    EXPECT_EQ(DBHelper::GetGameData()->gold, kGold * weapons.Count());
}

}

TEST(KilledDeathTest, ThePlayerTheQueueAndTheBackendAgree) {
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // which starts this test once more for the program that dies
    Backend backend;
    const bool isDying = std::getenv(kFolder) != nullptr;
    if (!isDying) {
        setenv(kFolder, (Resources::PersistentFolder() + "/killed").c_str(), 1);
        setenv(kEndpoint, APIService::API_ENDPOINT.c_str(), 1);
        std::filesystem::create_directories(std::getenv(kFolder));
        Session first;
        OfflineMgr::InitData();
    }
    for (int i = 0; i < 8; i++) {
        EXPECT_EXIT(EarnAndSyncUntilKilled(), testing::KilledBySignal(SIGKILL), "");
        if (isDying) continue;
        Session next;
        ExpectAgreement(backend);
    }

    Session last;
    const auto isSent = [] {
        UpdateTaskMgr::getInstance()->CheckTask();
        return DBService::GetPendingUpdateTask(0).empty();
    };
    EXPECT_TRUE(Await(last.world, isSent, 60));
    ExpectAgreement(backend);
    EXPECT_GT(DBHelper::GetGameData()->gold, 0);
    EXPECT_GE(DBHelper::GetPlayerId(), Backend::kFirstId);
    std::string saved;
    for (const auto& change : backend.Changes())
        if (change.path == "/v2/game_data/update_game_data") saved = change.body;
    EXPECT_EQ(json::Node::Parse(saved)["gold"].AsInt(), DBHelper::GetGameData()->gold);
    unsetenv(kFolder);
}
