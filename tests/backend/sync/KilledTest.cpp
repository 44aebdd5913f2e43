/*
 * Kills a real process with SIGKILL while it repeats one action and syncs it, then reopens the
 * same player's folder and checks that nothing is half done. The test hosts the Backend and hands
 * its endpoint and the folder to the dying program through the environment. Each round adds to
 * what the rounds before it left on disk, and ExpectAgreement compares the stored traces of the
 * action with each other and with what the backend was told. At the end a last Session empties the
 * queue, and the backend's latest save must match the local one.
 */
#include <gmock/gmock.h>
#include <sqlite3.h>

#include <csignal>
#include <random>

#include "backend/api/APIHelper.h"
#include "backend/api/APIService.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/resources/Resources.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/Mails.h"

namespace {

// How the program that dies learns of those of the test.
constexpr char kFolder[] = "TOV_KILLED_IN", kEndpoint[] = "TOV_KILLED_TELLS";
constexpr int kGold = 10, kWealth = 1'000'000'000, kWeapon = 41;

// One run of the program on the player's folder.
class Session {
public:
    Session() : m_FolderBefore(Resources::PersistentFolder()) {
        // The folder has to be set before the database is opened, or the tests' own would be used.
        Resources::SetPersistentFolder(std::getenv(kFolder));
        DBService::InitDB(DBService::DB_FILE_NAME);
        APIHelper::GetPlayerToken();
        UpdateTaskMgr::getInstance()->Init();
    }
    ~Session() {
        // Rows held in memory go first and the database is closed, so that the next Session, here
        // or in another process, starts from what is on disk.
        DBHelper::ForgetEverything();
        Database::Close();
        Resources::SetPersistentFolder(m_FolderBefore);
        APIHelper::ClearPlayerToken(); // in the tests' own folder, which also lets go of the player's preferences
    }
    World world;

private:
    std::string m_FolderBefore;
};

// An action that the program does again and again until it dies, and how often it was done, as each place that it
// changes tells.
struct Deed {
    const char* name;
    void (*act)();
    // All numbers must come out equal, and above zero, for the deed to count as whole.
    std::vector<std::int64_t> (*counts)();
};
void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.name; }

OfferData Pay() { return {.gold = kGold, .weapons = {{.weapon_id = kWeapon, .level = 1}}}; }

// With 1,000,000,030 gold this is 3; spending gives a negative number, which is why Purchase turns
// the sign around.
std::int64_t Earned() { return (DBHelper::GetGameData()->gold - kWealth) / kGold; }
std::int64_t Weapons() { return DBHelper::GetPlayerWeapons().Count(); }
template <class T>
std::int64_t Kept() {
    return DBService::GetList<T>().Count();
}

void Earn() {
    // Gold and weapon reach the disk together at the commit or not at all.
    Transaction all;
    OfflineLogic::GiveReward(Pay(), DBHelper::GetGameData(), "test");
    all.Commit();
}

void Purchase() {
    const auto item = std::make_shared<DBArenaShopGenerateItem>();
    // Taken from the stored rows, so after a restart the numbering goes on from whatever survived.
    item->id = static_cast<int>(Kept<DBArenaShopGenerateItem>()) + 1;
    item->item_type = "weapon";
    item->item_id = kWeapon;
    item->item_level = 1;
    item->price_unit = "gold";
    item->price = kGold;
    APIHelper::BuyShopArena(item);
}

constexpr int kRecipe = 1; // its numbers are fixed
void Craft() {
    const auto hero = DBHelper::GetListPlayerHeros()[0];
    const auto job = DBHelper::GetFirstWhere<DBPlayerComposeGear>([](const auto& row) { return !row.is_finished; });
    // Turns alternate: one starts a job, the next finishes it for rubies.
    job ? APIHelper::OpenGear(job->uid, "ruby") : APIHelper::ComposeGear(kRecipe, hero->uid, 0, 0);
}
std::vector<std::int64_t> Crafts() {
    const auto recipe = DBHelper::GetComposeGearConfig(kRecipe);
    const auto save = DBHelper::GetGameData();
    // A started job has its row and has cost gold, but its weapon and rubies are still to come.
    // With two jobs finished and a third running, rows and gold give 3, and weapons and rubies
    // give 2 + 1.
    const int running = DBHelper::GetListPlayerHeros()[0]->busy_status > 0;
    return {Kept<DBPlayerComposeGear>(), (kWealth - save->gold) / recipe->input_gold, Weapons() + running,
            (kWealth - save->ruby) / recipe->ruby + running};
}

