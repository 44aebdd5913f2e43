#include <fstream>

#include "backend/operations/GiftOperations.h"
#include "backend/operations/ItemOperations.h"
#include "backend/operations/ShopOperations.h"
#include "backend/sync/TaskCreator.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "data/store/Salvage.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/shop/ShopUtils.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/PopupError.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "ingame/mission/InGameBase.h"
#include "services/social/MyFacebookUtil.h"
#include "shell/account/AccountLink.h"
#include "shell/account/PopupLinkFB.h"
#include "shell/startup/SceneSplash.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/Friends.h"
#include "support/HomeNotices.h"
#include "support/LoggedErrors.h"
#include "support/Program.h"
#include "support/TakePicture.h"
#include "support/WeeklyGift.h"
#include "support/WinMission.h"
#include "support/ZeroAPage.h"

namespace {

namespace fs = std::filesystem;
constexpr int kOwn = Backend::kFirstId, kOther = 30;
constexpr int kWeapon = 41, kTrophies = 30;

// What a player has on one side.
struct Holdings {
    std::int64_t gold = 0;
    int wins = 0, weapons = 0;
    bool operator==(const Holdings&) const = default;
};
void PrintTo(const Holdings& has, std::ostream* out) {
    *out << has.gold << " gold, " << has.wins << " wins, " << has.weapons << " weapons";
}
constexpr Holdings kBefore{100, 2, 1}, kAfter{1000, 3, 2};

// A player at home, who wins something while the backend can't hear of it.
class Unheard : public Program {
protected:
    void ComeHome() {
        Start();
        SceneSplash::LeadTo("Home");
        AwaitHome();
    }
    void AwaitHome() {
        ASSERT_TRUE(Until([&] {
            if (Finger::IsShown("OK")) PressOk();
            if (Finger::IsShown("LOAD IT") && answer) Choose();
            return World::Get().SceneName() == "Home";
        })) << World::Get().SceneName();
        World::Get().Run(1);
    }
    void PressOk() {
        World::Get().Run(1);
        told += PopupError::getInstance()->m_LbMsg->GetText();
        TakePicture("unheard" + std::to_string(told.size()));
        Finger::Click("OK");
        World::Get().Run(1);
    }
    void Choose() {
        World::Get().Run(1);
        asked++;
        TakePicture("which-game");
        Finger::Click(answer);
        World::Get().Run(1);
    }
    static bool Until(auto condition) { return Await(World::Get(), condition, /*seconds*/ 30); }
    static void Win(int number) { TaskCreator::AddTaskUpdateMission(WinMission(number)); }
    static void Earn(int gold) {
        TaskCreator::UpdateReward(OfflineLogic::GiveReward(
            {.gold = gold, .weapons = {{.weapon_id = kWeapon, .level = 1}}}, DBHelper::GetGameData(), "test"));
    }
    static void EarnTrophies(int count) {
        OfflineLogic::GiveReward({.trophy = count}, DBHelper::GetGameData(), "test");
    }
    static bool SendAll() {
        std::optional<bool> areSent;
        UpdateTaskMgr::getInstance()->SendAll([&](bool ok) { areSent = ok; });
        EXPECT_TRUE(Until([&] { return areSent.has_value(); }));
        return areSent.value_or(false);
    }
    // A guest whom the backend doesn't know yet.
    void BeginAsGuest() {
        Install();
        told = "";
        backend.emplace();
        backend->GoDown();
        Configure(R"({"request_time_out": 1, "update_time_out": 1, "lv_show_offer": 99})");
        ComeHome();
        KeepNoticesFor("none");
        DBHelper::GetGameData()->level = 5; // a beginner isn't asked whose game to keep
        Win(1);
        Win(2);
        Earn(100);
        EarnTrophies(10);
    }
    void GetAhead() {
        UpdateTaskMgr::getInstance()->pauseTask = true;
        Win(3);
        Earn(900);
        EarnTrophies(kTrophies - 10);
        EXPECT_GE(DBService::GetPendingUpdateTask(0).size(), 3u);
    }
    // The backend knows of the first part of his progress; the rest waits.
    void Begin() {
        BeginAsGuest();
        backend->ComeBack();
        EXPECT_TRUE(SendAll());
        ASSERT_EQ(OfBackend(kOwn), kBefore);
        GetAhead();
    }

