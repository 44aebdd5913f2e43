/*
 * Checks which segment a player falls into, judged by purchases, ads watched, level, running
 * events, time away and overriding flags, and which settings that segment then gets. A test
 * configures the filter, changes the shared save, clock or flags, and calls Segment(), which works
 * the answer out from the present state. The formulas in the filter are text that the operator
 * supplies, so broken ones are tried as well and must act as if they were absent.
 */
#include "data/facade/Rows.h"
#include "economy/Economy.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/remote/MyFirebase.h"
#include "services/remote/UserSegmentUtils.h"
#include "support/RemoteValues.h"

namespace {

class UserSegment : public Economy {
protected:
    // kNoon is declared further down but can be used here, since members are initialised before
    // the constructor's body runs.
    UserSegment() {
        Time::SetWallClock(kNoon);
        APIHelper::PLAYER_TOKEN = "1|a secret";
    }
    // The token and the preferences live outside the fixture and would otherwise still be there
    // for the next test.
    ~UserSegment() override {
        APIHelper::PLAYER_TOKEN = "";
        Preferences::DeleteAll();
    }
    // The filter is pasted in as raw JSON, so a caller can pass an object or, as one broken case
    // does, a quoted string.
    static void Configure(const std::string& filter) { UseRemoteValues(R"({"user_segment_filter":)" + filter + "}"); }
    static Text Segment() { return UserSegmentUtils::GetUserSegment(Save().get()); }

    const DateTime kNoon = DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 12}, DateTime::Kind::Utc);
};

}

TEST_F(UserSegment, FollowsWhatThePlayerDid) {
    // A purchase outweighs the rest. With the formula "level-3", level 5 gives 2: one ad stays
    // below it and means "inter", two reach it and mean "reward". At level 2 the formula gives -1,
    // and even nine ads leave the player in "default".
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
        {R"("{broken")", "inter", 0, 1, 8},
    };
    for (const auto& c : cases) {
        Configure(c.filter);
        Save()->data->purchase_count = c.purchases;
        Save()->data->ad_watched = c.ads;
        Save()->level = c.level;
        EXPECT_EQ(Segment(), c.segment) << c.filter << c.level;
        // Once stored, the save has to carry the same segment in its own data.
        DBHelper::SaveGameData(Save());
        EXPECT_EQ(Save()->data->user_segment, c.segment);
    }
}

TEST_F(UserSegment, ARunningEventCountsWhenItsFormulaSaysSo) {
    DBEvent event;
    event.id = event.eventId = 1;
    event.show = true;
    // Ten minutes have passed and twenty are left, thirty in total. The second formula thus gives
    // 30/20 = 1.5 in any unit, and the event counts. The third is unfinished and leaves the plain
    // segment.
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
    // The gap of 50 hours is longer than the 48 of offline_start. The segment then holds up to
    // hour 72, which is 48 + 24, and is gone at 73; counted from the return at hour 50, it would
    // have lasted until 74.
    const struct {
        int hoursSinceTheFirst;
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
    // The purchase moves the player into "iap", which has a group of its own. From here on the
    // default group no longer helps out: quit_game, missing in "iap", gives 0 instead of 7, and
    // the revive type 1 instead of 2.
    Save()->data->purchase_count = 1;
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::quit_game), 0);
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::interstitial_lose_arena), 3);
    EXPECT_EQ(UserSegmentUtils::GetReviveType(), 1);
    EXPECT_EQ(UserSegmentUtils::GetAdSegmentInterValue(static_cast<SegmentConfigType>(16)), 0);
}

TEST_F(UserSegment, ATestBuildComesFirstThenACheatThenTheOperator) {
    UseRemoteValues(R"({"override_segment": "chosen"})");
    EXPECT_EQ(Segment(), "chosen");
    // The conditions pile up: the override stays while the hack flag and then the test mode are
    // added, so each answer shows the newer one winning over those before it.
    DBHelper::GetPlayer()->hack = 1;
    EXPECT_EQ(Segment(), "hack");
    Constants::TEST_MODE = true;
    EXPECT_EQ(Segment(), "test");
    Constants::TEST_MODE = false;
}

TEST_F(UserSegment, WhoPaysOrPlaysMuchIsAskedForRubies) {
    using enum MonetizationUserSegment;
    // The rows sit on the limits: 4 ads and 199 rubies are still Free, 5 ads make Ads, and 20 ads
    // or 200 rubies make MaybeIAP. A single purchase makes IAP.
    const struct {
        int purchases, ads, spent;
        MonetizationUserSegment kind;
    } cases[] = {{0, 4, 199, Free}, {0, 5, 0, Ads}, {0, 20, 0, MaybeIAP}, {0, 0, 200, MaybeIAP}, {1, 0, 0, IAP}};
    for (const auto& c : cases) {
        Save()->data->purchase_count = c.purchases;
        Save()->data->ad_watched = c.ads;
        Save()->data->ruby_spent = c.spent;
        EXPECT_EQ(MonetizationManager::GetMonetizationUserSegment(), c.kind) << c.ads << " " << c.spent;
        EXPECT_EQ(MonetizationManager::ShouldSpendRuby(), c.kind == MaybeIAP || c.kind == IAP);
    }
}
