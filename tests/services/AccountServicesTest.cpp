/*
 * Checks two services that keep an account's ids on the device: the push id, which has to reach
 * the backend, and the social log-in. The first runs against a local Backend that can go down and
 * come back, the second against a network object that answers as the test tells it to.
 */
#include <gtest/gtest.h>

#include "backend/APIHelper.h"
#include "data/OpenDatabase.h"
#include "engine/resources/Preferences.h"
#include "framework/GamePlayerPrefs.h"
#include "services/MyFacebookUtil.h"
#include "services/OneSignalManager.h"
#include "support/Await.h"
#include "support/Backend.h"

namespace {

class AccountServices : public testing::Test {
protected:
    ~AccountServices() override {
        // The token and the preferences outlive a test, and the next one must not start logged in.
        APIHelper::ClearPlayerToken();
        Preferences::DeleteAll();
    }
    OpenDatabase m_Database;
};

// Answers within the call itself, so results can be checked right after DoLoginFB. An empty error
// means success.
struct Friends : SocialNetwork {
    Text loginError = "", nameError = "";

    void LogIn(const List<Text>&, const Answer<Text>& onUserId) override { onUserId(loginError, "42"); }
    void GetName(const Answer<Text>& onName) override { onName(nameError, "Ann"); }
};

}

TEST_F(AccountServices, APushIdIsSentUntilTheBackendHasThatVeryOne) {
    Backend backend;
    APIHelper::SetPlayerToken(Backend::TokenOf(7));
    backend.On("/player/update_player_data", {.body = R"({"success":1})"});
    const auto isAccepted = [] { return GamePlayerPrefs::IsSaveOneSignalID(); };

    // Without the player having been asked, the id isn't even stored.
    OneSignalManager::OnSubscriptionChanged(/*wasAsked*/ false, "one");
    EXPECT_EQ(GamePlayerPrefs::GetOneSignalUserID(), "");
    OneSignalManager::OnSubscriptionChanged(true, "one");
    ASSERT_TRUE(Await(World::Get(), isAccepted, 3));

    backend.GoDown();
    // The acceptance belongs to one id: although "one" was accepted, the flag must drop for "two"
    // until the backend has that as well.
    OneSignalManager::OnSubscriptionChanged(true, "two");
    World::Get().Run(0.1);
    EXPECT_FALSE(isAccepted());
    backend.ComeBack();
    OneSignalManager::ReSendIdToServer();
    EXPECT_TRUE(Await(World::Get(), isAccepted, 3));
}

TEST_F(AccountServices, ALogInLinksTheWholeAccountOrNothing) {
    MyFacebookUtil* social = MyFacebookUtil::getInstance();
    std::string heard;
    social->OnLoginSuccess.Add(social, [&](const FBUserInfo& user) { heard += "hello " + user.m_FBName; });
    social->OnLoginFail.Add(social, [&](const Text& error) { heard += error.empty() ? "?" : "no "; });

    social->DoLoginFB();
    EXPECT_EQ(heard, "no ") << "there is no network here";
    const auto friends = std::make_shared<Friends>();
    social->m_Network = friends;
    // The network now gives an id but no name. Half an account must not replace the stored one, so
    // 7 stays.
    friends->nameError = "cut short";
    MyFacebookUtil::SaveFBUserInfo({"7", "Bea"});
    social->DoLoginFB();
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBID, "7");
    friends->nameError = "";
    social->DoLoginFB();
    // One "no" for the missing network, one for the missing name, then the success.
    EXPECT_EQ(heard, "no no hello Ann");
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBID, "42");
    EXPECT_EQ(MyFacebookUtil::GetFBUserInfo().m_FBName, "Ann");
}
