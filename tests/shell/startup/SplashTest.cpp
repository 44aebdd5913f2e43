/*
 * Runs the program from its start through the splash screen and checks where a player ends up: in
 * the story, the missions, the home scene, or held by a notice. A test first prepares the stored
 * save, the preferences, the remote values or the answers of a backend. It then calls Start and
 * either asks Reach for the scene or waits for a caption and clicks a button. A second Start in
 * the same test works on what the first one stored, so the order of saving, setting a token and
 * starting matters.
 */
#include "backend/account/AccountCalls.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "data/store/DBQueries.h"
#include "data/store/NewSeed.h"
#include "data/store/Salvage.h"
#include "economy/arena/BotUtils.h"
#include "economy/missions/MissionUtils.h"
#include "engine/http/Network.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/assets/AssetServer.h"
#include "framework/dialogs/PopupError.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLogCode.h"
#include "shell/dialogs/PopupSettings.h"
#include "shell/startup/SceneSplash.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/Configure.h"
#include "support/LoggedErrors.h"
#include "support/Program.h"
#include "support/ToldEvents.h"
#include "support/WinMission.h"

namespace {

class Splash : public Program {
protected:
    // Sets the gold to this amount, it doesn't add to it, and saves the row so that the next Start
    // finds it. The tests use 77 as a mark: if it is still there after a start, the local save was
    // kept.
    static void Earn(int gold) {
        DBHelper::GetGameData()->gold = gold;
        DBHelper::SaveGameData(DBHelper::GetGameData());
    }
};

}

// Walks one guest through three starts. Without a won mission the start leads to the story, with
// mission 1 won to the mission scene, and with mission 2 won to the home scene. The gold must come
// through both restarts unchanged.
TEST_F(Splash, ProgressDecidesWhereAGuestGoesOn) {
    Start();
    EXPECT_EQ(Reach(), "StoryMode");
    EXPECT_EQ(DBHelper::GetPlayerId(), 1);
    EXPECT_EQ(DBHelper::GetListUnlockedHero().size(), 1u);
    // The program ends before anything but the won mission was noted.
    WinMission(1);
    Earn(77);
    Start();
    EXPECT_EQ(Reach(), "SceneMission");
    EXPECT_EQ(DBHelper::GetGameData()->gold, 77);
    WinMission(2);
    Start();
    EXPECT_EQ(Reach(), "Home");
    EXPECT_EQ(DBHelper::GetGameData()->gold, 77);
}

// Each row gives the remote values, the caption to wait for, the button to press and the scene in
// which the player then is. "SplashScreen" means held. An update that isn't forced still holds
// whoever presses Update; only Later lets that player go on.
TEST_F(Splash, NoticesHoldThePlayerOrLetGo) {
    const struct {
        const char *values, *shown, *pressed, *reached;
    } cases[] = {
        {R"({"server_maintain":1,"server_maintain_msg":"Back at noon","android_version":65})", "Back at noon", "OK",
         "SplashScreen"},
        {R"({"android_version":65,"app_update_message":"New!","force_update":1})", "New!", "Update", "SplashScreen"},
        {R"({"android_version":65,"app_update_message":"New!"})", "New!", "Update", "SplashScreen"},
        {R"({"android_version":65,"app_update_message":"New!"})", "New!", "Later", "StoryMode"},
        {R"({"require_online":"open1"})", "RETRY", "RETRY", "SplashScreen"},
        {R"({"require_online":"open0"})", "PLAY OFFLINE", "PLAY OFFLINE", "StoryMode"},
    };
    // With no network the last two rows have something to ask about. The maintenance and update
    // notices of the first four rows must appear under the same condition.
    Network::Pretend(false);
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.values) + c.pressed);
        // Every row gets its own installation, so that a story begun in one row can't decide the
        // scene of the next.
        Install();
        Configure(c.values);
        Start();
        ASSERT_TRUE(Await(*m_World, [&] { return Finger::IsShown(c.shown); }));
        m_World->Run(1);
        Finger::Click(c.pressed);
        // A fixed run instead of Reach, because four of the six rows are meant to stay at the
        // splash screen.
        m_World->Run(3);
        EXPECT_EQ(m_World->SceneName(), c.reached);
    }
}

