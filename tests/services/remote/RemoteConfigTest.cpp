/*
 * Checks where a setting's value comes from: a remote fetch, the file mounted with the game, or
 * the default that its key carries. Some tests fetch and activate in two steps to show the moment
 * between them, while others call UseRemoteValues, after which the new values already count. The
 * fixture's World has to run before the callback of a fetch can arrive.
 */
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "framework/settings/Constants.h"
#include "services/remote/AdKeys.h"
#include "services/remote/ArenaHeroBotConfig.h"
#include "services/remote/HomeKeys.h"
#include "services/remote/ItemKeys.h"
#include "services/remote/LinkKeys.h"
#include "services/remote/MyFirebase.h"
#include "services/remote/StartupKeys.h"
#include "services/remote/UserSegmentUtils.h"
#include "support/RemoteValues.h"

using namespace MyFirebase;

namespace {

class RemoteConfig : public testing::Test {
protected:
    World m_World;
};

}

TEST_F(RemoteConfig, ValuesCountOnceTheyAreActivatedAndFit) {
    EXPECT_EQ(GetRemoteConfigInt(RETRY_AD_TIME), 3);
    EXPECT_TRUE(GetRemoteConfigBoolean(RATING_POPUP));
    FetchRemoteValues(
        R"({"retry_ad_time": 9, "half": "2.5", "rating_popup": "Off", "zero": "0", "language_enable": ""})");
    EXPECT_EQ(GetRemoteConfigInt(RETRY_AD_TIME), 3);
    Activate();
    EXPECT_EQ(GetRemoteConfigInt(RETRY_AD_TIME), 9);
    EXPECT_EQ(GetRemoteConfigInt({"zero", 1}), 0);
    EXPECT_EQ(GetRemoteConfigInt({"half", 3}), 3);
    // The second argument answers for a value that is present but is no integer: "2.5" gives 7
    // here, and without that argument the key's own 3. A key without any value still gives its own
    // default, so "unheard_of" gives 3 and not 7.
    EXPECT_EQ(GetRemoteConfigInt({"half", 3}, 7), 7);
    EXPECT_EQ(GetRemoteConfigInt({"unheard_of", 3}, 7), 3);
    EXPECT_FLOAT_EQ(GetRemoteConfigFloat({"half", 0}), 2.5f);
    EXPECT_FALSE(GetRemoteConfigBoolean(RATING_POPUP));
    EXPECT_TRUE(GetRemoteConfigBoolean({"half", true})) << "neither yes nor no";
    EXPECT_TRUE(GetEnableLanguages().empty());
}

TEST_F(RemoteConfig, ShippedValuesLieBetweenTheDefaultsAndThePlayersFile) {
    Resources::Mount("RemoteConfig", {{FILE_NAME, R"({"a": 2, "b": 2})"}});
    EXPECT_EQ(GetRemoteConfigInt({"a", 1}), 2) << "before any fetch";
    // The fetch brings "a" alone, so "a" rises to 3, "b" keeps the 2 of the mounted file, and "c",
    // which is in neither, gives the 1 of its key.
    UseRemoteValues(R"({"a": 3})");
    EXPECT_EQ(GetRemoteConfigInt({"a", 1}), 3);
    EXPECT_EQ(GetRemoteConfigInt({"b", 1}), 2);
    EXPECT_EQ(GetRemoteConfigInt({"c", 1}), 1);
    Resources::Unmount("RemoteConfig");
}

TEST_F(RemoteConfig, AFetchCallsBackOnceUnlessThatWasTakenBack) {
    std::string heard;
    InitializeFirebaseAndStart([&] { heard += "forgotten "; });
    // Taken back before the world has run, so the wait below has to use up its 0.2 seconds with
    // nothing heard.
    ClearCallback();
    EXPECT_FALSE(Await(
        m_World, [&] { return !heard.empty(); }, 0.2));
    InitializeFirebaseAndStart([&] { heard += "fetched"; });
    EXPECT_TRUE(Await(m_World, [&] { return !heard.empty(); }));
    // Leaves time for a second call, which would make the text "fetchedfetched".
    m_World.Run(0.1);
    EXPECT_EQ(heard, "fetched");
}

TEST_F(RemoteConfig, ATestBuildHasSomeKeysOfItsOwn) {
    FetchRemoteValues(R"({"btn_leaderboard": 1, "test_btn_leaderboard": 2, "shop_tab": 3})");
    Activate();
    EXPECT_EQ(GetRemoteConfigInt(BTN_LEADERBOARD), 1);
    Constants::TEST_MODE = true;
    EXPECT_EQ(GetRemoteConfigInt(BTN_LEADERBOARD), 2);
    // There is no "test_" twin of this key among the values, so it keeps its ordinary one in test
    // mode too.
    EXPECT_EQ(GetRemoteConfigInt(SHOP_TAB), 3);
}

TEST_F(RemoteConfig, BrokenTablesGiveWayToTheBuiltInOnes) {
    const auto builtIn = GetUserSegmentFilter();
    EXPECT_TRUE(builtIn.configs.Has("default"));
    EXPECT_EQ(GetArenaHeroBotConfig().level.size(), 2u);
    // Both tables come as JSON inside a string. The first breaks off, the second parses but has a
    // number where a list belongs.
    FetchRemoteValues(R"({"user_segment_filter": "{\"purchase_count\": ", "arena_hero_bot": "{\"level\": 3}"})");
    Activate();
    EXPECT_EQ(GetUserSegmentFilter().configs.size(), builtIn.configs.size());
    EXPECT_EQ(GetArenaHeroBotConfig().level.size(), 2u);
    // The same table is also accepted as a plain object instead of a string.
    FetchRemoteValues(R"({"user_segment_filter": {"purchase_count": 4}})");
    Activate();
    EXPECT_EQ(GetUserSegmentFilter().purchase_count, 4);
}

TEST_F(RemoteConfig, AnEmptyValueIsNotAMissingOne) {
    EXPECT_EQ(GetRemoteConfigValue(UPGRADE_CONFIG), R"({"type":"ad","fprice":"0"})");
    EXPECT_EQ(GetRemoteConfigInt(KEY_APP_VERSION), 64);
    // The set's name is built from the version, 64, until a value under the key for that version
    // names another.
    EXPECT_EQ(GetConfigSetName(), "update_64");
    UseRemoteValues(R"({"upgrade_config": "", "user_segment_filter": "", "configset_android_64": "winter"})");
    // The plain getter hands out the empty text, whereas the segment filter falls back to its
    // built-in table for it.
    EXPECT_EQ(GetRemoteConfigValue(UPGRADE_CONFIG), "");
    EXPECT_TRUE(GetUserSegmentFilter().configs.Has("default"));
    UseRemoteValues(R"({"configset_android_64": "spr)"); // a fetch that fails changes nothing
    EXPECT_EQ(GetConfigSetName(), "winter");
}
