#include <gtest/gtest.h>

#include "backend/account/AccountCalls.h"
#include "backend/account/ConfigSync.h"
#include "backend/account/Unheard.h"
#include "backend/api/APIHelper.h"
#include "backend/api/APIService.h"
#include "backend/sync/TaskCreator.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "engine/resources/Files.h"
#include "framework/settings/Constants.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/LoggedErrors.h"

namespace {

class Account : public testing::Test {
protected:
    Account() {
        APIHelper::SetPlayerToken(Backend::TokenOf(7));
        const auto player = Put<DBPlayer>([](auto& row) { row.id = 7; });
        DBHelper::SavePlayer(player);
        Put<DBGameData>([](auto& row) {
            row.playerId = 7;
            row.gold = 100;
        });
    }
    ~Account() override { APIHelper::ClearPlayerToken(); }

    template <class T, class Fill>
    static Row<T> Put(Fill&& fill) {
        const auto row = std::make_shared<T>();
        fill(*row);
        DBHelper::AddNewItem(row);
        return row;
    }

    struct Outcome {
        bool ok;
        int errorCode;
        bool hasResponse;
        bool operator==(const Outcome&) const = default;
    };
    template <class Response>
    using Call = std::function<void(const ResponseCallback<Response>&)>;
    template <class Response>
    static Outcome Ask(const Call<Response>& call) {
        std::optional<Outcome> outcome;
        call([&](bool ok, int errorCode, const Response* response) { outcome = {ok, errorCode, response != nullptr}; });
        EXPECT_FALSE(outcome) << "never inside the call";
        EXPECT_TRUE(Await(World::Get(), [&] { return outcome.has_value(); }));
        return outcome.value_or(Outcome{});
    }
    static Outcome LogIn() { return Ask<LoginResponse>(&APIHelper::LoginDevice); }
    static Outcome Load() {
        return Ask<LoadAllGearsResponse>([](const auto& f) { APIHelper::LoadPlayerData("day", "season", f); });
    }
    static Outcome UpdateProfile() {
        return Ask<UpdatePlayerDataResponse>([](const auto& f) { APIHelper::UpdatePlayerData({{"a", "b"}}, f); });
    }
    static Outcome Register() {
        return Ask<FBRegisterResponse>([](const auto& f) { APIHelper::RegisterWithFB({.name = "Ann"}, f); });
    }
    static bool UpdateConfiguration() {
        std::optional<bool> result;
        APIHelper::UpdateGameVersion([&](bool ok) { result = ok; });
        EXPECT_TRUE(Await(World::Get(), [&] { return result.has_value(); }));
        return result.value_or(false);
    }

    OpenDatabase m_Database;
    Backend m_Backend;
};

}

TEST_F(Account, ALogInKeepsWhatOnlyThisDeviceKnowsOfTheArena) {
    EXPECT_EQ(LogIn(), (Outcome{true, 0, true}));
    EXPECT_EQ(DBHelper::GetPlayer()->username, "Player 7");
    EXPECT_TRUE(DBHelper::IsEmptyArena());

    const char* answer =
        R"({"success":1,"data":{"player":{"id":7},"player_arena":{"playerId":7,"trophy":%d,"token":9}}})";
    const auto answerWith = [&](int trophies) {
        char body[200];
        std::snprintf(body, sizeof body, answer, trophies);
        m_Backend.On("/api/login_device", {.body = body});
    };
    answerWith(30);
    LogIn();
    EXPECT_EQ(DBHelper::GetPlayerArena(false)->trophy, 30);
    DBHelper::GetPlayerArena(false)->token = 5;
    answerWith(40);
    LogIn();
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetPlayerArena(false)->trophy, 40);
    EXPECT_EQ(DBHelper::GetPlayerArena(false)->token, 5);
}

TEST_F(Account, ALogInKeepsANameThatTheBackendHasntHeardOf) {
    DBHelper::GetPlayer()->username = "Ann";
    TaskCreator::AddTaskUpdatePlayerData({{"username", "Ann"}});
    LogIn();
    EXPECT_EQ(DBHelper::GetPlayer()->username, "Ann");
}

