#include <gtest/gtest.h>

#include "backend/api/APIHelper.h"
#include "backend/api/APIService.h"
#include "backend/sync/TaskCreator.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/http/Network.h"
#include "engine/json/Json.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/PopupError.h"
#include "framework/tutorial/TutorialMgr.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/LoggedErrors.h"

namespace {

using namespace TaskConstant;
constexpr const char* kSaved = "/v2/game_data/update_game_data";

class SyncQueue : public testing::Test {
protected:
    SyncQueue() { MakePlayer(1); }
    ~SyncQueue() override { APIHelper::ClearPlayerToken(); }

    static void MakePlayer(int id) {
        DBHelper::ClearAllPlayerData();
        const auto player = std::make_shared<DBPlayer>();
        player->id = id;
        DBHelper::SavePlayer(player);
        const auto save = std::make_shared<DBGameData>();
        save->playerId = id;
        save->data.emplace();
        DBHelper::SaveGameData(save);
    }
    static void HaveAccount(const Text& token = Backend::TokenOf(Backend::kFirstId)) {
        MakePlayer(Backend::kFirstId);
        APIHelper::SetPlayerToken(token);
    }
    static void Restart() {
        DBHelper::ForgetEverything();
        APIHelper::PLAYER_TOKEN = "";
        UpdateTaskMgr::getInstance()->Init();
    }

    // Polls as fast as it can.
    template <class F>
    static bool Until(F&& condition) {
        return Await(World::Get(), [&] {
            UpdateTaskMgr::getInstance()->CheckTask();
            return condition();
        });
    }
    static Rows<DBUpdateTask> Pending() { return DBService::GetPendingUpdateTask(0); }
    static bool IsEmpty() { return Pending().empty(); }
    // Sends the next row; the manager says how it went.
    static bool SendNext() {
        std::optional<bool> result;
        UpdateTaskMgr::getInstance()->ImmediatelyRunTask([&](bool ok) { result = ok; });
        EXPECT_TRUE(Await(World::Get(), [&] { return result.has_value(); }));
        UpdateTaskMgr::getInstance()->ClearCallback();
        return result.value_or(false);
    }

    OpenDatabase m_Database;
    Backend m_Backend;
};

}

TEST_F(SyncQueue, SendsEveryChangeInOrderAlsoAfterAnOutage) {
    m_Backend.GoDown();
    const auto weapon = std::make_shared<DBPlayerWeapon>();
    weapon->uid = "wéapon";
    TaskCreator::AddTaskCreatePlayer();
    TaskCreator::AddTaskUpdateGameData();
    TaskCreator::AddTaskUpdateWeapon({weapon});
    TaskCreator::AddTaskUpdateHeroId("sold long ago");
    TaskCreator::AddTaskUpdateGameData(); // waits already
    TaskCreator::AddTaskUpdateWeapon({weapon});
    ASSERT_EQ(Pending().size(), 5u);
    for (int i = 0; i < 8; i++) EXPECT_FALSE(SendNext());
    EXPECT_EQ(Pending().size(), 5u);

    DBHelper::GetGameData()->gold = 500;
    m_Backend.ComeBack();
    EXPECT_TRUE(Until(&IsEmpty));
    const std::string weapons = json::ToText(Rows<DBPlayerWeapon>{weapon});
    const auto save = DBHelper::GetGameData();
    ASSERT_TRUE(save);
    EXPECT_EQ(save->gold, 500);
    EXPECT_THAT(m_Backend.Changes(), testing::ElementsAre(Backend::Change{"/v2/weapon/add_new_weapon", weapons},
                                                          Backend::Change{"/v2/weapon/add_new_weapon", weapons},
                                                          Backend::Change{kSaved, json::ToText(save)}))
        << "the gold is gone only once the weapon has arrived";
    const auto request = m_Backend.Requests().back();
    EXPECT_EQ(request.Header("_hm_platform"), "android");
    EXPECT_EQ(request.Header("_hm_version"), "64");
    EXPECT_EQ(request.Header("Content-Type"), "application/json; charset=utf-8");
}