    static Holdings OfDevice() {
        const auto save = DBHelper::GetGameData();
        return {save ? save->gold : 0,
                DBHelper::GetListWhere<DBPlayerMission>([id = DBHelper::GetPlayerId()](const auto& row) {
                    return row.is_complete && row.playerId == id;
                }).Count(),
                DBHelper::GetList<DBPlayerWeapon>().Count()};
    }
    Holdings OfBackend(int player) const {
        const GearsData known = backend->ProgressOf(player);
        return {known.game_data ? known.game_data->gold : 0, known.player_missions.Count(), known.weapons.Count()};
    }
    static Holdings OfCopy() { // the last one that was kept
        Holdings has;
        for (const auto& file : fs::directory_iterator(Resources::PersistentFolder())) {
            if (file.path().string().find(".player-") == std::string::npos) continue;
            Sqlite copy(file.path());
            auto counts = copy.Prepare(
                "select (select max(gold) from DBGameData), (select count(*) from "
                "DBPlayerMission where is_complete), (select count(*) from DBPlayerWeapon)");
            counts.Next();
            has = {counts.Whole(0), int(counts.Whole(1)), int(counts.Whole(2))};
        }
        return has;
    }

    std::optional<Backend> backend;
    std::string told;               // by the dialogs on the way
    const char* answer = "LOAD IT"; // to the question whose game goes on
    int asked = 0;
    void TearDown() override { End(); }
};

enum class Server { Up, Down, Fails, TooSlow };
constexpr Server kServers[] = {Server::Up, Server::Down, Server::Fails, Server::TooSlow};
constexpr const char* kNames[] = {"up", "down", "answers 500", "too slow"};

void Set(Backend& backend, Server server) {
    if (server == Server::Down) backend.GoDown();
    if (server == Server::Fails) backend.SetOutage(HttpServer::Answer{.status = 500, .body = "{}"});
    if (server == Server::TooSlow) backend.SetDelay(1.5); // it takes what it gets, but its answers come too late
}
void Recover(Backend& backend) {
    backend.ComeBack();
    backend.SetOutage(std::nullopt);
    backend.SetDelay(0);
}

// ---- the same player starts the game again

struct Restart {
    const char* name;
    void (*before)(Backend& backend); // the program ends
    void (*after)();
};
void PrintTo(const Restart& restart, std::ostream* out) { *out << restart.name; }

std::string PreferencesFile() { return Resources::PersistentFolder() + "/preferences.txt"; }
void CutBehindTheToken(const std::string& file) {
    std::istringstream all(Files::Read(file).value_or(""));
    std::string kept;
    for (std::string line; std::getline(all, line);)
        if (line.starts_with(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN)) kept += line + "\n";
    ASSERT_NE(kept, "");
    Files::Write(file, kept);
}

const Restart kRestarts[] = {
    {"PlainStart", [](Backend&) {}, [] {}},
    {"FlaggedReload", [](Backend&) { GamePlayerPrefs::SetReloadPlayerData(1); }, [] {}},
    {"PreferencesCut", [](Backend&) {}, [] { CutBehindTheToken(PreferencesFile()); }},
    {"PreferencesLost", [](Backend&) {}, [] { fs::remove(PreferencesFile()); }},
};
class UnheardAtAStart : public Unheard, public testing::WithParamInterface<Restart> {};

TEST_P(UnheardAtAStart, StaysAndArrivesOnce) {
    for (const Server server : kServers) {
        SCOPED_TRACE(kNames[int(server)]);
        Begin();
        Set(*backend, server);
        GetParam().before(*backend);
        const std::string folder = Resources::PersistentFolder();
        End();
        Resources::SetPersistentFolder(folder);
        GetParam().after();
        ComeHome();
        EXPECT_EQ(OfDevice(), kAfter);
        EXPECT_EQ(DBHelper::GetPlayerArena(false)->trophy, kTrophies);

        Recover(*backend);
        ComeHome();
        EXPECT_TRUE(SendAll());
        EXPECT_EQ(OfDevice(), kAfter);
        EXPECT_EQ(OfBackend(kOwn), kAfter);
        EXPECT_EQ(DBHelper::GetPlayerArena(false)->trophy, kTrophies);
        EXPECT_EQ(backend->TrophiesOf(kOwn), kTrophies);
        EXPECT_EQ(DBHelper::GetPlayerId(), kOwn);
        EXPECT_EQ(told, "");
    }
}
INSTANTIATE_TEST_SUITE_P(By, UnheardAtAStart, testing::ValuesIn(kRestarts),
                         [](const auto& run) { return run.param.name; });

// The queue is lost, and the weapons are only as they were at the last start.
TEST_F(Unheard, SurvivesADamagedSaveThatOnlyOneSideKnowsInFull) {
    ExpectError("is damaged and was set aside");
    for (const bool knowsBackendMore : {true, false}) {
        SCOPED_TRACE(knowsBackendMore);
        Begin();
        if (knowsBackendMore) {
            EXPECT_TRUE(SendAll());
        } else {
            backend->GoDown();
        }
        ComeHome();
        const auto weapon = DBHelper::GetList<DBPlayerWeapon>()[0];
        if (knowsBackendMore) {
            weapon->level = 9;
            DBHelper::AddNewItem(weapon);
            TaskCreator::AddTaskUpdateWeapon({weapon});
            EXPECT_TRUE(SendAll());
        }
        const std::string folder = Resources::PersistentFolder();
        End();
        Resources::SetPersistentFolder(folder);
        for (const char* table : {"DBPlayerWeapon", "DBUpdateTask"}) ZeroAPageOf(table);
        Recover(*backend);
        ComeHome();
        EXPECT_TRUE(SendAll());
        EXPECT_EQ(OfDevice(), kAfter);
        EXPECT_EQ(OfBackend(kOwn), kAfter);
        const Rows<DBPlayerWeapon> sides[] = {DBHelper::GetList<DBPlayerWeapon>(), backend->ProgressOf(kOwn).weapons};
        for (const auto& weapons : sides)
            for (const auto& row : weapons)
                if (row->uid == weapon->uid) EXPECT_EQ(row->level, weapon->level);
    }
}

// The copy of the last start holds rows that still waited then.
TEST_F(Unheard, GivesWayToTheAccountWhenTheWholeSaveIsLost) {
    ExpectError("is damaged and was set aside");
    Begin();
    ComeHome();
    Earn(5000);
    EXPECT_TRUE(SendAll());
    const Holdings newest = OfDevice();
    const std::string folder = Resources::PersistentFolder();
    End();
    Resources::SetPersistentFolder(folder);
    Files::Write(folder + "/" + DBService::DB_FILE_NAME, "");
    ComeHome();
    EXPECT_TRUE(SendAll());
    EXPECT_EQ(OfDevice(), newest);
    EXPECT_EQ(OfBackend(kOwn), newest);
}

TEST_F(Unheard, ArrivesThoughTheBackendLacksSomePaths) {
    Begin();
    for (const char* path : {"/v2/strike/update_strike_mission", "/v2/survival/update_survival_mission"})
        backend->On(path, {.status = 404, .body = "{}"});
    TaskCreator::AddUpdateStrikeMission(std::make_shared<DBPlayerStrikeMission>());
    TaskCreator::AddUpdateSurvivalMission(std::make_shared<DBPlayerSurvivalMission>());
    UpdateTaskMgr::getInstance()->pauseTask = false;
    EXPECT_TRUE(Until([&] {
        UpdateTaskMgr::getInstance()->CheckTask();
        return OfBackend(kOwn) == kAfter;
    }));
}

// ---- he links the device with a social account, or logs out

enum class Choice { NotAsked, Device, Server };
struct Link {
    const char* name;
    AccountLink::From from;
    bool isGuest;
    Choice choice;
};
void PrintTo(const Link& link, std::ostream* out) { *out << link.name; }
using enum AccountLink::From;

const Link kLinks[] = {
    {"Settings", Settings, false, Choice::NotAsked},       {"SettingsKeepDevice", Settings, false, Choice::Device},
    {"ProfileKeepDevice", Profile, false, Choice::Device}, {"OfferKeepDevice", Offer, false, Choice::Device},
    {"ProfileTakeServer", Profile, false, Choice::Server}, {"GuestInSettings", Settings, true, Choice::NotAsked},
    {"GuestInProfile", Profile, true, Choice::NotAsked},   {"GuestTakesServer", Profile, true, Choice::Server},
};
class UnheardAtALink : public Unheard, public testing::WithParamInterface<Link> {
protected:
    // True when the backend has answered with more than an error.
    bool TryToLink() {
        AccountLink::Begin(GetParam().from, FBUserInfo{.m_FBID = "42", .m_FBName = "Ann"});
        const auto asks = [] { return PopupLinkFB::Existing() != nullptr; };
        const auto leaves = [] { return World::Get().SceneName() != "Home"; };
        EXPECT_TRUE(Until([&] { return asks() || leaves() || Finger::IsShown("OK"); }));
        return asks() || leaves();
    }
    // While the last answer is on its way, he earns a little more.
    void ChooseAtLink(Choice choice) {
        const int asked = backend->Count("/api/login_with_fb");
        backend->SetDelay(0.3);
        (choice == Choice::Device ? PopupLinkFB::Existing()->ActionOverrideServer
                                  : PopupLinkFB::Existing()->ActionSyncServer)();
        ASSERT_TRUE(Until([&] { return backend->Count("/api/login_with_fb") > asked; }));
        Earn(kMore);
        backend->SetDelay(0);
    }
    static constexpr int kMore = 5;
};

TEST_P(UnheardAtALink, StaysOrIsKept) {
    const Link& link = GetParam();
    for (const Server server : kServers) {
        SCOPED_TRACE(kNames[int(server)]);
        link.isGuest ? BeginAsGuest() : Begin();
        if (link.isGuest) GetAhead();
        Recover(*backend);
        Friends::Join();
        if (link.choice != Choice::NotAsked) backend->GiveSocialAccountTo(kOther);
        Set(*backend, server);
        if (!TryToLink()) {
            EXPECT_EQ(OfDevice(), kAfter);
            Recover(*backend);
            PressOk();
            ASSERT_TRUE(TryToLink());
        }
        Holdings all = kAfter;
        if (link.choice != Choice::NotAsked) {
            ChooseAtLink(link.choice);
            all.gold += kMore;
            all.weapons++;
        }
        ASSERT_TRUE(Until([] { return World::Get().SceneName() != "Home"; }));
        SceneSplash::LeadTo("Home");
        AwaitHome();
        EXPECT_TRUE(SendAll());
        if (link.choice == Choice::Server) {
            EXPECT_EQ(DBHelper::GetPlayerId(), kOther);
            EXPECT_EQ(DBHelper::GetGameData()->level, Backend::kLevel);
            EXPECT_EQ(OfCopy(), all);
            EXPECT_THAT(told, testing::HasSubstr(".player-"));
        } else {
            EXPECT_EQ(OfDevice(), all);
            EXPECT_EQ(OfBackend(DBHelper::GetPlayerId()), all);
        }
    }
}
INSTANTIATE_TEST_SUITE_P(From, UnheardAtALink, testing::ValuesIn(kLinks),
                         [](const auto& run) { return run.param.name; });

TEST_F(Unheard, IsSentOrKeptAtALogOut) {
    for (const Server server : kServers) {
        SCOPED_TRACE(kNames[int(server)]);
        Begin();
        DBHelper::GetPlayer()->fbid = "42";
        for (const auto& row : DBService::GetPendingUpdateTask(0)) { // refused during an older trouble
            row->retry_count = 9;
            DBService::UpdateItem(row);
        }
        Set(*backend, server);
        AccountLink::LogOut();
        const auto leaves = [] { return World::Get().SceneName() != "Home"; };
        ASSERT_TRUE(Until([&] { return leaves() || Finger::IsShown("STAY"); }));
        if (!leaves()) {
            World::Get().Run(1);
            Finger::Click("LOG OUT");
            ASSERT_TRUE(Until(leaves));
        }
        SceneSplash::LeadTo("Home");
        AwaitHome();
        EXPECT_EQ(OfDevice(), Holdings{});
        if (OfBackend(kOwn) == kAfter) continue;
        EXPECT_NE(server, Server::Up);
        EXPECT_EQ(OfCopy(), kAfter);
        EXPECT_THAT(told, testing::HasSubstr(".player-7"));
    }
}

// ---- he plays on two devices in turn

class TwoDevices : public Unheard {
protected:
    static constexpr const char *kPhone = ".", *kTablet = "tablet"; // the phone is the device of Begin()