TEST_F(Account, AnAnswerThatLacksItsPromiseChangesNothing) {
    ExpectError("answer of the backend: JSON");
    const char* kEmpty = R"({"success":1,"data":{}})";
    const struct {
        const char* path;
        Outcome (*ask)();
        const char* body;
        Outcome outcome;
    } cases[] = {
        {"/api/login_device", &LogIn, kEmpty, {false, -1, false}},
        {"/api/login_device", &LogIn, "{}", {false, 0, true}},
        {"/api/login_device", &LogIn, R"({"success":2,"error_code":3})", {false, 3, true}},
        {"/api/login_device", &LogIn, "", {false, -1, false}},
        {"/api/login_device", &LogIn, "null", {false, -1, false}},
        {"/api/login_device", &LogIn, R"({"success":1,"data":{"player":{}}})", {false, -1, false}},
        {"/api/login_device", &LogIn, R"({"success":1,"data":{"player":{"id":8}}})", {false, -1, false}},
        {"/v2/player/load_player_data", &Load, kEmpty, {false, -1, false}},
        {"/v2/player/load_player_data",
         &Load,
         R"({"success":1,"data":{"player":{"id":8},"game_data":{"playerId":8}}})",
         {false, -1, false}},
        {"/player/update_player_data",
         &UpdateProfile,
         R"({"success":1,"data":{"player":{"id":8}}})",
         {false, -1, false}},
        {"/v2/player/load_player_data", &Load, R"({"success":1,"data":{"game_data":{}}})", {false, -1, false}},
        {"/v2/player/load_player_data",
         &Load,
         R"({"success":1,"data":{"game_data":{"playerId":7},"player_heros":[null]}})",
         {false, -1, false}},
        {"/api/register_with_fb",
         &Register,
         R"({"success":1,"data":{"token":"","player":{"id":8}}})",
         {false, -1, false}},
        {"/api/register_with_fb", &Register, R"({"success":1,"data":{"token":"8|x"}})", {false, -1, false}},
        {"/api/register_with_fb",
         &Register,
         R"({"success":1,"data":{"token":"8|x","player":{"id":9}}})",
         {false, -1, false}},
    };
    for (const auto& c : cases) {
        m_Backend.On(c.path, {.body = c.body});
        EXPECT_EQ(c.ask(), c.outcome) << c.path << c.body;
        DBHelper::ForgetEverything();
        EXPECT_EQ(APIHelper::GetPlayerToken(), Backend::TokenOf(7));
        EXPECT_EQ(DBHelper::GetPlayerId(), 7);
        EXPECT_TRUE(DBHelper::GetPlayer());
        EXPECT_TRUE(DBHelper::GetGameData());
    }
}

TEST_F(Account, LoadingReplacesThePlayer) {
    Put<DBPlayerChest>([](auto& row) { row.uid = "old chest"; });
    Put<DBHeroShard>([](auto& row) { row.hero_ref_id = 4; });
    Put<DBPlayerHero>([](auto& row) { row.uid = "old hero"; });
    Put<DBPlayerDailyGift>([](auto& row) { row.type = "old gift"; });
    TaskCreator::AddTaskUpdateGameData();
    m_Backend.On("/v2/player/load_player_data", {.body = R"({"success":1,"data":{
        "player":{"id":7,"username":"Loaded"}, "game_data":{"playerId":7,"gold":5}, "player_heros":[],
        "weapons":[{"uid":"new weapon","weapon_ref_id":3}], "player_daily_gift":[{"playerId":7,"type":"new gift"}]}})"});
    EXPECT_EQ(Load(), (Outcome{true, 0, true}));
    const auto request = m_Backend.Requests().back();
    EXPECT_EQ(request.Query("bp_daily_frame") + request.Query("bp_season_frame"), "dayseason");

    EXPECT_EQ(DBHelper::GetPlayer()->username, "Loaded");
    EXPECT_EQ(DBHelper::GetGameData()->gold, 5);
    EXPECT_EQ(DBHelper::GetList<DBGameData>().size(), 1u);
    EXPECT_EQ(DBHelper::GetList<DBPlayerWeapon>().size(), 1u);
    EXPECT_TRUE(DBHelper::GetList<DBPlayerChest>().empty());
    EXPECT_EQ(DBHelper::GetList<DBHeroShard>().size(), 1u);
    EXPECT_EQ(DBHelper::GetList<DBPlayerHero>().size(), 1u);
    EXPECT_EQ(DBHelper::GetList<DBPlayerDailyGift>().size(), 2u);
    EXPECT_EQ(m_Backend.Changes().size(), 1u) << "it heard first of what waited";
}

