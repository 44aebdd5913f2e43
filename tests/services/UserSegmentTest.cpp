/*
 * Checks which segment a player falls into and which ad settings follow from it. Each test feeds a
 * user_segment_filter through the real fetch and activation, changes the save or the wall clock,
 * and asks for the segment again. Purchases, watched ads, level, a running event and a long
 * absence all bear on the answer. The settings are then read from the group named after the
 * segment, or from the default group.
 */
#include "data/facade/Rows.h"
#include "economy/Economy.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "framework/Constants.h"
#include "framework/GamePlayerPrefs.h"
#include "services/MyFirebase.h"
#include "services/UserSegmentUtils.h"
#include "support/Await.h"

namespace {

class UserSegment : public Economy {
protected:
    UserSegment() {
        Time::SetWallClock(kNoon);
        APIHelper::PLAYER_TOKEN = "1|a secret";
    }
    ~UserSegment() override {
        APIHelper::PLAYER_TOKEN = "";
        std::filesystem::remove(m_File);
        Preferences::DeleteAll();
    }
    // The filter is pasted in as a JSON object, so it must be valid JSON by itself; formulas
    // inside it may be broken.
    void Configure(const std::string& filter) {
        Files::Write(m_File, R"({"user_segment_filter":)" + filter + "}");
        const Job fetch = MyFirebase::InitAsync();
        ASSERT_TRUE(Await(World::Get(), [&] { return fetch->isDone.load(); }));
        MyFirebase::Activate();
    }
    static Text Segment() { return UserSegmentUtils::GetUserSegment(Save().get()); }

    const DateTime kNoon = DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 12}, DateTime::Kind::Utc);
    std::string m_File = Resources::PersistentFolder() + "/" + MyFirebase::FILE_NAME;
};

}

TEST_F(UserSegment, FollowsWhatThePlayerDid) {
    // The ads needed for "reward" grow with the level: without a formula one ad is enough at level
    // 5 but not at level 8. With level-3, level 5 asks for 5 - 3 = 2 ads, so one ad gives "inter"
    // and two give "reward".
    const struct {
        const char *filter, *segment;
        int purchases, ads, level;
    } cases[] = {
        {"{}", "iap", 1, 0, 8},
        {"{}", "inter", 0, 1, 8},
        {"{}", "reward", 0, 1, 5},
        {"{}", "reward", 0, 2, 8},
        {R"({"ad_watch_func":"level-3"})", "default", 0, 9, 2},
        {R"({"ad_watch_func":"level-3"})", "inter", 0, 1, 5},
        {R"({"ad_watch_func":"level-3"})", "reward", 0, 2, 5},
        {R"({"ad_watch_func":"level-(3"})", "inter", 0, 1, 8}, // broken: as if there were none
    };
    for (const auto& c : cases) {
        Configure(c.filter);
        Save()->data->purchase_count = c.purchases;
        Save()->data->ad_watched = c.ads;
        Save()->level = c.level;
        EXPECT_EQ(Segment(), c.segment) << c.filter << c.level;
        DBHelper::SaveGameData(Save());
        // Saving has to leave the same segment in the record.
        EXPECT_EQ(Save()->data->user_segment, c.segment);
    }
}

TEST_F(UserSegment, ARunningEventCountsWhenItsFormulaSaysSo) {
    DBEvent event;
    event.id = event.eventId = 1;
    event.show = true;
    // The event lasts 30 minutes and has 20 left, so total/left is 30/20 = 1.5, which counts as
    // yes. The broken formula leaves the event out, and the player keeps the "reward" of this
    // save.
    event.show_date = event.start_date = kNoon.AddMinutes(-10);
    event.end_date = kNoon.AddMinutes(20);
    Add(event);
    for (const auto& [formula, segment] : {std::pair{"event_time_left/20", "reward"},
                                           {"event_total_time/event_time_left", "reward_event"},
                                           {"bronze_token+", "reward"}}) {
        Configure(R"({"event_segment_check_func":")" + std::string(formula) + "\"}");
        EXPECT_EQ(Segment(), segment) << formula;
    }
}

TEST_F(UserSegment, WhoWasAwayIsTreatedSoForAWhile) {
    Configure(R"({"offline_start":48,"offline_end":24})");
    const struct {
        int hoursSinceTheFirst;
        // The absence ends at hour 48 + 24 = 72, counted from the first opening and not from the
        // return at hour 50: 72 is still inside, 73 is not. The openings build on each other, so
        // their order matters.
        const char* segment;
    } opens[] = {{0, "reward"}, {50, "reward_offline"}, {72, "reward_offline"}, {73, "reward"}, {80, "reward"}};
    for (const auto& open : opens) {
        Time::SetWallClock(kNoon.AddHours(open.hoursSinceTheFirst));
        UserSegmentUtils::CheckEnterSegmentOffline();
        EXPECT_EQ(Segment(), open.segment) << open.hoursSinceTheFirst;
    }
}

TEST_F(UserSegment, SettingsFallBackToTheDefaultGroup) {
    Configure(R"({"configs":{"default":{"quit_game":7,"revive_type":2},"iap":{"interstitial_lose_arena":3}}})");
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::quit_game), 7);
    EXPECT_EQ(UserSegmentUtils::GetReviveType(), 2);
    Save()->data->purchase_count = 1;
    // A purchase moves the player to the "iap" group. That group exists, so what it lacks is not
    // taken from the default group: quit_game becomes 0 and the revive type 1.
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::quit_game), 0);
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::interstitial_lose_arena), 3);
    EXPECT_EQ(UserSegmentUtils::GetReviveType(), 1);
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(static_cast<SegmentConfigType>(16)), 0);
}