    static void LogInOnTablet() {
        const fs::path tablet = fs::path(PreferencesFile()).parent_path() / kTablet;
        fs::create_directory(tablet);
        Files::Write(tablet / "preferences.txt", std::string(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN) + "\t" +
                                                     Backend::TokenOf(kOwn) + " of the tablet\n");
    }
    void PlayOn(const char* device) {
        TakeDevice(device);
        Configure(R"({"request_time_out": 1, "update_time_out": 1, "lv_show_offer": 99})");
        ComeHome();
    }
    static std::string Standing() {
        const auto count = [](const auto& rows) { return " of " + std::to_string(rows.size()); };
        return "strike " + std::to_string(DBHelper::GetPlayerStrike().row->level[0]) +
               count(DBHelper::GetList<DBPlayerStrike>()) + ", day " +
               std::to_string(DBHelper::GetPlayerDailyGift("week")->data->check.Count()) + ", tokens " +
               std::to_string(DBHelper::GetPlayerArena(false)->token) + count(DBHelper::GetList<DBPlayerArena>());
    }
    static void GetOn(int strikeLevel, int day, int tokens) {
        const auto strike = DBHelper::GetPlayerStrike().row;
        strike->level = {strikeLevel};
        DBHelper::AddNewItem(strike);
        TaskCreator::AddUpdateStrikeData(strike);
        const auto week = DBHelper::GetPlayerDailyGift("week");
        week->data->check = Map<int, int>::Empty();
        for (int claimed = 1; claimed <= day; claimed++) week->data->check[claimed] = 1;
        DBHelper::AddNewItem(week);
        TaskCreator::AddUpdatePlayerDailyGift("week");
        const auto arena = DBHelper::GetPlayerArena(false);
        arena->token = tokens;
        DBHelper::AddNewItem(arena);
        TaskCreator::AddUpdatePlayerArena();
    }
};

TEST_F(TwoDevices, HeChoosesWhichGameGoesOnAndTheOtherIsKept) {
    for (const bool isTabletOffline : {false, true})
        for (const bool keepsPhone : {false, true}) {
            SCOPED_TRACE(isTabletOffline ? "the tablet plays offline" : "the tablet plays online");
            SCOPED_TRACE(answer = keepsPhone ? "KEEP IT" : "LOAD IT");
            asked = 0;
            Begin(); // the rest waits as he closes the phone
            LogInOnTablet();
            PlayOn(kTablet);
            EXPECT_EQ(OfDevice(), kBefore);
            if (isTabletOffline) backend->GoDown();
            Win(4);
            Earn(5000);
            if (isTabletOffline) {
                backend->ComeBack();
                PlayOn(kTablet);
            }
            EXPECT_TRUE(SendAll());
            const Holdings ofTablet = OfDevice();
            EXPECT_GT(ofTablet.gold, 5000);
            EXPECT_EQ(asked, 0);
            EXPECT_EQ(told, "");

            PlayOn(kPhone);
            EXPECT_EQ(asked, 1);
            EXPECT_EQ(OfDevice(), keepsPhone ? kAfter : ofTablet);
            EXPECT_EQ(OfCopy(), keepsPhone ? Holdings() : kAfter);
            EXPECT_TRUE(SendAll());
            PlayOn(kTablet);
            EXPECT_EQ(asked, 1);
            EXPECT_EQ(OfDevice().gold, keepsPhone ? kAfter.gold : ofTablet.gold);
            EXPECT_EQ(OfCopy(), keepsPhone ? ofTablet : Holdings());
            EXPECT_THAT(told, testing::HasSubstr(".player-7"));
        }
}

TEST_F(TwoDevices, ACopyThatIsPutBackAsksAgain) {
    Begin();
    backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = 9000; });
    ComeHome();
    Earn(5);
    EXPECT_TRUE(SendAll());
    const std::string database = Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME;
    End();
    fs::rename(database + ".player-7", database);
    answer = "KEEP IT";
    ComeHome();
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(OfDevice(), kAfter);
}