TEST_F(Splash, OnlyTheFirstStartIsToldAndHasNoTip) {
    Configure(R"({"server_maintain":1,"server_maintain_msg":"Wait"})"); // which keeps the screen there
    std::set<int> segments;
    for (const bool isFirst : {true, false, false}) {
        Start();
        ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("Wait"); }));
        EXPECT_EQ(Finger::IsShown("txtTip"), !isFirst);
        // The count is compared with a bool: one event on the first start, none on the two after
        // it.
        EXPECT_EQ(ToldEvents().Count(HMGameLogCode::hm_first_open), isFirst);
        segments.insert(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT));
    }
    // The set gathers the segment of all three starts. A single element between 1 and 10 shows
    // that the number is chosen once and then kept; a new choice at each start could add a second
    // element.
    EXPECT_THAT(segments, testing::ElementsAre(testing::AllOf(testing::Ge(1), testing::Le(10))));
    EXPECT_NE(Finger::TextOf("txtTip"), "Loading...");
    m_World->Run(20);
    // After twenty more seconds behind the notice the bar must still stand short of full, since
    // the start hasn't got past this phase.
    EXPECT_FLOAT_EQ(Object::FindAllOfType<SceneSplash>()[0]->m_PrgBar->m_FillAmount, 0.675f)
        << "a phase never fills up";
}

// The local save holds 77 gold and its queue is empty when the log-in answer asks for a reload.
// The loaded save with 5 gold must then replace the local one, and the challenge missions that
// come with it must land in the preferences.
TEST_F(Splash, TheBackendMayAskForAReload) {
    Start();
    Reach();
    Earn(77);
    Database::Get().Run("delete from DBUpdateTask"); // all was told
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    Backend backend;
    backend.On("/api/login_device", {.body = R"({"success":1,"data":{"need_reload":true,"player":{"id":7}}})"});
    backend.On("/v2/player/load_player_data", {.body = R"({"success":1,"data":{"game_data":{"playerId":7,"gold":5},
        "player_challenge_reward":{"playerId":7,"missions":"1,2,3","time_frame":"then"}}})"});
    Start();
    EXPECT_EQ(Reach(), "StoryMode");
    EXPECT_EQ(DBHelper::GetGameData()->gold, 5);
    EXPECT_EQ(GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_PLAYER_CHALLENGE_LIST), "1,2,3");
    const auto isVersionTold = [&] {
        // Compares whole bodies, so the version has to travel in a request of its own, with no
        // other field beside it.
        return std::ranges::count(backend.Requests(), R"({"last_config":"64"})", &HttpServer::Request::body) == 1;
    };
    EXPECT_TRUE(Await(*m_World, isVersionTold));
}

// Values that aren't valid JSON must neither stop the start nor bring up a notice that holds the
// player. A guest without progress gets to the story as usual.
TEST_F(Splash, ValuesThatCantBeReadDontStopTheGame) {
    Configure("{ nonsense");
    Start();
    EXPECT_EQ(Reach(), "StoryMode");
}

TEST_F(Splash, ShowsThePictureThatTheConfigurationChose) {
    HttpServer server;
    // The endpoint is static and would outlive this test, so the old one is kept and put back in
    // the last line. The check between them is an EXPECT and not an ASSERT, because a failed
    // ASSERT would return before the endpoint is restored.
    const Text before = std::exchange(AssetServer::Endpoint, server.Url());
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_SPLASH_SCREEN_BG, "winter.png");
    Start();
    EXPECT_TRUE(Await(*m_World, [&] { return server.Count("/images/splash/winter.png") == 1; }));
    AssetServer::Endpoint = before;
}

// What the backend says decides whether this device's player stays.
TEST_F(Splash, OnlyALostAccountTakesTheLocalPlayer) {
    // The row that answers "nonsense" logs this error, so it is announced before the loop begins.
    ExpectError("answer of the backend: JSON");
    // The gold tells the outcome: 77 means that the local player stays, 0 that a new game takes
    // its place. Only the error codes 4 and 3 cost the player the save. An empty object,
    // unreadable text and the other codes must leave everything as it was.
    const struct {
        const char* answer;
        int gold;
    } cases[] = {
        {R"({"success":1,"data":{"player":{"id":7}}})", 77},
        {R"({"success":0,"error_code":2})", 77},
        {"{}", 77},
        {"nonsense", 77},
        {R"({"success":0,"error_code":30})", 77},
        {R"({"success":0,"error_code":4})", 0},
        {R"({"success":0,"error_code":3})", 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.answer);
        Backend backend;
        backend.On("/api/login_device", {.body = c.answer});
        Install();
        Start();
        Reach();
        // Two won missions make the outcomes differ in the scene, too: a player who stays gets to
        // the home scene, one who was replaced begins with the story.
        WinMission(1);
        WinMission(2);
        Earn(77);
        APIHelper::SetPlayerToken(Backend::TokenOf(7));
        Start();
        // Only the rows that lose the account show a dialog, and the start waits there until OK is
        // pressed. Its message has to name the copy of the old save, here by "player-7".
        if (!c.gold) {
            ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("OK"); }));
            EXPECT_THAT(PopupError::getInstance()->m_LbMsg->GetText(), testing::HasSubstr("player-7"))
                << "a copy is kept";
            m_World->Run(1);
            Finger::Click("OK");
        }
        EXPECT_EQ(Reach(), c.gold ? "Home" : "StoryMode");
        EXPECT_EQ(DBHelper::GetGameData()->gold, c.gold);
        // The token must go together with the save. If it stayed after the loss, the new local
        // game would still count as that of account 7.
        EXPECT_EQ(APIHelper::GetPlayerToken().empty(), c.gold == 0);
    }
}