// As for a log-in right after an outage.
TEST_F(SyncQueue, AllIsSentThoughARowFromBeforeWasLost) {
    HaveAccount();
    m_Backend.SetOutage(HttpServer::Answer{.delay = HttpServer::kUntilReleased, .hangsUp = true});
    TaskCreator::AddTaskUpdateGameData();
    ASSERT_TRUE(Until([&] { return !m_Backend.Requests().empty(); }));
    m_Backend.SetOutage(std::nullopt);
    std::optional<bool> areSent;
    UpdateTaskMgr::getInstance()->SendAll([&](bool ok) { areSent = ok; });
    m_Backend.Release();
    EXPECT_TRUE(Await(World::Get(), [&] { return areSent.has_value(); }));
    EXPECT_EQ(areSent, true);
    EXPECT_TRUE(IsEmpty());
}

TEST_F(SyncQueue, AThingIsSentAsItIsByThen) {
    HaveAccount();
    const auto hero = std::make_shared<DBPlayerHero>();
    hero->uid = "h";
    DBHelper::SavePlayerHero(hero);
    const auto shard = std::make_shared<DBHeroShard>();
    shard->hero_ref_id = 4;
    DBHelper::SaveHeroShard(shard);
    const auto gift = std::make_shared<DBPlayerDailyGift>();
    gift->playerId = Backend::kFirstId;
    gift->type = "week";
    gift->data = DailyGiftData{.first_day = DateTime::Of({.year = 2026, .month = 3}, DateTime::Kind::Utc)};
    DBHelper::AddNewItem(gift);

    TaskCreator::AddTaskUpdateHeroId("h");
    TaskCreator::AddTaskUpdateHeroShardID("4");
    TaskCreator::AddTaskUpdateHeroShardID("none");
    TaskCreator::AddTaskUpdateHeroEquipmentID("h"); // wears nothing
    TaskCreator::AddUpdatePlayerDailyGift("week");
    hero->level = 9;
    shard->count = 30;
    EXPECT_TRUE(Until(&IsEmpty));

    const auto changes = m_Backend.Changes();
    ASSERT_EQ(changes.size(), 3u);
    const auto body = [&](std::size_t i) { return json::Node::Parse(changes[i].body); };
    EXPECT_EQ(body(0)[0]["level"].AsInt(), 9);
    EXPECT_EQ(body(1)[0]["count"].AsInt(), 30);
    EXPECT_EQ(body(2)["data"]["first_day"].AsText(), "2026-03-01T00:00:00");
}

// The backend takes some changes in lists and others alone.
TEST_F(SyncQueue, ChangesOfFeaturesArriveInTheirForm) {
    using namespace TaskCreator;
    HaveAccount();
    std::vector<std::string> expected;
    const auto alone = [&]<class T>(const Change<Row<T>>& task, const char* path) {
        task(std::make_shared<T>());
        expected.push_back("/v2/" + std::string(path) + " {");
    };
    const auto listed = [&]<class T>(const Change<Rows<T>>& task, const char* path) {
        task({std::make_shared<T>()});
        expected.push_back("/v2/" + std::string(path) + " [");
    };
    alone(AddTaskAddOfferItem, "offer/add_offer_item");
    alone(AddUpdateCraftMaterial, "craft/update_craft_material");
    alone(AddUpdateCraftGear, "craft/update_craft_gear");
    alone(AddUpdateSurvivalMission, "survival/update_survival_mission");
    alone(AddUpdateSurvivalData, "survival/update_survival_data");
    alone(AddUpdateStrikeMission, "strike/update_strike_mission");
    alone(AddUpdateStrikeData, "strike/update_strike_data");
    alone(AddUpdatePlayerAssignment, "assignment/update_assignment");
    alone(AddUpdatePlayerAssignmentData, "assignment/update_assignment_data");
    alone(AddUpdatePlayerGiftCode, "giftcode/update_player_giftcode");
    alone(AddBPUpdateReward, "battlepass/add_bp_reward");
    listed(AddBPUpdateTask, "battlepass/add_bp_task");
    listed(AddRecordDailyMisisonTask, "daily_mission/record_task");
    listed(AddUpdateDailyMission, "daily_mission/update_mission");
    listed(AddEventUpdateTask, "event/update_player_task");
    EXPECT_TRUE(Until(&IsEmpty));
    std::vector<std::string> arrived;
    for (const auto& change : m_Backend.Changes()) arrived.push_back(change.path + " " + change.body[0]);
    EXPECT_EQ(arrived, expected);
}