// The backend may know a row by its number, and may have got one from two devices.
TEST_F(Account, LoadedRowsKeepTheirNumbersAndNoneReplacesAnother) {
    Put<DBPlayerDailyGift>([](auto& row) { row.type = "own"; });
    m_Backend.On("/v2/player/load_player_data", {.body = R"({"success":1,"data":{"game_data":{"id":9,"playerId":7},
        "rooms":[{"id":3,"room_ref_id":3},{"id":3,"room_ref_id":4},{"room_ref_id":1},{"id":5,"room_ref_id":2}],
        "player_missions":[{"id":2,"mission_ref_id":1,"difficulty":"normal"},
                           {"id":2,"mission_ref_id":1,"difficulty":"hard"}],
        "player_heros":[{"id":4,"uid":"a","HeroEquipment":{"id":6,"hero_uid":"a"}},
                        {"id":8,"uid":"b","HeroEquipment":{"id":6,"hero_uid":"b"}}],
        "player_daily_gift":[{"id":1,"type":"week"}]}})"});
    for (int load = 0; load < 2; load++) {
        EXPECT_EQ(Load(), (Outcome{true, 0, true}));
        EXPECT_EQ(DBHelper::GetGameData()->id, 9);
        EXPECT_EQ(DBService::GetPlayerRoom(2)->id, 5);
        EXPECT_EQ(DBService::GetPlayerRoom(3)->id, 3);
        EXPECT_EQ(DBHelper::GetDBPlayerHeroById("b")->id, 8);
        EXPECT_EQ(DBService::GetHeroEquipment("a")->id, 6);
        EXPECT_EQ(DBHelper::GetList<DBPlayerRoom>().size(), 4u);
        EXPECT_EQ(DBHelper::GetList<DBPlayerMission>().size(), 2u);
        EXPECT_EQ(DBHelper::GetListHeroEquipment().size(), 2u);
        EXPECT_EQ(DBHelper::GetList<DBPlayerDailyGift>().size(), 2u);
    }
}

TEST_F(Account, ARefusedChangeHoldsNoReloadUpAndIsKeptInACopy) {
    Put<DBPlayerMission>([](auto& row) { row.is_complete = true; });
    TaskCreator::AddTaskUpdateGameData();
    m_Backend.On("/v2/player/load_player_data",
                 {.body = R"({"success":1,"data":{"game_data":{"playerId":7,"gold":5}}})"});
    for (const auto& [refusal, gold] : {std::pair(2, 100), {24, 5}}) { // the first is an outage
        const std::string answer = R"({"success":0,"error_code":)" + std::to_string(refusal) + "}";
        m_Backend.On("/v2/game_data/update_game_data", {.body = answer});
        EXPECT_EQ(Load(), (gold == 5 ? Outcome{true, 0, true} : Outcome{false, -1, false}));
        EXPECT_EQ(DBHelper::GetGameData()->gold, gold);
    }
    EXPECT_TRUE(DBService::GetPendingUpdateTask(0).empty());
    EXPECT_THAT(Unheard::TakeNotice(), testing::HasSubstr(".player-"));
}

TEST_F(Account, APlayerWhoCantBeStoredWholeIsNotStoredAtAll) {
    ExpectError("DBPlayerChest");
    m_Backend.On("/v2/player/load_player_data",
                 {.body = R"({"success":1,"data":{"game_data":{"playerId":7,"gold":5},"chests":[{"uid":"new"}]}})"});
    Database::Get().Run("create trigger full before insert on DBPlayerChest begin select raise(abort, 'full'); end");
    EXPECT_EQ(Load(), (Outcome{false, -1, false}));
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetGameData()->gold, 100);
}