// All that he earned elsewhere is material. Here a new day brought tickets and jobs, and an update some shards.
TEST_F(TwoDevices, WhereNothingWaitsTheAccountsGameIsLoadedWithoutAWord) {
    Begin();
    for (int room = 1; room <= int(HomeRoom::Pvp); room++) {
        const auto row = DBHelper::GetPlayerRoom(room);
        row->level = 1;
        DBHelper::AddNewItem(row);
    }
    const auto last = DBHelper::GetDBPlayerMission(6, "normal");
    last->complete_mission1 = true;
    DBHelper::AddNewItem(last);
    DBHelper::GetGameData()->shop_time = Map<Text, ShopTime>::Empty();
    TaskCreator::AddTaskUpdateGameData();
    EXPECT_TRUE(SendAll());
    backend->GoDown();
    m_StartsAt = Time::UtcNow().AddHours(30);
    ComeHome();
    EXPECT_EQ(DBHelper::GetHeroShard(5)->count, 5);
    EXPECT_GE(DBService::GetPendingUpdateTask(0).size(), 4u);
    backend->ComeBack();
    backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.material = MaterialData{55}; });
    ComeHome();
    EXPECT_EQ(DBHelper::GetGameData()->material->m, 55);
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(told, "");
}

TEST_F(TwoDevices, AChangeOverAnotherDevicesGameLeadsBackToTheLogIn) {
    Begin();
    EXPECT_TRUE(SendAll());
    backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = 9000; });
    UpdateTaskMgr::getInstance()->pauseTask = false;
    Earn(5);
    ASSERT_TRUE(Until([] { return Finger::IsShown("OK"); }));
    SceneSplash::LeadTo("Home");
    PressOk();
    EXPECT_THAT(told, testing::HasSubstr("another device"));
    ASSERT_TRUE(Until([] { return World::Get().SceneName() != "Home"; }));
    AwaitHome();
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(OfDevice().gold, 9000);
    EXPECT_EQ(OfBackend(kOwn).gold, 9000);
    EXPECT_EQ(OfCopy().gold, kAfter.gold + 5);
}

