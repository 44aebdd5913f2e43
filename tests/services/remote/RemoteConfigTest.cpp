#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "framework/settings/Constants.h"
#include "services/remote/ArenaHeroBotConfig.h"
#include "services/remote/MyFirebase.h"
#include "services/remote/UserSegmentUtils.h"
#include "support/RemoteValues.h"

namespace {

class RemoteConfig : public testing::Test {
protected:
    ~RemoteConfig() override { Constants::TEST_MODE = false; }

    World m_World;
};

}

TEST_F(RemoteConfig, ValuesCountOnceTheyAreActivatedAndFit) {
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("retry_ad_time", -1), 3);
    FetchRemoteValues(
        R"({"retry_ad_time": 9, "tut_level": "2.5", "rating_popup": "Off", "popup_shop": "0", "language_enable": ""})");
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("retry_ad_time", -1), 3);
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("retry_ad_time", -1), 9);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("popup_shop", 1), 0);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("tut_level", 7), 7);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("auto_receive_reward", 0), 0);
    EXPECT_FALSE(MyFirebase::GetRemoteConfigBoolean("rating_popup", true));
    EXPECT_FALSE(MyFirebase::GetRemoteConfigBoolean("unheard_of", true));
    EXPECT_TRUE(MyFirebase::GetRemoteConfigBoolean("tut_level", true)) << "neither yes nor no";
    EXPECT_FLOAT_EQ(MyFirebase::GetRemoteConfigFloat("ad_close_wait", 0), 1.5f);
    EXPECT_TRUE(MyFirebase::GetEnableLanguages().empty());
}

TEST_F(RemoteConfig, AFetchCallsBackOnceUnlessThatWasTakenBack) {
    std::string heard;
    MyFirebase::InitializeFirebaseAndStart([&] { heard += "forgotten "; });
    MyFirebase::ClearCallback();
    EXPECT_FALSE(Await(
        m_World, [&] { return !heard.empty(); }, 0.2));
    MyFirebase::InitializeFirebaseAndStart([&] { heard += "fetched"; });
    EXPECT_TRUE(Await(m_World, [&] { return !heard.empty(); }));
    m_World.Run(0.1);
    EXPECT_EQ(heard, "fetched");
}

TEST_F(RemoteConfig, ATestBuildHasSomeKeysOfItsOwn) {
    FetchRemoteValues(R"({"btn_leaderboard": 1, "test_btn_leaderboard": 2, "shop_tab": 3})");
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("btn_leaderboard", 0), 1);
    Constants::TEST_MODE = true;
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("btn_leaderboard", 0), 2);
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("shop_tab", 0), 3);
}

TEST_F(RemoteConfig, BrokenTablesGiveWayToTheBuiltInOnes) {
    const auto builtIn = MyFirebase::GetUserSegmentFilter();
    EXPECT_TRUE(builtIn.configs.Has("default"));
    EXPECT_EQ(MyFirebase::GetArenaHeroBotConfig().level.size(), 2u);
    FetchRemoteValues(R"({"user_segment_filter": "{\"purchase_count\": ", "arena_hero_bot": "{\"level\": 3}"})");
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetUserSegmentFilter().configs.size(), builtIn.configs.size());
    EXPECT_EQ(MyFirebase::GetArenaHeroBotConfig().level.size(), 2u);
    FetchRemoteValues(R"({"user_segment_filter": {"purchase_count": 4}})");
    MyFirebase::Activate();
    EXPECT_EQ(MyFirebase::GetUserSegmentFilter().purchase_count, 4);
}

TEST_F(RemoteConfig, AnEmptyValueIsNotAMissingOne) {
    EXPECT_EQ(MyFirebase::GetRemoteConfigValue("upgrade_config"), R"({"type":"ad","fprice":"0"})");
    EXPECT_EQ(MyFirebase::GetRemoteConfigInt("android_version", 0), 64);
    EXPECT_EQ(MyFirebase::GetConfigSetName(), "update_64");
    UseRemoteValues(R"({"upgrade_config": "", "user_segment_filter": "", "configset_android_64": "winter"})");
    EXPECT_EQ(MyFirebase::GetRemoteConfigValue("upgrade_config"), "");
    EXPECT_TRUE(MyFirebase::GetUserSegmentFilter().configs.Has("default"));
    UseRemoteValues(R"({"configset_android_64": "spr)"); // a fetch that fails changes nothing
    EXPECT_EQ(MyFirebase::GetConfigSetName(), "winter");
}
