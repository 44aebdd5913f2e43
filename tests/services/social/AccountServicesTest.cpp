/*
 * Drives the push ids, the social log-in and the profile dialogs against a scripted Backend, a
 * Friends network and a Pushes service, which write down what they are told. Tests plug these in,
 * act, and then compare the notes or the labels on the screen. Much of the state lies in statics,
 * singletons and preferences, so the fixture clears the token and preferences, and tests put back
 * other values they changed. Where an answer takes time, the world has to run between the act and
 * the check.
 */
#include <gtest/gtest.h>

#include "backend/account/AccountCalls.h"
#include "backend/api/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "engine/resources/Files.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/Analytics.h"
#include "services/remote/BuildConfigs.h"
#include "services/social/MyFacebookUtil.h"
#include "services/social/OneSignalManager.h"
#include "shell/account/PopupUserProfile.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/Friends.h"
#include "support/LoggedErrors.h"

namespace {

class AccountServices : public testing::Test {
protected:
    // Push ids and their accepted mark are read back through the preferences class, so leftovers
    // could pass for work done by the next test.
    ~AccountServices() override {
        APIHelper::ClearPlayerToken();
        Preferences::DeleteAll();
    }
    OpenDatabase m_Database;
};

// Writes the calls down in order, as in "id 7;a@b;", so that one comparison shows both what was
// passed on and what was held back.
struct Pushes : PushService {
    std::string heard;

    // Fails on purpose, to show that a broken service doesn't stop the game from starting.
    void Init(const Text&) override { throw std::runtime_error("no such service"); }
    void SetExternalUserId(const Text& userId) override { heard += "id " + userId + ";"; }
    void SetEmail(const Text& email) override { heard += email + ";"; }
    void SendTag(const Text& name, const Text& value) override { heard += name + "=" + value + ";"; }
};

}

TEST_F(AccountServices, APushIdIsSentUntilTheBackendHasThatVeryOne) {
    Backend backend;
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    backend.On("/player/update_player_data", {.body = R"({"success":1})"});
    const auto isAccepted = [] { return GamePlayerPrefs::IsSaveOneSignalID(); };

    // An id that turns up before the player was asked for permission is not even stored.
    OneSignalManager::OnSubscriptionChanged(/*wasAsked*/ false, "one");
    EXPECT_EQ(GamePlayerPrefs::GetOneSignalUserID(), "");
    OneSignalManager::OnSubscriptionChanged(true, "one");
    ASSERT_TRUE(Await(World::Get(), isAccepted));

    backend.GoDown();
    // The new id has to withdraw the acceptance that "one" had earned. It can't get its own while
    // the backend is down.
    OneSignalManager::OnSubscriptionChanged(true, "two");
    World::Get().Run(0.1);
    EXPECT_FALSE(isAccepted());
    backend.ComeBack();
    // The id isn't passed again: the manager sends the one it has stored.
    OneSignalManager::ReSendIdToServer();
    EXPECT_TRUE(Await(World::Get(), isAccepted));
}

TEST_F(AccountServices, TheAnswerToAnOlderPushIdDoesNotCountForTheNewOne) {
    Backend backend;
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    backend.On("/player/update_player_data", {.body = R"({"success":1})"});
    // "two" is already the stored id when the request for "one" goes out, so the success that
    // comes back belongs to an id no longer in use.
    GamePlayerPrefs::SaveOneSignalUserID("two");
    OneSignalManager::SendIdToServer("one");
    // Makes sure that the request did arrive. Without this, the check below would also pass if
    // nothing had been sent.
    ASSERT_TRUE(Await(World::Get(), [&] { return backend.Count("/player/update_player_data") == 1; }));
    EXPECT_FALSE(Await(
        World::Get(), [] { return GamePlayerPrefs::IsSaveOneSignalID(); }, 0.3));
}

TEST_F(AccountServices, ThePushTokenReachesTheAttributionWhereThatIsOnButNoLog) {
    for (const bool isOn : {false, true}) {
        Constants::ENABLE_ADJUST = isOn;
        OneSignalManager::OnSubscriptionChanged(/*wasAsked*/ true, "one", "thetoken");
        EXPECT_EQ(Analytics::GetUserProperty("attribution_has_push_token") == "1", isOn);
    }
    Constants::ENABLE_ADJUST = false;
    // Writes out what is still waiting; otherwise the file could lack the very line that this test
    // looks for.
    Analytics::Flush();
    const std::string lines = Files::Read(Resources::PersistentFolder() + "/" + Analytics::FILE_NAME).value();
    EXPECT_EQ(lines.find("thetoken"), lines.npos);
}

TEST_F(AccountServices, TheProfileNeedsALogInOnceAndALogInNeedsAnId) {
    MyFacebookUtil* social = MyFacebookUtil::getInstance();
    const auto friends = std::make_shared<Friends>();
    social->m_Network = friends;
    friends->id = ""; // cancelled, without a word
    social->DoGetUserInfo();
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBName, "");
    friends->id = "42";
    social->DoGetUserInfo();
    social->DoGetUserInfo();
    social->DoShareFBLink("https://example.org");
    EXPECT_TRUE(MyFacebookUtil::IsLoginFB());
    EXPECT_EQ(FBUserInfo::Named("42", "").m_FBName, "Unknow");
    // Three requests for the profile but two log-ins: the first gave no id and didn't count, the
    // second gave "42", and the third found the player logged in, as did the sharing.
    EXPECT_EQ(friends->heard, "log in;log in;share https://example.org;");
}

