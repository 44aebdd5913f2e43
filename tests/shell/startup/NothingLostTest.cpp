/*
 * Wins the first mission, breaks something in the saved files or in the writing of them, and
 * checks that the progress outlives it. Progress puts gold, completed missions and waiting tasks
 * into one text, which is taken before the harm and compared after the restart. Files are damaged
 * between End and the next Start, when no program is running on them; the tests of a full disk and
 * of a token that can't be stored block the writing while it runs.
 */
#include "backend/api/ErrorMgr.h"
#include "backend/operations/GiftOperations.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/state/PlayerToken.h"
#include "data/store/DBService.h"
#include "economy/missions/MissionUtils.h"
#include "engine/resources/Files.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/PopupError.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "shell/home/PopupHomeAdsRuby.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/LoggedErrors.h"
#include "support/Program.h"
#include "support/TakePicture.h"
#include "support/ZeroAPage.h"

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

class NothingLost : public Program {
protected:
    static std::string File(const std::string& name) { return Resources::PersistentFolder() + "/" + name; }

    void WinTheFirstMission() {
        Start();
        ASSERT_EQ(Reach(), "StoryMode");
        m_World->Run(4);
        // The victory is called directly instead of played, and the program is left running at its
        // screen, so each test chooses how it ends.
        Object::FindOfType<SceneStoryMode>()->DoMissionComplete();
    }
    void WaitFor(const char* shown) {
        // At most 1000 frames of 0.02 s, so 20 s of game time, before the test fails.
        for (int frame = 0; frame < 1000 && !Finger::IsShown(shown); frame++) m_World->Frame(0.02);
        ASSERT_TRUE(Finger::IsShown(shown)) << shown;
    }
    void Press(const char* button) {
        WaitFor(button);
        m_World->Run(1);
        Finger::Click(button);
        m_World->Run(1);
    }
    void Register() {
        // This server lives only as long as the method, so the wait for the new id has to be over
        // before it returns.
        const Backend backend;
        UpdateTaskMgr::getInstance()->pauseTask = false;
        UpdateTaskMgr::getInstance()->CheckTask();
        ASSERT_TRUE(Await(*m_World, [] { return DBHelper::GetPlayer()->id == Backend::kFirstId; }));
    }

    // Gold, missions and rows that wait to be sent.
    static std::string Progress(Sqlite& database) {
        // A new game gives 0 0 0. Only missions of a player in DBGameData count, so rows of
        // somebody else can't hide a loss.
        auto progress = database.Prepare(
            "select (select max(gold) from DBGameData) || ' ' || (select count(*) from DBPlayerMission where "
            "is_complete and playerId in (select playerId from DBGameData)) || ' ' || (select count(*) from "
            "DBUpdateTask where name_code like '%mission')");
        progress.Next();
        return std::string(progress.AsText(0));
    }
    static std::uintmax_t Size() { return fs::file_size(File(DBService::DB_FILE_NAME)); }
    static void CutTo(std::uintmax_t bytes) { fs::resize_file(File(DBService::DB_FILE_NAME), bytes); }
    static void Flip(std::size_t byte) { // one bit of it
        std::string bytes = *Files::Read(File(DBService::DB_FILE_NAME));
        // In the SQLite header a write version of 1 at byte 18 becomes 17, with which the file can
        // only be read, and a schema format of 4 at byte 47 becomes 20, which SQLite refuses.
        bytes[byte] ^= 0x10;
        Files::Write(File(DBService::DB_FILE_NAME), bytes);
    }
    static void RefusePreferences(bool on) {
        // A directory that has the name of the file to be written makes the writing fail, and
        // leaves the existing preferences.txt as it is.
        on ? fs::create_directory(File("preferences.txt.new")) : fs::remove(File("preferences.txt.new"));
    }
};

TEST_F(NothingLost, WhenTheProgramEndsAsTheVictoryShows) {
    WinTheFirstMission();
    WaitFor("UIMissionComplete");
    // Neither CONTINUE nor End comes before this, so the reward must be stored by the time the
    // victory shows.
    Start();
    EXPECT_EQ(Reach(), "SceneMission");
    EXPECT_GT(DBHelper::GetGameData()->gold, 0);
}

