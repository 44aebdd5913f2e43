/*
 * Checks how remote settings travel from a JSON file to the typed getters of MyFirebase. A test
 * writes the file where the fetch looks for it, waits for the fetch to end and then activates the
 * values, since fetched values stay unseen until then. What did not arrive, or does not fit its
 * type, gives way to a built-in value or to the fallback in the call.
 */
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "framework/Constants.h"
#include "services/ArenaHeroBotConfig.h"
#include "services/MyFirebase.h"
#include "services/UserSegmentUtils.h"
#include "support/Await.h"

namespace {

class RemoteConfig : public testing::Test {
protected:
    ~RemoteConfig() override {
        std::filesystem::remove(m_File);
        Constants::TEST_MODE = false;
    }
    // Ends with the fetch and leaves Activate to the test, so that a test can look at the state
    // between the two steps.
    void Arrive(const std::string& values) {
        Files::Write(m_File, values);
        const Job fetch = MyFirebase::InitAsync();
        ASSERT_TRUE(Await(m_World, [&] { return fetch->isDone.load(); }));
    }

    World m_World;
    std::string m_File = Resources::PersistentFolder() + "/" + MyFirebase::FILE_NAME;
};

}

TEST_F(RemoteConfig, ValuesCountOnceTheyAreActivatedAndFit) {
    // The built-in 3 goes before the caller's -1.
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("retry_ad_time", -1), 3);
    Arrive(
        R"({"retry_ad_time": 9, "tut_level": "2.5", "rating_popup": "Off", "popup_shop": "0", "language_enable": ""})");
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("retry_ad_time", -1), 3);
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("retry_ad_time", -1), 9);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("popup_shop", 1), 0);
    // "2.5" is no whole number, so the caller's 7 comes back and not a truncated 2.
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("tut_level", 7), 7);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("auto_receive_reward", 0), 0);
    EXPECT_FALSE(MyFirebase::GetRemoteConfigBoolean("rating_popup", true));
    EXPECT_TRUE(MyFirebase::GetRemoteConfigBoolean("unheard_of", true));
    EXPECT_FLOAT_EQ(MyFirebase::GetRemoteConfigFloat("ad_close_wait", 0), 1.5f);
    EXPECT_TRUE(MyFirebase::GetEnableLanguages().empty());
}

TEST_F(RemoteConfig, ATestBuildHasSomeKeysOfItsOwn) {
    Arrive(R"({"btn_leaderboard": 1, "test_btn_leaderboard": 2, "shop_tab": 3})");
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("btn_leaderboard", 0), 1);
    Constants::TEST_MODE = true;
    // The test_ key is looked up at each read: nothing is activated again between the two answers.
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("btn_leaderboard", 0), 2);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("shop_tab", 0), 3);
}

TEST_F(RemoteConfig, BrokenTablesGiveWayToTheBuiltInOnes) {
    const auto builtIn = MyFirebase::GetUserSegmentFilter();
    EXPECT_TRUE(builtIn.configs.Has("default"));
    EXPECT_EQ(MyFirebase::GetArenaHeroBotConfig().level.size(), 2u);
    // The first table is cut off in its middle; the second parses, but its level is a number where
    // a list belongs.
    Arrive(R"({"user_segment_filter": "{\"purchase_count\": ", "arena_hero_bot": "{\"level\": 3}"})");
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetUserSegmentFilter().configs.size(), builtIn.configs.size());
    EXPECT_EQ(MyFirebase::GetArenaHeroBotConfig().level.size(), 2u);
    // A table may also come as a plain object instead of JSON inside a string.
    Arrive(R"({"user_segment_filter": {"purchase_count": 4}})");
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetUserSegmentFilter().purchase_count, 4);
}