TEST_F(Splash, OperatorsSayWhetherAnOutageStopsAnAccount) {
    Start();
    Reach();
    WinMission(1);
    WinMission(2);
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    Backend backend;
    backend.GoDown();
    // Starts with the given remote values and tells whether RETRY came up. The result is taken
    // before the extra second, which lets the dialog settle before the caller clicks.
    const auto isAsked = [&](const char* values) {
        Configure(values);
        Start();
        const bool isShown = Await(*m_World, [] { return Finger::IsShown("RETRY"); });
        m_World->Run(1);
        return isShown;
    };
    // With "open1 config0" an account that has a local save may still choose to play offline, and
    // goes on to the home scene with the backend down.
    ASSERT_TRUE(isAsked(R"({"require_online":"open1 config0"})"));
    Finger::Click("PLAY OFFLINE");
    EXPECT_EQ(Reach(), "Home");

    // With "config1" the offline button is missing, so the only way on is a RETRY after the
    // backend has come back. The start then notes the status as online.
    ASSERT_TRUE(isAsked(R"({"require_online":"config1"})"));
    EXPECT_FALSE(Finger::IsShown("PLAY OFFLINE"));
    backend.ComeBack();
    Finger::Click("RETRY");
    EXPECT_EQ(Reach(), "Home");
    EXPECT_EQ(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_ONLINE_STATUS), 1);
}

// The log-out leads back to the splash screen, where the maintenance notice now stands. Even a
// direct call of CheckTask must send nothing from there. The wait of 0.3 seconds has to run out,
// since it looks for a request that may not come.
TEST_F(Splash, AfterALogOutTheQueueWaitsBehindTheNotices) {
    Start();
    Reach();
    Configure(R"({"server_maintain":1,"server_maintain_msg":"Back at noon"})");
    UpdateTaskMgr::Logout();
    ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("Back at noon"); }));
    Backend backend;
    UpdateTaskMgr::getInstance()->CheckTask();
    EXPECT_FALSE(Await(
        *m_World, [&] { return !backend.Requests().empty(); }, 0.3));
}

TEST_F(Splash, APlayerWhoMustBeLoadedWaitsForTheBackend) {
    Start();
    Reach();
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    // A token without a row of game data leaves nothing to play with locally. The save must come
    // from the backend, which is why PLAY OFFLINE isn't offered below.
    Database::Get().Run("delete from DBGameData");
    Backend backend;
    backend.GoDown();
    Start();
    ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("RETRY"); }));
    EXPECT_FALSE(Finger::IsShown("PLAY OFFLINE"));

    // What waits in the queue waits on.
    backend.ComeBack();
    // The backend answers again, but the player isn't loaded yet. Changes sent now would come from
    // a device that doesn't hold the account's save, so ten seconds must pass without one.
    m_World->Run(10);
    EXPECT_FALSE(Await(
        *m_World, [&] { return !backend.Changes().empty(); }, 0.3));

    backend.On("/v2/player/load_player_data", {.status = 500});
    Finger::Click("RETRY");
    // Waits for the failing request first. Otherwise the caption of the dialog that was just
    // clicked could satisfy the next wait before the status 500 had any effect.
    ASSERT_TRUE(Await(*m_World, [&] { return backend.Count("/v2/player/load_player_data") == 1; }));
    ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("RETRY"); }));
    backend.On("/v2/player/load_player_data", {.body = R"({"success":1,"data":{"player":{"id":7},
        "game_data":{"playerId":7,"gold":5,"level":3}, "player_heros":[{"uid":"h","hero_ref_id":4,"level":1}]}})"});
    Finger::Click("RETRY");
    // The loaded save brings level 3 and a hero but no won mission, so the start leads to the
    // story. The mark that asks for a reload must be gone by then, or the next start would load
    // again.
    EXPECT_EQ(Reach(), "StoryMode");
    EXPECT_EQ(DBHelper::GetGameData()->gold, 5);
    EXPECT_FALSE(GamePlayerPrefs::IsShouldReloadPlayerData());
}