TEST_F(SyncQueue, SmallChangesAreSentAsTheyWereTold) {
    HaveAccount();
    TaskCreator::AddTaskUpdatePlayerData({{"hack", "1"}});
    TaskCreator::AddDecomposeItems({"hat"}, List<Text>::Empty());
    TaskCreator::AddUpdateEnemyTrophy({.player_id = 9, .trophy_change = -3});
    EXPECT_TRUE(Until(&IsEmpty));
    EXPECT_EQ(m_Backend.Changes(), (std::vector<Backend::Change>{
                                       {"/v2/player/update_player_data", R"({"hack":"1"})"},
                                       {"/v2/inventory/decompose_item", R"({"weapon_list":[],"gear_list":["hat"]})"},
                                       {"/v2/arena/update_enemy_trophy", R"({"player_id":9,"trophy_change":-3})"}}));
}

TEST_F(SyncQueue, OnlyARefusalUsesUpATry) {
    ExpectError("answer of the backend: JSON");
    HaveAccount();
    constexpr char kHero[] = "/v2/hero/add_new_hero";
    const auto hero = std::make_shared<DBPlayerHero>();
    hero->uid = "h";
    DBHelper::SavePlayerHero(hero);
    const HttpServer::Answer refusal{.body = R"({"success":0,"error_code":24})"};
    const struct {
        HttpServer::Answer answer;
        int tries;
    } cases[] = {
        {{.status = 500}, 0},   {{.body = "nonsense"}, 0}, {{.body = R"({"success":0,"error_code":2})"}, 0},
        {{.status = 502}, 0},   {{.status = 404}, 0},      {refusal, 1},
        {{.hangsUp = true}, 0},
    };
    TaskCreator::AddTaskUpdateHeroId("h");
    APIHelper::ClearPlayerToken();
    EXPECT_FALSE(SendNext());
    EXPECT_EQ(Pending()[0]->retry_count, 0) << "without a token nobody was asked";
    APIHelper::SetPlayerToken(Backend::TokenOf(Backend::kFirstId));
    int tries = 0;
    for (const auto& c : cases) {
        m_Backend.On(kHero, c.answer);
        EXPECT_FALSE(SendNext());
        tries += c.tries;
        ASSERT_EQ(Pending().size(), 1u);
        EXPECT_EQ(Pending()[0]->retry_count, tries) << c.answer.status << c.answer.body;
    }

    // One that is refused too often lets the others pass.
    m_Backend.On(kHero, refusal);
    TaskCreator::AddUpdateAct(std::make_shared<DBPlayerAct>());
    EXPECT_TRUE(Until([&] { return !m_Backend.Changes().empty(); }));
    EXPECT_EQ(Pending()[0]->retry_count, 6);
    TaskCreator::AddTaskUpdateHeroId("h");
    EXPECT_EQ(Pending().back()->retry_count, 0) << "the next change doesn't count on the one that was left behind";

    m_Backend.On(kHero, {.body = R"({"success":1})"});
    Restart();
    EXPECT_TRUE(Until(&IsEmpty)) << "the next start tries again";
}

TEST_F(SyncQueue, ARowThatTheBackendStumblesOverLetsTheOthersPass) {
    HaveAccount();
    m_Backend.On("/v2/mission/update_mission", {.status = 500});
    TaskCreator::AddTaskUpdateMission(std::make_shared<DBPlayerMission>());
    constexpr int kOthers = 8;
    for (int i = 0; i < kOthers; i++) TaskCreator::AddUpdateAct(std::make_shared<DBPlayerAct>());
    EXPECT_TRUE(Until([&] { return Pending().size() == 1; }));
    EXPECT_EQ(m_Backend.Changes().size(), std::size_t(kOthers));
    EXPECT_EQ(Pending()[0]->retry_count, 6);
}

// It may end just when the queue tries whether another row gets through.
TEST_F(SyncQueue, AfterAnOutageOfAnyLengthTheLatestStateArrivesLast) {
    HaveAccount();
    for (int failures = 0; failures < 9; failures++) {
        m_Backend.SetOutage(HttpServer::Answer{.status = 500});
        const auto weapon = std::make_shared<DBPlayerWeapon>();
        weapon->uid = "w";
        for (weapon->level = 1; weapon->level < 3; weapon->level++) TaskCreator::AddTaskUpdateWeapon({weapon});
        for (int i = 0; i < failures; i++) EXPECT_FALSE(SendNext());
        m_Backend.SetOutage(std::nullopt);
        EXPECT_TRUE(Until(&IsEmpty));
        EXPECT_EQ(m_Backend.ProgressOf(Backend::kFirstId).weapons[0]->level, 2) << failures;
    }
}