TEST_F(TwoDevices, DontMeetBetweenAVictoryAndItsResult) {
    for (const char* mode : {"StoryMode", "StrikeMode"}) {
        SCOPED_TRACE(mode);
        Begin();
        const auto room = DBHelper::GetPlayerRoom(int(HomeRoom::DailyMission)); // it counts the victory
        room->level = 1;
        DBHelper::AddNewItem(room);
        Resources::LoadScene(mode);
        World::Get().Run(6);
        EXPECT_TRUE(SendAll());
        backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = 9000; });
        Object::FindOfType<InGameBase>()->DoMissionComplete();
        EXPECT_TRUE(SendAll()) << "the notice would lead away from a victory that isn't saved";
        World::Get().Run(3);
        EXPECT_FALSE(SendAll());
    }
}

// Another device has told its rows, but not the save row, which goes last.
TEST_F(TwoDevices, AnAccountWithoutASaveRowLeavesNothingToChoose) {
    Begin();
    const std::string player = R"("player":{"id":7,"username":"Player 7"})";
    backend->On("/api/login_device", {.body = R"({"success":1,"data":{"need_reload":true,)" + player + "}}"});
    backend->On("/v2/player/load_player_data", {.body = R"({"success":1,"data":{)" + player + "}}"});
    ComeHome();
    EXPECT_EQ(asked, 0);
    EXPECT_TRUE(SendAll());
    EXPECT_EQ(OfDevice(), kAfter);
    EXPECT_EQ(OfBackend(kOwn), kAfter);
}