TEST_F(Splash, AnAccountWhoseDatabaseWasDamagedWaitsForTheBackend) {
    ExpectError("is damaged and was set aside");
    Start();
    Reach();
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    Salvage::ForgetLast(); // as a log-in does
    const std::string database = Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME;
    // The program has to end before its database file is overwritten, so that it neither holds the
    // file open nor writes to it afterwards.
    End();
    Files::Write(database, std::string(9000, 'x'));
    Backend backend;
    backend.GoDown();
    Start();
    // With the file unusable and the backend down, the start has to stop and ask instead of
    // beginning a new game. The token must survive, as it is what leads back to the account's
    // save.
    EXPECT_TRUE(Await(*m_World, [] { return Finger::IsShown("RETRY"); }));
    EXPECT_EQ(APIHelper::GetPlayerToken(), Backend::TokenOf(7));
}

TEST_F(Splash, ASaveOfAnotherBuildTakesTheStarterTablesOnceAndKeepsTheRest) {
    Start();
    Reach();
    const int tutorials = DBHelper::GetList<DBTutorial>().Count();
    WinMission(1);
    Earn(77);
    ::Configure("obsolete", "1");
    // Makes the save look like one of another build: a table without rows, a table that is
    // missing, a version that was never noted, and weapons that were delivered later under version
    // 5.
    for (const char* change : {"delete from DBGameLanguage", "drop table DBTutorial",
                               "delete from DBConfigVersion where name = 'tutorial'", // a table that it never knew
                               "update DBWeaponConfig set name = 'Delivered'",
                               "update DBConfigVersion set version = 5 where name = 'weapon'"})
        Database::Get().Run(change);
    // Notes a different seed as the last one seen, which makes the next start bring in the starter
    // tables. Without this line the changes above would simply stay.
    NewSeed::MarkSeen(Database::Get(), "another seed");

    Start();
    EXPECT_EQ(Reach(), "SceneMission");
    // The emptied and the missing table are back and the obsolete value is gone. The weapons of
    // version 5 keep their delivered name, and the player's gold isn't touched.
    EXPECT_EQ(LanguageUtils::GetLocalizeShort("retry"), "RETRY");
    EXPECT_FALSE(DBHelper::GetGameConfigByName("obsolete"));
    EXPECT_EQ(DBHelper::GetList<DBTutorial>().Count(), tutorials);
    EXPECT_TRUE(DBService::GetConfigVersion("tutorial"));
    EXPECT_EQ(DBHelper::GetList<DBWeaponConfig>()[0]->name, "Delivered");
    EXPECT_EQ(DBService::GetConfigVersion("weapon")->version, 5);
    EXPECT_EQ(DBHelper::GetGameData()->gold, 77);

    ::Configure("patched", "1");
    // The start before this one has noted the present seed, so this one must leave the tables
    // alone. If it took the starter tables again, "patched" would vanish just as "obsolete" did.
    Start();
    Reach();
    EXPECT_TRUE(DBHelper::GetGameConfigByName("patched"));
}

TEST_F(Splash, ASaveThatKnewOnlyTheFirstActGetsTheOthers) {
    Start();
    Reach();
    // Missions 1 to 6 make up the first act. With all of them won and the later acts deleted, the
    // save has nothing left to play until the next start brings the other acts.
    for (int number = 1; number <= 6; number++) WinMission(number);
    for (const char* change :
         {"delete from DBActConfig where actId > 1", "delete from DBMissionConfig where missionId > 6",
          "delete from DBMissionReward where mission_ref_id > 6"})
        Database::Get().Run(change);
    NewSeed::MarkSeen(Database::Get(), "the seed of one act");

    Start();
    Reach();
    EXPECT_EQ(DBHelper::GetListActModels().size(), 6u);
    // As the whole first act is won, the next mission to play is the first one of act 2. The
    // rewards of mission 36 show that more than the list of acts was filled in.
    EXPECT_EQ(MissionUtils::GetLastMissionCanPlay(MissionDifficulty::Normal).place, (MissionUtils::MissionPlace{2, 1}));
    EXPECT_EQ(DBQueries::GetListMissionRewardsForMissionId(36).size(), 3u);
}