// What was refused is tried again at the next start. By then its things may have changed, or be gone.
TEST_F(SyncQueue, AnOldStateNeverFollowsANewOne) {
    HaveAccount();
    const auto player = DBHelper::GetPlayer();
    const auto weapon = std::make_shared<DBPlayerWeapon>(), sold = std::make_shared<DBPlayerWeapon>();
    weapon->uid = "w";
    sold->uid = "sold";
    const auto mission = std::make_shared<DBPlayerMission>();
    mission->playerId = player->id;
    mission->mission_ref_id = 1;
    const auto tellAll = [&](const Text& name, int number) {
        player->username = name;
        weapon->level = mission->play_count = number;
        DBHelper::SavePlayer(player);
        DBHelper::AddNewItem(weapon);
        DBHelper::AddNewItem(mission);
        TaskCreator::AddTaskUpdatePlayerData({{"username", name}});
        TaskCreator::AddTaskUpdateWeapon({weapon});
        TaskCreator::AddTaskUpdateMission(mission);
    };
    DBHelper::AddNewItem(sold);
    TaskCreator::AddTaskUpdateWeapon({sold});
    tellAll("Ann", 1);
    m_Backend.SetOutage(HttpServer::Answer{.body = R"({"success":0,"error_code":24})"});
    EXPECT_TRUE(Until([] { return std::ranges::all_of(Pending(), [](auto& row) { return row->retry_count == 6; }); }));
    m_Backend.SetOutage(std::nullopt);
    DBHelper::DeleteWeaponIds({"sold"});
    TaskCreator::AddDecomposeItems(List<Text>::Empty(), {"sold"});
    tellAll("Zoé", 2);
    EXPECT_TRUE(Until([] { return Pending().size() == 4; }));
    const std::size_t heard = m_Backend.Changes().size();
    Restart();
    EXPECT_TRUE(Until(&IsEmpty)) << "the next start tries again";

    auto changes = m_Backend.Changes();
    changes.erase(changes.begin(), changes.begin() + heard);
    EXPECT_THAT(changes, testing::ElementsAre(
                             Backend::Change{"/v2/player/update_player_data", R"({"username":"Zoé"})"},
                             Backend::Change{"/v2/weapon/add_new_weapon", json::ToText(Rows<DBPlayerWeapon>{weapon})},
                             Backend::Change{"/v2/mission/update_mission", json::ToText(mission)}));
}

TEST_F(SyncQueue, AChangeDuringItsOwnSendingIsSentToo) {
    HaveAccount();
    m_Backend.On(kSaved, {.body = R"({"success":1})", .delay = HttpServer::kUntilReleased});
    TaskCreator::AddTaskUpdateGameData();
    UpdateTaskMgr::getInstance()->CheckTask();
    EXPECT_TRUE(Await(World::Get(), [&] { return m_Backend.Count(kSaved) == 1; }));
    TaskCreator::AddTaskUpdateGameData();
    TaskCreator::AddTaskUpdateGameData();
    m_Backend.On(kSaved, {.body = R"({"success":1})"});
    m_Backend.Release();
    EXPECT_TRUE(Until(&IsEmpty));
    EXPECT_EQ(m_Backend.Count(kSaved), 2);
}

TEST_F(SyncQueue, RowsOfAnUnknownKindDoNotHoldTheOthersBack) {
    ExpectError("No task runner for task_of_tomorrow");
    HaveAccount();
    UpdateTaskMgr::CreateTask("task_of_tomorrow", TYPE_INCREMENT, "{}");
    UpdateTaskMgr::CreateTask("task_update_hero_shard", TYPE_INCREMENT, "[5]"); // nothing queues it any more
    EXPECT_TRUE(Until(&IsEmpty));
    EXPECT_THAT(m_Backend.Changes(), testing::ElementsAre(Backend::Change{"/v2/hero/update_shard", "[5]"}));
    EXPECT_EQ(DBService::GetList<DBUpdateTask>()[0]->status, TASK_STATUS_FAILED);
}