TEST_F(Account, LoadedSkillLevelsOutliveThoseOfThisDevice) {
    const auto skill = HeroSkill::NameCode{};
    const auto before = DBHelper::GetDBPlayerHeroSkillByNamecode(skill);
    m_Backend.On("/v2/player/load_player_data",
                 {.body = R"({"success":1,"data":{"game_data":{"playerId":7,"data":{"hero_skill":{")" +
                          before->name_code + R"(":6}}}}})"});
    EXPECT_EQ(Load(), (Outcome{true, 0, true}));
    DBHelper::SaveGameData(DBHelper::GetGameData());
    EXPECT_EQ(DBHelper::GetDBPlayerHeroSkillByNamecode(skill)->level, 6);
}

TEST_F(Account, ARegistrationBeginsWithWhatTheBackendHolds) {
    Put<DBPlayerChest>([](auto& row) { row.uid = "old chest"; });
    TaskCreator::AddTaskUpdateGameData();
    m_Backend.On("/api/register_with_fb", {.body = R"({"success":1,"data":{"token":"8|new",
        "player":{"id":8}, "game_data":{"playerId":8,"gold":5,"data":{}}}})"});
    EXPECT_EQ(Register(), (Outcome{true, 0, true}));
    EXPECT_EQ(APIHelper::GetPlayerToken(), "8|new");
    EXPECT_EQ(DBHelper::GetGameData()->gold, 5);
    EXPECT_TRUE(DBHelper::GetList<DBPlayerChest>().empty());
    EXPECT_TRUE(DBService::GetPendingUpdateTask(0).empty());
}

TEST_F(Account, ASocialLogInLeavesTheChoiceOfProgressToThePlayer) {
    m_Backend.On("/api/login_with_fb",
                 {.body = R"({"success":0,"error_code":3,"data":{"token":"8|other","player":{"id":8},"slevel":12}})"});
    int otherLevel = 0;
    const auto outcome = Ask<FBLoginResponse>([&](const auto& tell) {
        APIHelper::LoginWithFB({.facebook_user_id = "ann"}, 2, [&, tell](bool ok, int code, const auto* answer) {
            otherLevel = answer->data.slevel;
            tell(ok, code, answer);
        });
    });
    EXPECT_EQ(outcome, (Outcome{false, ErrorCode::ALREADY_LOGIN_ANOTHER_DEVICE, true}));
    EXPECT_EQ(otherLevel, 12);
    EXPECT_EQ(APIHelper::GetPlayerToken(), Backend::TokenOf(7));
    EXPECT_EQ(DBHelper::GetPlayer()->id, 7);

    const auto request = m_Backend.Requests().back();
    EXPECT_EQ(request.query, (HttpServer::Fields{{"token", Backend::TokenOf(7)},
                                                 {"update_type", "2"},
                                                 {"config_set_name", APIHelper::CONFIG_SET_NAME},
                                                 {"os_type", "android"}}));
    EXPECT_EQ(json::Node::Parse(request.body)["facebook_user_id"].AsText(), "ann");
}

TEST_F(Account, AGuestWhoAsksForAnotherNameHearsNothing) {
    APIHelper::ClearPlayerToken();
    APIHelper::ChangeName("Ann", [](bool, int, const auto*) { ADD_FAILURE(); });
    World::Get().Run(1);
}

struct Scribe : Component {
    Routine NoteLater(std::shared_ptr<std::string> notes) { // touches nothing of the component
        *notes += "begun";
        co_await Seconds(1);
        *notes += " and done";
    }
};

TEST_F(Account, ARoutineOfTheFacadeOutlivesTheScene) {
    const auto notes = std::make_shared<std::string>();
    APIHelper::StartCoroutine(Object::Create("Scribe")->AddComponent<Scribe>()->NoteLater(notes));
    EXPECT_EQ(*notes, "begun");
    World::Get().LoadScene("Elsewhere", [] {});
    World::Get().Run(1.1);
    EXPECT_EQ(*notes, "begun and done");
}