// A minute on the tablet makes the phone load what is left.
TEST_F(TwoDevices, WhatABackendLostWithItsBackupIsKeptInACopy) {
    Begin();
    EXPECT_TRUE(SendAll());
    backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = kBefore.gold + 5; });
    ComeHome();
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(OfDevice().gold, kBefore.gold + 5);
    EXPECT_EQ(OfCopy(), kAfter);
    EXPECT_THAT(told, testing::HasSubstr(".player-7"));
}

// The backend takes the phone for up to date as soon as it was asked for the other game.
TEST_F(TwoDevices, NothingIsSentBeforeHeHasChosen) {
    for (const bool isClosed : {true, false}) {
        SCOPED_TRACE(isClosed ? "he closes the question" : "the program ends under it");
        Begin();
        backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = 9000; });
        answer = isClosed ? "Close" : nullptr;
        Start();
        SceneSplash::LeadTo("Home");
        if (isClosed) {
            AwaitHome();
            Earn(5);
            World::Get().Run(20);
            EXPECT_FALSE(SendAll());
        } else {
            ASSERT_TRUE(Until([] { return Finger::IsShown("LOAD IT"); }));
        }
        EXPECT_EQ(OfBackend(kOwn).gold, 9000);
        answer = "LOAD IT";
        asked = 0;
        ComeHome();
        EXPECT_EQ(asked, 1);
        EXPECT_EQ(OfDevice().gold, 9000);
    }
}