TEST_F(NothingLost, ThatCanBeSavedFromADamagedFolder) {
    ExpectError("is damaged and was set aside");
    const auto comeFromAnOlderBuild = [] {
        Sqlite(File(DBService::DB_FILE_NAME)).Run("drop table DBPlayerDailySub");
        const std::string last = File(DBService::DB_FILE_NAME) + ".last";
        // The copy has to go first, since a directory can't be created in place of a file.
        fs::remove(last);
        fs::create_directory(last); // as if its rights were another's
    };
    const auto losePreferences = [] { fs::remove(File("preferences.txt")); };
    const auto loseTheSave = [] { Sqlite(File(DBService::DB_FILE_NAME)).Run("delete from DBGameData"); };
    const auto loseTheLogIn = [=] { // as in a save of an older build
        losePreferences();
        // Both places of the log-in have to go: with only the preferences gone, the table below
        // expects the account to go on without a message.
        Sqlite(File(DBService::DB_FILE_NAME)).Run("update DBPlayer set session_token = null");
    };
    const struct {
        const char* what;
        bool isRegistered;
        std::function<void()> damage;
        // A case with told also needs aside, as both go into HasSubstr, which can't take a null
        // pointer. Without aside the database itself is the file whose rights are checked.
        const char* told;  // nothing when nothing is missing
        const char* aside; // the file that is kept
        bool isNewGame = false;
    } cases[] = {
        {"a page of the configuration", false, [] { ZeroAPageOf("DBWeaponConfig"); }, nullptr, ".damaged"},
        {"a page of an index", false, [] { ZeroAPageOf("pending_tasks"); }, nullptr, ".damaged"},
        {"a page of the queue", false, [] { ZeroAPageOf("DBUpdateTask"); }, nullptr, ".damaged"},
        {"a page of the save", false, [] { ZeroAPageOf("DBGameData"); }, nullptr, ".damaged"},
        {"a page of the heroes", false, [] { ZeroAPageOf("DBPlayerHero"); }, "HEROES\n", ".damaged"},
        {"a page of an account", true, [] { ZeroAPageOf("DBPlayerWeapon"); }, "from your account:\nWEAPON", ".damaged"},
        {"a page of what he won as a guest", true, [] { ZeroAPageOf("DBPlayerMission"); },
         "from your account:\nCAMPAIGN", ".damaged"},
        {"cut in half", false, [] { CutTo(Size() / 2); }, nullptr, ".damaged"},
        {"the last page cut off", false, [] { CutTo(Size() - 4096); }, nullptr, ".damaged"},
        {"a header that forbids to write", false, [] { Flip(18); }, nullptr, ".damaged"},
        {"an older build's, its copy unreadable", false, comeFromAnOlderBuild, nullptr, nullptr},
        {"the row of the save gone", false, loseTheSave, "damaged", ".player-1", true},
        {"a guest's preferences gone", false, losePreferences, nullptr, nullptr},
        {"an account's preferences gone", true, losePreferences, nullptr, nullptr},
        {"its log-in too", true, loseTheLogIn, "no longer logged in", ".player-7", true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        Install();
        WinTheFirstMission();
        WaitFor("CONTINUE");
        if (c.isRegistered) Register();
        const std::string folder = Resources::PersistentFolder(), before = Progress(Database::Get());
        const std::string aside = File(DBService::DB_FILE_NAME) + (c.aside ? c.aside : "");
        End();
        // Path and progress were taken while the program ran. Setting the path again makes the
        // damage and the next Start work on the folder of this case.
        Resources::SetPersistentFolder(folder);
        c.damage();

        Start();
        if (c.told) {
            ASSERT_TRUE(Await(*m_World, [] { return Finger::IsShown("OK"); }));
            m_World->Run(1);
            TakePicture("damage-" + std::string(c.what));
            EXPECT_THAT(PopupError::getInstance()->m_LbMsg->GetText(),
                        testing::AllOf(HasSubstr(c.told), HasSubstr(folder), HasSubstr(c.aside)));
            Press("OK");
        }
        EXPECT_EQ(Reach(), c.isNewGame ? "StoryMode" : "SceneMission");
        EXPECT_EQ(Progress(Database::Get()), c.isNewGame ? "0 0 0" : before);
        EXPECT_EQ(fs::status(aside).permissions(), fs::perms::owner_read | fs::perms::owner_write);
        // Only the account that lost its log-in gets past here, as its old save must lie complete
        // in the file set aside. For the guest with a new game the row with the gold was itself
        // deleted, so that file can't match.
        if (!c.isRegistered || !c.isNewGame) continue;
        Sqlite copy(aside);
        EXPECT_EQ(Progress(copy), before);
    }
}

// The copy of the last start still has all of it.
TEST_F(NothingLost, WhenTheWholeSaveIs) {
    ExpectError("is damaged and was set aside");
    const std::string save = DBService::DB_FILE_NAME, last = save + ".last";
    const struct {
        const char* what;
        std::function<void()> damage;
        std::string aside; // the file that is kept
        bool isNewGame = false;
    } cases[] = {
        {"cut to nothing", [] { CutTo(0); }, save + ".damaged"},
        {"cut to one byte", [] { CutTo(1); }, save + ".damaged"},
        {"in an unknown format", [] { Flip(47); }, save + ".damaged"},
        {"missing", [=] { fs::remove(File(save)); }, ""},
        {"missing, its copy damaged",
         [=] {
             fs::remove(File(save));
             // With the copy unusable too, nothing is left to restore from, so this is the one
             // case that ends in a new game.
             Files::Write(File(last), "no database");
         },
         last + ".damaged", true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        Install();
        WinTheFirstMission();
        WaitFor("CONTINUE");
        // This second start makes the copy that has the won mission in it; the one from the first
        // start dates from before the victory.
        Start();
        ASSERT_EQ(Reach(), "SceneMission");
        const std::string folder = Resources::PersistentFolder(), before = Progress(Database::Get());
        End();
        Resources::SetPersistentFolder(folder);
        c.damage();

        Start();
        WaitFor("OK");
        EXPECT_THAT(PopupError::getInstance()->m_LbMsg->GetText(),
                    testing::AllOf(HasSubstr("Your saved game"), HasSubstr(c.aside)));
        Press("OK");
        EXPECT_EQ(Reach(), c.isNewGame ? "StoryMode" : "SceneMission");
        EXPECT_EQ(Progress(Database::Get()), c.isNewGame ? "0 0 0" : before);
        EXPECT_TRUE(fs::exists(File(c.aside)));
    }
}

TEST_F(NothingLost, WhileTheDiskIsFull) {
    ExpectError("readonly database");
    WinTheFirstMission();
    RefusePreferences(true);
    Database::Get().Run("pragma query_only = on");
    Press("CONTINUE");
    WaitFor("m_BtnRight");
    m_World->Run(1);
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::kDiskTrouble);
    TakePicture("disk-full");

    // The database can be written during this one press and refuses again for the steps after it.
    Database::Get().Run("pragma query_only = off");
    Press("m_BtnRight");
    Database::Get().Run("pragma query_only = on");
    for (int dialog = 0; dialog < 2; dialog++) Press("OK");
    m_World->Run(3);
    // This button and the pages with NEXT may or may not come, so they are pressed only if shown.
    if (Finger::IsShown("btnEquip")) Press("btnEquip");
    m_World->Run(3);
    EXPECT_EQ(m_World->SceneName(), "SceneMission") << "the way goes on without the disk";
    for (int page = 0; page < 5 && Finger::IsShown("NEXT"); page++) Press("NEXT");
    Press("READY");
    WaitFor("MISSION 1-2");

    RefusePreferences(false);
    // Nothing is pressed here: a value that couldn't be written earlier must reach the file by
    // itself once writing works.
    m_World->Run(5);
    EXPECT_THAT(*Files::Read(File("preferences.txt")), HasSubstr("pref_play_first_game\t1"));
}

TEST_F(NothingLost, WhilePreferencesCantBeRead) {
    ExpectError("start of the game");
    WinTheFirstMission();
    WaitFor("CONTINUE");
    GamePlayerPrefs::SetInt("a setting", 5);
    const std::string file = File("preferences.txt");
    End();
    fs::rename(file, file + ".kept");
    fs::create_symlink("/proc/self/mem", file); // any reading fails
    Start();
    WaitFor("RETRY");
    TakePicture("preferences-unreadable");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::kDiskTrouble);
    EXPECT_TRUE(fs::is_symlink(file)) << "it mustn't be replaced by an empty one";

    // The rename replaces the link itself, so RETRY finds the old file with the setting of 5 in
    // it.
    fs::rename(file + ".kept", file);
    Press("RETRY");
    EXPECT_EQ(Reach(), "SceneMission");
    EXPECT_EQ(GamePlayerPrefs::GetInt("a setting"), 5);
}