void Claim() {
    const auto tier = std::make_shared<DBBattlePassReward>();
    tier->rewardId = static_cast<int>(Kept<DBPlayerBPReward>()) + 1;
    tier->rw_normal = Pay();
    APIHelper::ClaimBPReward(tier, BPRewardType::Normal, "season " + std::to_string(tier->rewardId));
}

constexpr int kRival = 50, kTrophies = 1'000'000;
void WinAMatch() {
    // The rival is stored once and found again in later rounds, so the trophies lost to the player
    // add up.
    if (!DBHelper::GetArenaEnemy(kRival)) {
        const auto rival = std::make_shared<DBTopArena>();
        rival->id = "rival";
        rival->playerId = kRival;
        rival->arena.emplace().trophy = kTrophies;
        DBHelper::AddNewItem(rival);
    }
    APIHelper::FinishArenaMatch(/*isWin*/ true, kRival, /*aliveHero*/ 1, /*myRank*/ 1, /*enemyRank*/ 1, /*board*/ 0);
}
std::vector<std::int64_t> Matches() {
    // These must be the ranks and heroes that WinAMatch passes, since the stakes of one match are
    // the divisors below.
    const auto stakes = ArenaUtils::GetStakes({.myRank = 1, .aliveHeroes = 1, .enemyRank = 1}, -1);
    const auto arena = ArenaUtils::MyArena();
    return {arena->heros->arena_win, arena->trophy / stakes.win.trophies, arena->token / stakes.win.tokens,
            (kTrophies - DBHelper::GetArenaEnemy(kRival)->arena->trophy) / stakes.defeat.trophies};
}

int Collected() {
    const Text mails = DBHelper::GetGameData()->data->mail_rewards;
    return mails.empty() ? 0 : static_cast<int>(Pieces(mails, ',').size());
}
void CollectMail() { APIHelper::ReceiveMailReward(MakeMail(Collected() + 1, {}, Pay())); }

constexpr Deed kDeeds[] = {
    {"Reward", Earn,
     [] {
         return std::vector{Earned(), Weapons()};
     }},
    {"Purchase", Purchase,
     [] {
         return std::vector{-Earned(), Weapons(), Kept<DBArenaShopGenerateItem>()};
     }},
    {"Craft", Craft, Crafts},
    {"Claim", Claim,
     [] {
         return std::vector{Earned(), Weapons(), Kept<DBPlayerBPReward>()};
     }},
    {"ArenaMatch", WinAMatch, Matches},
    {"Mail", CollectMail,
     [] {
         // The element type is spelled out because Collected gives an int, and mixed types can't
         // be deduced.
         return std::vector<std::int64_t>{Earned(), Weapons(), Collected()};
     }},
};

// Can't be mistaken for a commit, as those are counted from 1.
constexpr int kAnyMoment = 0;