TEST_F(TwoDevices, NothingIsSentWhileTheOtherGameCantBeLookedAt) {
    Begin();
    backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = 9000; });
    backend->On("/v2/player/load_player_data", {.status = 500, .body = "{}"});
    ComeHome();
    UpdateTaskMgr::getInstance()->pauseTask = false;
    Earn(5);
    World::Get().Run(20);
    EXPECT_FALSE(SendAll());
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(OfBackend(kOwn).gold, 9000);
    EXPECT_EQ(OfDevice().gold, kAfter.gold + 5);
}

TEST_F(TwoDevices, WithoutRoomForTheCopyHePlaysOnAndNothingIsSent) {
    ExpectError("player-7.new");
    Begin();
    backend->PlayElsewhere(kOwn, [](DBGameData& save) { save.gold = 9000; });
    const fs::path obstacle = Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME + ".player-7.new";
    fs::create_directory(obstacle);
    ComeHome();
    ASSERT_TRUE(Until([] { return Finger::IsShown("OK"); }));
    PressOk();
    EXPECT_THAT(told, testing::HasSubstr("disk"));
    EXPECT_EQ(OfDevice(), kAfter);
    EXPECT_FALSE(SendAll());
    EXPECT_EQ(OfBackend(kOwn).gold, 9000);
    fs::remove(obstacle);
    ComeHome();
    EXPECT_EQ(OfDevice().gold, 9000);
    EXPECT_EQ(OfCopy(), kAfter);
}

