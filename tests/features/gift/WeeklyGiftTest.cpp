/*
 * Checks a seven-day gift run, from the rule that picks the day up to the popup on the home
 * screen. The tests move the wall clock, claim through APIHelper::ClaimDailyGift and ask
 * GiftRun::Current afresh after a change instead of keeping an old run. The popup tests start with
 * ComeHome and press the buttons by name, with Videos::End deciding whether the ad was watched.
 */
#include "backend/operations/GiftOperations.h"
#include "economy/tasks/DailyGift.h"
#include "engine/input/Input.h"
#include "features/AtTheFair.h"
#include "features/gift/PopupWeeklyGift.h"
#include "support/HomeNotices.h"
#include "support/Videos.h"
#include "support/WeeklyGift.h"

namespace {

struct WeeklyGift : AtTheFair {
    WeeklyGift() { OfferWeeklyGift(); }
};

TEST_F(WeeklyGift, OffersTheDayOfTheRun) {
    // Below zero, as 0 is the first day of a run.
    constexpr int kNothing = -1;
    // Days count from `start`. With claims on 0 and 1, day 2 is missed, so day 3 offers 0 again. A
    // claim on day 5 then is day 0 of a new run, and day 6 offers 1.
    const struct {
        const char* what;
        std::vector<int> claimedOn;
        int today, offered;
    } cases[] = {
        {"a run begins with its first claim", {}, 9, 0},
        {"once a day", {0}, 0, kNothing},
        {"the next day", {0}, 1, 1},
        {"the last day", {0, 1, 2, 3, 4, 5}, 6, 6},
        {"a finished run", {0, 1, 2, 3, 4, 5, 6}, 7, 0},
        {"a broken run", {0, 1}, 3, 0},
        {"the run after a broken one", {0, 1, 5}, 6, 1},
        {"before the first day", {3}, 2, kNothing},
        {"the clock was a year ahead once", {365}, 0, 0},
    };
    const DateTime start = Time::UtcNow();
    for (const auto& c : cases) {
        OfferWeeklyGift();
        for (const int day : c.claimedOn) {
            Time::SetWallClock(start.AddDays(day));
            APIHelper::ClaimDailyGift(GiftRun::Current("week").TodaysGift(), /*isDoubled*/ false, Time::LocalNow());
        }
        DBHelper::ForgetEverything();
        Time::SetWallClock(start.AddDays(c.today));
        const GiftRun run = GiftRun::Current("week");
        EXPECT_EQ(run.CanClaim() ? run.TodaysGift()->day : kNothing, c.offered) << c.what;
    }
}

TEST_F(WeeklyGift, GreetsOnceADayAndAVideoDoublesIt) {
    Videos::Offer();
    ComeHome();
    for (const bool isWatched : {false, true}) {
        // The second pass still sees 5000, so the video that was broken off paid nothing.
        EXPECT_EQ(save->gold, 5000);
        Press("btnWatchAd");
        Videos::End(isWatched);
    }
    World::Get().Run(3);
    CloseReveal();
    // 5000 plus twice the 300 of the first day.
    EXPECT_EQ(save->gold, 5600);
    EXPECT_EQ(GiftRun::Current("week").TodaysGift()->rewards->gold, 300);
    EXPECT_TRUE(Finger::IsShown("bgTime"));
    EXPECT_FALSE(Finger::IsShown("btnWatchAd"));
    Press("btnReceive");
    ComeHome();
    EXPECT_FALSE(IsOpen("PopupWeeklyGift"));
    EXPECT_FALSE(HasDot("btnWeeklyGift"));

    Press("btnWeeklyGift");
    Pass(24);
    Press("btnReceive");
    EXPECT_EQ(save->data->skillpoint, 10) << "left open over midnight";
}

TEST_F(WeeklyGift, AVideoOverMidnightPaysTheDayOfThePress) {
    Videos::Offer();
    for (int day = 0; day < 2; day++, Pass(24))
        APIHelper::ClaimDailyGift(GiftRun::Current("week").TodaysGift(), false, Time::LocalNow());
    // The day changes at local midnight, while the wall clock is set in UTC.
    const DateTime midnight = Time::LocalNow().Date().AddDays(1).ToUtc();
    Time::SetWallClock(midnight.AddSeconds(-20));
    ComeHome();
    Press("btnWatchAd");
    Time::SetWallClock(midnight.AddSeconds(20));
    Videos::End(/*isWatched*/ true);
    const GiftRun run = GiftRun::Current("week");
    // Two days are claimed above, so the press falls on index 2. The video ends on index 3, which
    // must stay open for a claim of its own.
    EXPECT_TRUE(run.HasCheck(run.days[2]->day));
    EXPECT_EQ(run.today, 3);
    EXPECT_TRUE(run.CanClaim());
}

TEST_F(WeeklyGift, AFlightToTheWestKeepsTheRun) {
    const auto live = [](const char* zone, const char* noon) {
        setenv("TZ", zone, 1);
        tzset();
        SetClock(noon);
    };
    // 03:00 UTC is noon in Tokyo and 22:00 UTC is noon in Honolulu, so the player lives through 1,
    // 2 and 3 March. Converted to Honolulu time, the claims would lie on 28 February and 1 March,
    // and the run would be broken.
    for (const char* noon : {"2026-03-01 03:00:00", "2026-03-02 03:00:00"}) {
        live("Asia/Tokyo", noon);
        APIHelper::ClaimDailyGift(GiftRun::Current("week").TodaysGift(), false, Time::LocalNow());
    }
    live("Pacific/Honolulu", "2026-03-03 22:00:00");
    DBHelper::ForgetEverything();
    EXPECT_EQ(GiftRun::Current("week").today, 2);
    unsetenv("TZ");
    tzset();
}

TEST_F(WeeklyGift, AChestLeadsToTheChests) {
    // The chest is the third gift, so two days are claimed first.
    for (int day = 0; day < 2; day++, Pass(24))
        APIHelper::ClaimDailyGift(GiftRun::Current("week").TodaysGift(), false, Time::LocalNow());
    ComeHome();
    Press("btnReceive");
    World::Get().Run(3);
    Press("btnGotoChest");
    World::Get().Run(2);
    EXPECT_FALSE(IsOpen("PopupWeeklyGift"));
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");
}

TEST_F(WeeklyGift, TheHomesOtherGreetingsWaitUntilItIsClosed) {
    KeepNoticesFor("all");
    ComeHome();
    EXPECT_FALSE(IsOpen("PopupHomeNotice"));
    for (const bool isDown : {true, false}) Input::FeedKey(Key::Escape, isDown);
    World::Get().Run(1);
    EXPECT_FALSE(IsOpen("PopupWeeklyGift"));
    EXPECT_TRUE(IsOpen("PopupHomeNotice"));
    EXPECT_TRUE(HasDot("btnWeeklyGift")) << "closed without a claim";
}

}