TEST_F(SyncQueue, EverythingMovesToANewAccount) {
    std::vector<const Table*> owned;
    for (const Table* table : Table::All()) {
        const bool hasOwner =
            std::ranges::any_of(table->Columns(), [](const Column& column) { return column.name == "playerId"; });
        if (DBService::IsPlayerData(*table) && hasOwner) owned.push_back(table);
    }
    EXPECT_GT(owned.size(), 25u);
    for (const Table* table : owned)
        Database::Get().Run("insert into " + std::string(table->Name()) + "(playerId) values(1)");
    const auto save = DBHelper::GetGameData();
    TaskCreator::AddTaskCreatePlayer();
    EXPECT_TRUE(SendNext());
    EXPECT_EQ(APIHelper::GetPlayerToken(), Backend::TokenOf(Backend::kFirstId));
    EXPECT_EQ(DBHelper::GetPlayer()->username, "Player 7");
    EXPECT_EQ(DBHelper::GetGameData(), save);
    for (const Table* table : owned) {
        auto others =
            Database::Get().Prepare("select count(*) from " + std::string(table->Name()) + " where playerId <> 7");
        others.Next();
        EXPECT_EQ(others.Whole(0), 0) << table->Name();
    }
}

TEST_F(SyncQueue, AStopAfterTheTokenWasStoredMakesNoSecondAccount) {
    TaskCreator::AddTaskCreatePlayer();
    TaskCreator::AddTaskUpdateGameData();
    APIHelper::SetPlayerToken(Backend::TokenOf(Backend::kFirstId));
    Restart();
    ASSERT_TRUE(DBHelper::GetGameData());
    EXPECT_EQ(DBHelper::GetGameData()->playerId, Backend::kFirstId);
    EXPECT_EQ(DBHelper::GetPlayer()->id, Backend::kFirstId);
    EXPECT_TRUE(Until(&IsEmpty));
    EXPECT_EQ(m_Backend.Count("/v2/player/create_player"), 0);
    EXPECT_EQ(m_Backend.Changes().size(), 1u);
    Restart();
    EXPECT_TRUE(DBService::GetList<DBUpdateTask>().empty()); // what was sent isn't kept for ever
}

TEST_F(SyncQueue, AnAccountForAPlayerWhoIsGoneIsDropped) {
    constexpr char kCreate[] = "/v2/player/create_player";
    m_Backend.On(kCreate, {.body = R"({"success":1,"data":{"token":"8|old","player":{"id":8}}})",
                           .delay = HttpServer::kUntilReleased});
    TaskCreator::AddTaskCreatePlayer();
    EXPECT_TRUE(Until([&] { return m_Backend.Count(kCreate) == 1; }));
    MakePlayer(1);
    TaskCreator::AddTaskCreatePlayer();
    m_Backend.On(kCreate, {.body = R"({"success":1,"data":{"token":"9|new","player":{"id":9}}})"});
    m_Backend.Release();
    EXPECT_TRUE(Until(&IsEmpty));
    EXPECT_EQ(APIHelper::GetPlayerToken(), "9|new");
    EXPECT_EQ(DBHelper::GetPlayer()->id, 9);
}

TEST_F(SyncQueue, AGuestWhoseAccountCantBeUsedStaysOneAndAsksAgainAtTheNextStart) {
    ExpectError("The new account's token");
    constexpr char kCreate[] = "/v2/player/create_player";
    TaskCreator::AddTaskCreatePlayer();
    const Text backend = APIService::API_ENDPOINT;
    int asked = 0;
    for (const char* data :
         {R"({"token":"","player":{"id":8}})", R"({"token":"8|x"})", R"({"token":"8|x","player":{}})",
          R"({"token":"secret","player":{"id":8}})", R"({"token":"1|x","player":{"id":1}})"}) {
        SCOPED_TRACE(data);
        APIService::API_ENDPOINT = backend; // as the settings have it at each start
        m_Backend.On(kCreate, {.body = R"({"success":1,"data":)" + std::string(data) + "}"});
        for (int poll = 0; poll < 3; poll++) EXPECT_FALSE(SendNext());
        EXPECT_EQ(m_Backend.Count(kCreate), ++asked);
        EXPECT_EQ(APIHelper::GetPlayerToken(), "");
        ASSERT_EQ(Pending().size(), 1u);
        EXPECT_EQ(Pending()[0]->retry_count, 0) << "everything else needs it, so it is never left behind";
    }
    const auto request = m_Backend.Requests().back();
    EXPECT_EQ(request.Header("hash"), "");
    EXPECT_EQ(request.body, R"({"name":"","email":"","fbid":"","avatar":"","country_code":"","config_set_name":")" +
                                APIHelper::CONFIG_SET_NAME +
                                R"(","os_type":"android","last_config":0,"first_config":0,"client_version":64})");
}