TEST_F(AccountServices, ALogInLinksTheWholeAccountOrNothing) {
    MyFacebookUtil* social = MyFacebookUtil::getInstance();
    std::string heard;
    social->OnLoginSuccess.Add(social, [&](const FBUserInfo& user) { heard += "hello " + user.m_FBName; });
    // An empty error would show up as "?", so the "no " also proves that a reason was given.
    social->OnLoginFail.Add(social, [&](const Text& error) { heard += error.empty() ? "?" : "no "; });

    social->DoLoginFB();
    EXPECT_EQ(heard, "no ") << "there is no network here";
    const auto friends = std::make_shared<Friends>();
    social->m_Network = friends;
    // The log-in itself succeeds now and the request for the name fails. The account saved next,
    // 7, must then stay as it is, rather than be half replaced by 42.
    friends->nameError = "cut short";
    MyFacebookUtil::SaveFBUserInfo({"7", "Bea"});
    social->DoLoginFB();
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBID, "7");
    friends->nameError = "";
    social->DoLoginFB();
    EXPECT_EQ(heard, "no no hello Ann");
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBID, "42");
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBName, "Ann");
    EXPECT_TRUE(MyFacebookUtil::GetFacebookAvatar());
}

TEST_F(AccountServices, ThePushServiceHearsOnlyWhatMeansSomething) {
    // The manager has to log what Init throws instead of passing it on, and this log entry is
    // expected.
    ExpectError("no such service");
    const auto pushes = std::make_shared<Pushes>();
    OneSignalManager::Service = pushes;
    EXPECT_NO_THROW(OneSignalManager::Init());
    // Of these inputs, the empty id, the address without an @, and the tags with an empty name or
    // value must be dropped, which leaves three notes.
    for (const char* id : {"", "7"}) OneSignalManager::SetUserID(id);
    for (const char* email : {"nobody", "a@b"}) OneSignalManager::SetUserEmail(email);
    OneSignalManager::SendTags({{"level", "3"}, {"fb_id", ""}, {"", "x"}});
    EXPECT_EQ(pushes->heard, "id 7;a@b;level=3;");
    OneSignalManager::Service = nullptr;
}

TEST_F(AccountServices, TheAccountsCardOffersALogInUntilThereIsOne) {
    // The address is static, so the old one is kept here and put back at the end.
    const Text graph = std::exchange(MyFacebookUtil::GraphAddress, "nowhere/");
    Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Common/FBUserUI"), UI::CreateCanvas("screen", 0));
    World::Get().Run(0.1);
    EXPECT_FALSE(Finger::IsShown("m_LbUserName"));
    Finger::Click("LOG IN");
    World::Get().Run(0.5);
    // Without a network the press must still be answered, by a notice.
    EXPECT_TRUE(Finger::IsShown("Accounts can't be linked in this version."));

    MyFacebookUtil::getInstance()->m_Network = std::make_shared<Friends>();
    Finger::Click("LOG IN");
    // No run of the world is needed in between: the name is there as soon as the click returns.
    EXPECT_EQ(Finger::TextOf("m_LbUserName"), "Ann");
    EXPECT_FALSE(Finger::IsShown("LOG IN"));
    MyFacebookUtil::GraphAddress = graph;
}

TEST_F(AccountServices, TheProfileNamesThePlayerAndTheVersion) {
    // Releases the dialog after reading its line, so that the next call builds it anew with the
    // settings of that moment.
    const auto shown = [] {
        PopupUserProfile::getInstance()->Show();
        World::Get().Run(0.1);
        const Text line = Finger::TextOf("m_LbAppVersion");
        PopupUserProfile::getInstance()->ReleaseInstance();
        return line;
    };
    const auto player = std::make_shared<DBPlayer>();
    player->id = 1;
    player->username = "G";
    DBHelper::SavePlayer(player);
    const auto save = std::make_shared<DBGameData>();
    // The save must name the same player id as the row above, for the two belong together.
    save->id = save->playerId = 1;
    DBHelper::ReplaceGameData(save);
    const Text set = std::exchange(APIHelper::CONFIG_SET_NAME, "C");
    EXPECT_EQ(shown(), "G:Version Test-1(C)");
    Constants::TEST_MODE = true;
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT, 7);
    // Test mode adds the version number, the build time and both segments. The last one is empty,
    // as this save has none.
    EXPECT_EQ(shown(), "G:Version Test-1.64(C) Date:" + BuildInfo::BUILD_TIME + " Map: 7 Segment: ");
    Constants::TEST_MODE = false;
    APIHelper::CONFIG_SET_NAME = set;
}

TEST_F(AccountServices, TheSocialNetworkIsStartedOnceAndHearsOfEachActivation) {
    const auto friends = std::make_shared<Friends>();
    MyFacebookUtil::getInstance()->m_Network = friends;
    World::Get().Run(0.1);
    EXPECT_EQ(friends->activations, 1);
    // Asking a second time must not start the network again, but it does count as another
    // activation.
    MyFacebookUtil::getInstance()->InitFacebook();
    EXPECT_EQ(friends->starts, 1);
    EXPECT_EQ(friends->activations, 2);
}