TEST_F(NothingLost, AndNothingHadTwiceWhenTheProgramEndsRightAfterAGrant) {
    Configure(R"({"home_ads_ruby": 720})");
    WinTheFirstMission();
    WaitFor("CONTINUE");
    EXPECT_TRUE(HomeUtils::CanShowBtnRuby());
    const std::string obstacle = File("preferences.txt.new");
    RefusePreferences(true); // as if it had ended before they were written
    // The grant can't reach the preferences, so after the restart the button can stay hidden only
    // if the grant is also known from elsewhere in the save.
    APIHelper::WatchAdsRuby(40);
    End();
    fs::remove(obstacle);
    Start();
    EXPECT_EQ(Reach(), "SceneMission");
    EXPECT_FALSE(HomeUtils::CanShowBtnRuby());
}

TEST_F(NothingLost, OfAGuestWhoseTokenCantBeStored) {
    ExpectError("preferences.txt.new");
    WinTheFirstMission();
    WaitFor("CONTINUE");
    RefusePreferences(true);
    const Backend backend;
    UpdateTaskMgr::getInstance()->pauseTask = false;
    ASSERT_TRUE(Await(*m_World, [] { return APIHelper::IsLoggedIn(); }));
    // The condition never holds, so this just lets 2.5 s pass.
    Await(
        *m_World, [] { return false; }, 2.5); // the next poll
    EXPECT_EQ(DBService::GetPlayers()[0]->id, DBHelper::kGuestId) << "without the token they would be cleared";

    // The token has to be in the file before the player gets his new id, so only now may both
    // happen.
    RefusePreferences(false);
    EXPECT_TRUE(Await(*m_World, [] { return DBService::GetPlayers()[0]->id == Backend::kFirstId; }));
    EXPECT_THAT(*Files::Read(File("preferences.txt")), HasSubstr(Backend::TokenOf(Backend::kFirstId)));
}

}