// A backup, or a loss of power.
TEST_F(TwoDevices, AnOlderDatabaseIsLikeAnotherDevice) {
    for (const bool keepsBackup : {false, true}) {
        answer = keepsBackup ? "KEEP IT" : "LOAD IT";
        asked = 0;
        Begin();
        const std::string database = Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME;
        Salvage::CopyDatabase(database + ".backup");
        Earn(5000);
        EXPECT_TRUE(SendAll());
        const Holdings newest = OfDevice();
        End();
        fs::rename(database + ".backup", database);
        ComeHome();
        EXPECT_EQ(asked, 1);
        EXPECT_EQ(OfDevice(), keepsBackup ? kAfter : newest);
        EXPECT_TRUE(SendAll());
        EXPECT_EQ(OfBackend(kOwn).gold, OfDevice().gold);
    }
}

TEST_F(TwoDevices, HaveOnePurseInTheArena) {
    const auto setTokens = [](int tokens) {
        const auto arena = DBHelper::GetPlayerArena(false);
        arena->token = tokens;
        ArenaUtils::KeepArena(arena);
    };
    Begin();
    setTokens(252);
    EXPECT_TRUE(SendAll());
    setTokens(260); // waits as he closes the phone
    LogInOnTablet();
    PlayOn(kTablet);
    setTokens(12);
    Earn(1);
    EXPECT_TRUE(SendAll());
    PlayOn(kPhone);
    EXPECT_EQ(DBHelper::GetPlayerArena(false)->token, 12);
}

// A log-in on the same device is like one on another.
TEST_F(TwoDevices, WhatWasUsedUpTodayStaysSo) {
    const auto bag = [] { return DBHelper::GetShopItemById(12); };
    Begin();
    Configure(R"({"home_ads_ruby": 720})");
    APIHelper::WatchAdsRuby(60);
    APIHelper::RubyBuyItem(bag()->itemId);
    APIHelper::RentWeapon({.type = "gold", .price = 1}, kWeapon + 1);
    ArenaUtils::CheckTicketTime();
    const auto arena = DBHelper::GetPlayerArena(false);
    arena->ticket = 0;
    ArenaUtils::KeepArena(arena);
    DBHelper::GetGameData()->stamina->value = 10;
    OfflineLogic::KeepGameData(DBHelper::GetGameData());
    EXPECT_TRUE(SendAll());
    LogInOnTablet();
    PlayOn(kTablet);
    EXPECT_FALSE(ShopUtils::IsX2Shop(*bag()));
    EXPECT_TRUE(GamePlayerPrefs::GetDate(GamePlayerPrefs::PREF_LAST_SHOW_ADS_RUBY));
    EXPECT_EQ(OfDevice().weapons, kAfter.weapons) << "the rented one goes back";
    ArenaUtils::CheckTicketTime();
    EXPECT_EQ(DBHelper::GetPlayerArena(false)->ticket, 0);
    EXPECT_LT(DBHelper::GetGameData()->stamina->value, 20);
}

TEST_F(TwoDevices, HaveTheSameProgressThoughTheBackendNumbersItsRows) {
    Begin();
    EXPECT_TRUE(SendAll());
    LogInOnTablet();
    PlayOn(kTablet);
    GetOn(/*strikeLevel*/ 1, /*day*/ 1, /*tokens*/ 12);
    EXPECT_TRUE(SendAll());
    PlayOn(kPhone);
    GetOn(9, 5, 252);
    const std::string newest = Standing();
    EXPECT_TRUE(SendAll());
    PlayOn(kTablet);
    EXPECT_EQ(Standing(), newest);
    EXPECT_EQ(told, "");
}

}