TEST_F(SyncQueue, NothingLeavesWithoutANetworkOrWhileItIsHeld) {
    HaveAccount();
    TaskCreator::AddTaskUpdateGameData();
    UpdateTaskMgr* queue = UpdateTaskMgr::getInstance();
    const auto isSentSoon = [&] {
        return Await(
            World::Get(), [&] { return m_Backend.Count(kSaved) > 0; }, 0.2);
    };

    Network::Pretend(false);
    EXPECT_FALSE(SendNext());
    Network::Pretend(true);
    queue->CheckTask();
    queue->pauseTask = true; // while the row is being read
    EXPECT_FALSE(isSentSoon());
    queue->CheckTask();
    EXPECT_FALSE(isSentSoon());

    queue->pauseTask = false;
    EXPECT_TRUE(SendNext());
    EXPECT_EQ(m_Backend.Count(kSaved), 1);
}

TEST_F(SyncQueue, PollsByItselfAfterFiveSecondsThenEveryTwo) {
    Network::Pretend(false); // then each poll is told at once
    int polls = -1;
    UpdateTaskMgr::getInstance()->ImmediatelyRunTask([&](bool) { polls++; });
    World::Get().Run(4.8);
    EXPECT_EQ(polls, 0);
    World::Get().Run(4.6);
    EXPECT_EQ(polls, 3);
    UpdateTaskMgr::getInstance()->ClearCallback();
}

TEST_F(SyncQueue, ARefusedTokenAsksToLogOutAndHoldsTheQueue) {
    HaveAccount("7|wrong");
    TaskCreator::AddTaskUpdateGameData();
    EXPECT_FALSE(SendNext());
    const auto isSentAgain = [&] {
        UpdateTaskMgr::getInstance()->CheckTask();
        return m_Backend.Requests().size() > 1;
    };
    EXPECT_FALSE(Await(World::Get(), isSentAgain, 0.5));
    ASSERT_TRUE(PopupError::Existing());
    PopupError::Existing()->RemovePopup();
    EXPECT_FALSE(SendNext());
    EXPECT_EQ(m_Backend.Requests().size(), 2u);

    World::Get().Run(0.5);
    Finger::Click("btnX");
    const auto comesBack = [] {
        UpdateTaskMgr::getInstance()->CheckTask();
        return PopupError::Existing() != nullptr;
    };
    EXPECT_FALSE(Await(World::Get(), comesBack, 0.5));
    Restart();
    EXPECT_FALSE(SendNext());

    World::Get().Run(0.5);
    Finger::Click("OK");
    EXPECT_FALSE(PopupError::Existing());
    EXPECT_EQ(APIHelper::GetPlayerToken(), "7|wrong");
}

TEST(SyncedGuest, WhatWasPlayedOfflineReachesTheBackend) {
    OpenDatabase database(Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    Backend backend;
    backend.GoDown();
    OfflineMgr::InitData();
    OfflineLogic::GiveReward(
        {.gold = 900, .shards = {{.id_shard = 1, .num_shard = 500}}, .weapons = {{.weapon_id = 11}}},
        DBHelper::GetGameData(), "test");
    const auto hero = DBHelper::GetListPlayerHeros()[0];
    APIHelper::LevelUpHero(hero->uid, 0);
    APIHelper::UsingRevive("test");
    TutorialMgr::SetTutorialOpened("tutorial_build");
    DBHelper::ForgetEverything(); // as after a restart

    backend.ComeBack();
    auto* queue = UpdateTaskMgr::getInstance();
    queue->Init();
    EXPECT_TRUE(Await(World::Get(), [&] {
        queue->CheckTask();
        return DBService::GetPendingUpdateTask(0).empty();
    }));
    std::map<std::string, std::string> known;
    for (const auto& change : backend.Changes()) known[change.path] = change.body;
    EXPECT_EQ(known["/v2/game_data/update_game_data"], json::ToText(DBHelper::GetGameData()));
    EXPECT_TRUE(known.contains("/v2/weapon/add_new_weapon"));
    for (const auto& row : DBService::GetList<DBUpdateTask>()) EXPECT_EQ(row->retry_count, 0) << row->name_code;
    EXPECT_TRUE(TutorialMgr::IsTutorialOpened("tutorial_build")) << "under the new number, too";
    APIHelper::ClearPlayerToken();
}