TEST_F(Account, TheQuestionForVersionsHasItsOwnShortPatience) {
    const int before = std::exchange(APIService::UPDATE_TIME_OUT, 1);
    m_Backend.On("/api/update_version", {.body = R"({"success":1,"data":{}})", .delay = 4});
    EXPECT_FALSE(UpdateConfiguration());
    APIService::UPDATE_TIME_OUT = before;
}

TEST_F(Account, TextsHaveTheirOwnUpdate) {
    m_Backend.On("/api/update_version", {.body = R"({"success":1,"data":{
        "versions":[{"name":"error_code","version":4},{"name":"game_config","version":2}],
        "error_codes":[{"id":1,"error_code":7}], "game_configs":[{"id":5,"name":"new","value":"2"}]}})"});
    APIHelper::UpdateLowPriorityConfig();
    ASSERT_TRUE(Await(World::Get(), [] { return !APIHelper::IsNeedUpdateVersion(); }));
    EXPECT_EQ(m_Backend.Requests().back().Query("language_version"), "0");
    EXPECT_TRUE(DBService::GetError(7));
    EXPECT_EQ(DBHelper::GetVersionInt("error_code", 0), 4);
    EXPECT_EQ(DBHelper::GetVersionInt("game_config", 0), 0);
    EXPECT_EQ(DBHelper::GetConfigInt("new", 0), 0);
}

TEST_F(Account, ConfigurationTablesChangeTogetherWithTheirVersions) {
    ExpectError("DBBattlePassTask");
    Put<DBConfigVersion>([](auto& row) {
        row.id = 1;
        row.name = "game_config";
        row.version = 3;
    });
    Put<DBGameConfig>([](auto& row) {
        row.id = 1;
        row.name = "kept";
        row.value = "1";
    });
    m_Backend.On("/api/update_version", {.body = R"({"success":1,"data":{
        "versions":[{"name":"game_config","version":2},{"name":"bp_task","version":9},
                    {"id":1,"name":"medal","version":5},{"name":"error_code","version":4}],
        "game_configs":[{"id":5,"name":"new","value":"2"}], "error_codes":[{"id":1,"error_code":7}],
        "bp_tasks":[{"id":1}], "heros":[]}})"});

    Database::Get().Run("create trigger full before insert on DBBattlePassTask begin select raise(abort, 'full'); end");
    EXPECT_FALSE(UpdateConfiguration());
    EXPECT_EQ(DBHelper::GetConfigInt("kept", 0), 1);
    EXPECT_EQ(DBHelper::GetVersionInt("game_config", 0), 3);

    Database::Get().Run("drop trigger full");
    EXPECT_TRUE(UpdateConfiguration());
    const auto request = m_Backend.Requests().back();
    EXPECT_EQ(request.Query("game_config_version"), "3");
    EXPECT_EQ(request.Query("hero_version"), "0");
    EXPECT_EQ(DBHelper::GetConfigInt("kept", 0), 0);
    EXPECT_EQ(DBHelper::GetConfigInt("new", 0), 2);
    EXPECT_EQ(DBHelper::GetVersionInt("game_config", 0), 2);
    EXPECT_EQ(DBHelper::GetVersionInt("bp_task", 0), 9);
    EXPECT_EQ(DBHelper::GetVersionInt("medal", 0), 5) << "although its id was taken";
    EXPECT_TRUE(DBService::GetError(7));
    EXPECT_EQ(DBHelper::GetVersionInt("error_code", 0), 0) << "its own update records it";

    m_Backend.GoDown();
    EXPECT_FALSE(UpdateConfiguration());
}