TEST_F(Splash, ASaveTakesTheStartersRivalsUntilABackendNamesOthers) {
    // Changes the table of rivals in a running game, makes the next start meet a new seed, and
    // returns how many rivals there are after it.
    const auto rivalsAfter = [&](const char* change) {
        Start();
        Reach();
        Database::Get().Run(change);
        NewSeed::MarkSeen(Database::Get(), "another seed");
        Start();
        Reach();
        return DBHelper::GetTopArena(BotUtils::ENEMY_POWER_BOARD).Count();
    };
    const int all = rivalsAfter("delete from DBTopArena");
    EXPECT_GT(all, 1);
    EXPECT_EQ(rivalsAfter("delete from DBTopArena where id = 'rival_1'"), all);
    // A rival with a foreign id stands for a list that a backend delivered. If the starter's
    // "rival_1" were put back beside it, the count would be one higher than before.
    EXPECT_EQ(rivalsAfter("update DBTopArena set id = '99_7' where id = 'rival_1'"), all);
}

TEST_F(Splash, FilesThatCantBeWrittenAreToldAndTriedAgain) {
    ExpectError("Is a directory");
    ExpectError("the preferences can't be written");
    // A directory under the name of the file blocks writing, once for the database and once for
    // the new copy of the preferences. It is removed before RETRY is clicked, so the second
    // attempt must succeed without a restart.
    for (const std::string file : {DBService::DB_FILE_NAME, "preferences.txt.new"}) {
        SCOPED_TRACE(file);
        Install();
        std::filesystem::create_directory(Resources::PersistentFolder() + "/" + file); // stops the administrator, too
        Start();
        ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("RETRY"); }));
        m_World->Run(1);
        std::filesystem::remove(Resources::PersistentFolder() + "/" + file);
        Finger::Click("RETRY");
        EXPECT_EQ(Reach(), "StoryMode");
    }
}

TEST_F(Splash, AWantedSceneGetsThePlayerOfTheFolder) {
    Start();
    Reach();
    WinMission(1);
    WinMission(2);
    Earn(77);
    for (const char* scene : {"StoryMode", "SceneChest"}) {
        // The wish overrules the progress, which would lead to the home scene, and holds for one
        // start only: the last start of this test, made without a wish, goes home again.
        SceneSplash::LeadTo(scene);
        Start();
        EXPECT_EQ(Reach(), scene);
        EXPECT_EQ(DBHelper::GetGameData()->gold, 77);
    }
    Start();
    EXPECT_EQ(Reach(), "Home");
}

TEST_F(Splash, TheFolderBelongsToOneProgramAtATime) {
    // The claim sits in an optional so that it can be given up in the middle of the test. While it
    // lives a second claim throws; after the reset a new one succeeds.
    std::optional<Files::Claim> first(Resources::PersistentFolder());
    EXPECT_THROW(Files::Claim{Resources::PersistentFolder()}, std::runtime_error);
    first.reset();
    EXPECT_NO_THROW(Files::Claim{Resources::PersistentFolder()});
}

// The answer holds game data but no heroes. The start has to add the first hero itself, or the
// account would enter the story with nobody to play.
TEST_F(Splash, AnAccountThatComesBackWithoutAHeroGetsTheFirstOne) {
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    Backend backend;
    backend.On("/v2/player/load_player_data",
               {.body = R"({"success":1,"data":{"game_data":{"playerId":7,"level":1}}})"});
    Start();
    EXPECT_EQ(Reach(), "StoryMode");
    EXPECT_EQ(DBHelper::GetPlayerId(), 7);
    EXPECT_EQ(DBHelper::GetListUnlockedHero().size(), 1u);
}

// The backend knows no save for account 7, so the game begins locally under that account. Its
// first hero must then reach the backend, and no second player may be created on the way.
TEST_F(Splash, AnAccountThatNobodyHasPlayedBeginsItsGame) {
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    Backend backend;
    Start();
    EXPECT_EQ(Reach(), "StoryMode");
    EXPECT_EQ(APIHelper::GetPlayerToken(), Backend::TokenOf(7));
    EXPECT_EQ(DBHelper::GetPlayer()->username, "Player 7");
    EXPECT_TRUE(Await(*m_World, [&] { return !backend.ProgressOf(7).player_heros.empty(); }));
    EXPECT_EQ(backend.Count("/v2/player/create_player"), 0);
}

TEST_F(Splash, ALogOutLeavesNoDialogToTheNextPlayer) {
    Start();
    Reach();
    // The dialog is left open on purpose: the log-out has to take it down, or the next player
    // would find it above the splash screen.
    PopupSettings::getInstance()->Show();
    m_World->Run(1);
    ASSERT_TRUE(Finger::IsShown("Music"));
    UpdateTaskMgr::Logout();
    m_World->Run(1);
    EXPECT_FALSE(Finger::IsShown("Music"));
}