// SQLite calls the hook before the commit takes effect, so the transaction in progress is lost.
// With number 3, the first two commits bring s_Left to 2 and 1 and pass, and the third brings it
// to 0 and kills. The hook belongs to the open connection, so a Session must exist.
void DieAtCommit(int number) {
    static int s_Left; // never reset: the program dies with it
    s_Left = number;
    const auto count = [](void*) { return --s_Left > 0 ? 0 : std::raise(SIGKILL); };
    sqlite3_commit_hook(Database::Get().Handle(), count, nullptr);
}
void DieSoon() {
    // Detached, so the deeds go on meanwhile; SIGKILL ends the whole process, not just this
    // thread, after 0 to 49,999 microseconds.
    std::thread([] {
        std::this_thread::sleep_for(std::chrono::microseconds(std::random_device()() % 50'000));
        std::raise(SIGKILL);
    }).detach();
}

void ActAndSyncUntilKilled(const Deed& deed, int commit) {
    APIService::API_ENDPOINT = std::getenv(kEndpoint);
    Session session;
    if (commit != kAnyMoment) DieAtCommit(commit);
    deed.act(); // a busy machine may not get to it in time
    if (commit == kAnyMoment) DieSoon();
    for (;;) {
        deed.act();
        UpdateTaskMgr::getInstance()->CheckTask();
        session.world.Frame(0);
        std::this_thread::sleep_for(std::chrono::microseconds(500));
    }
}

// Nothing was done by halves, and the backend knows of every weapon or waits to be told.
void ExpectAgreement(const Backend& backend, const Deed& deed) {
    // Sent and waiting texts are searched as one, so a weapon may be in both, as when the program
    // dies between sending a task and striking it off.
    std::string told;
    for (const auto& change : backend.Changes()) told += change.body;
    for (const auto& task : DBService::GetPendingUpdateTask(0)) told += task->data;
    for (const auto& weapon : DBService::GetList<DBPlayerWeapon>()) {
        ASSERT_NE(told.find(weapon->uid), std::string::npos);
        ASSERT_EQ(weapon->playerId, DBHelper::GetPlayerId());
    }
    ASSERT_TRUE(DBHelper::GetGameData());
    const auto counts = deed.counts();
    EXPECT_GT(counts[0], 0);
    EXPECT_THAT(counts, testing::Each(counts[0]));
}

class KilledDeathTest : public testing::TestWithParam<Deed> {};
INSTANTIATE_TEST_SUITE_P(While, KilledDeathTest, testing::ValuesIn(kDeeds),
                         [](const auto& run) { return run.param.name; });

}

TEST_P(KilledDeathTest, ThePlayerTheQueueAndTheBackendAgree) {
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // which starts this test once more for the program that dies
    Backend backend;
    // The variable is set below and inherited, so finding it here means that this is the program
    // about to die. It must skip the setup, which would overwrite the save under test.
    const bool isDying = std::getenv(kFolder) != nullptr;
    if (!isDying) {
        setenv(kFolder, (Resources::PersistentFolder() + "/killed").c_str(), 1);
        setenv(kEndpoint, APIService::API_ENDPOINT.c_str(), 1);
        std::filesystem::create_directories(std::getenv(kFolder));
        Session first;
        OfflineMgr::InitData();
        const auto save = DBHelper::GetGameData();
        save->gold = save->ruby = kWealth;
        save->material = MaterialData{kWealth};
        DBHelper::SaveGameData(save);
    }
    // The first round does a whole deed before its timer starts, so there is something to count
    // even if the next one dies at its very first commit.
    for (const int commit : {kAnyMoment, 1, 2, 3, 4, kAnyMoment}) {
        EXPECT_EXIT(ActAndSyncUntilKilled(GetParam(), commit), testing::KilledBySignal(SIGKILL), "");
        // The dying program passes over the rounds before its own and must leave the player's
        // folder alone meanwhile.
        if (isDying) continue;
        Session next;
        ExpectAgreement(backend, GetParam());
    }

    Session last;
    const auto isSent = [] {
        UpdateTaskMgr::getInstance()->CheckTask();
        return DBService::GetPendingUpdateTask(0).empty();
    };
    EXPECT_TRUE(Await(last.world, isSent, 60));
    ExpectAgreement(backend, GetParam());
    EXPECT_GE(DBHelper::GetPlayerId(), Backend::kFirstId);
    // Later changes overwrite earlier ones, so this ends as the last save the backend received.
    std::string saved;
    for (const auto& change : backend.Changes())
        if (change.path == "/v2/game_data/update_game_data") saved = change.body;
    EXPECT_EQ(json::Node::Parse(saved)["gold"].AsInt(), DBHelper::GetGameData()->gold);
    // Otherwise the next deed, tested in this same process, would take itself for the dying
    // program.
    unsetenv(kFolder);
}