TEST_F(Account, TablesWithoutWhichNobodyCanPlayAreRefused) {
    ExpectError("They must come whole");
    for (const int number : {1, 2})
        Put<DBMissionConfig>([&](auto& row) {
            row.id = row.missionId = row.number = number;
            row.act_ref_id = 1;
        });
    Put<DBHeroConfig>([](auto& row) { row.id = row.heroId = 4; });
    Put<DBPlayerHero>([](auto& row) { row.hero_ref_id = 4; });
    for (const char* changed :
         {R"("missions":[{"id":1,"missionId":1,"act_ref_id":1,"number":1}])", R"("heros":[{"id":5,"heroId":5}])"}) {
        m_Backend.On("/api/update_version", {.body = R"({"success":1,"data":{)" + std::string(changed) + "}}"});
        EXPECT_FALSE(UpdateConfiguration());
        EXPECT_TRUE(DBService::GetMissionConfigByActAndNum(1, 2));
        EXPECT_TRUE(DBService::GetHeroById(4));
    }
}

TEST_F(Account, OfTablesThatNobodyCanDoWithoutTheChangedRowsAloneAreRefused) {
    ExpectError("must come whole");
    for (const int id : {1, 2, 3}) {
        Put<DBMissionConfig>([&](auto& row) { row.id = id; });
        Put<DBHeroConfig>([&](auto& row) { row.id = id; });
        Put<DBGameLanguage>([&](auto& row) { row.id = id; });
    }
    const auto answer = [&](const std::string& rows) {
        m_Backend.On("/api/update_version", {.body = R"({"success":1,"data":{)" + rows + "}}"});
    };
    for (const std::string table : {R"("missions":)", R"("heros":)", R"("languages":)"}) {
        answer(table + R"([{"id":1}])");
        EXPECT_FALSE(UpdateConfiguration()) << table;
        answer(table + R"([{"id":1},{"id":2}])");
        EXPECT_TRUE(UpdateConfiguration()) << table;
    }
}

TEST_F(Account, TheCountryIsEmptyWhenNobodyKnowsIt) {
    ExpectError("country: JSON");
    const struct {
        HttpServer::Answer answer;
        const char* country;
    } cases[] = {{{.body = R"({"countryCode":"VN"})"}, "VN"},
                 {{.body = "{}"}, ""},
                 {{.body = "nonsense"}, ""},
                 {{.status = 500, .body = R"({"countryCode":"VN"})"}, ""}};
    const Text before = std::exchange(APIHelper::API_GET_COUNTRY, APIService::API_ENDPOINT + "/where");
    for (const auto& c : cases) {
        m_Backend.On("/where", c.answer);
        std::optional<Text> country;
        APIHelper::RequestCountry([&](const Text& found) { country = found; });
        EXPECT_TRUE(Await(World::Get(), [&] { return country.has_value(); }));
        EXPECT_EQ(country, c.country) << c.answer.body;
    }
    APIHelper::API_GET_COUNTRY = before;
}

// ---- what the log may say

static std::string s_Log;

TEST_F(Account, SecretsStayOutOfTheLog) {
    Constants::SHOW_LOG = true;
    s_Log.clear();
    Log::SetSink([](Log::Level, std::string_view line) { s_Log.append(line) += '\n'; });
    m_Backend.On("/api/register_with_fb",
                 {.body = R"({"success":1,"data":{"token":"8|secret","player":{"id":8,"session_token":"secret"}}})"});
    APIService::getInstance()->logger = std::make_shared<HMAPILogger>();
    LogIn();
    Ask<FBRegisterResponse>([](const auto& f) { APIHelper::RegisterWithFB({.fb_token = "sec\"ret"}, f); });
    Log::SetSink(nullptr);
    Constants::SHOW_LOG = false;
    EXPECT_THAT(s_Log, testing::HasSubstr("/api/login_device?token=...&config_set_name="));
    EXPECT_THAT(s_Log, testing::HasSubstr("API Log /api/login_device "));
    EXPECT_THAT(s_Log, testing::Not(testing::HasSubstr("ret")));
}

TEST_F(Account, OnlyItsOwnerCanReadTheStoredToken) {
    using std::filesystem::perms;
    const std::string file = Resources::PersistentFolder() + "/preferences.txt";
    ASSERT_THAT(Files::Read(file).value_or(""), testing::HasSubstr(Backend::TokenOf(7)));
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write);
}
