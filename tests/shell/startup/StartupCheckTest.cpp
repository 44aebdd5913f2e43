/*
 * Checks what StartupCheck::CheckOnOpenGame does when the game opens: it renews the daily stamina
 * and counters, moves rewarded mails into the save, tells the backend the advertising id and drops
 * tokens. The tests set up the save and the preferences, call the check directly without a splash
 * screen, and read both again. Where it matters that a change was really stored,
 * DBHelper::ForgetEverything comes before the reading.
 */
#include "shell/startup/StartupCheck.h"

#include "data/state/PlayerToken.h"
#include "economy/Economy.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "support/Await.h"
#include "support/Backend.h"

class StartupCheckTest : public Economy {};

TEST_F(StartupCheckTest, ANewDayRefillsStaminaAndCountsOnce) {
    Configure("stamina_max", "100");
    DBWatchAdReward ad;
    ad.location = "shop";
    Add(ad);
    // The rows build on each other, as each is compared with the date that the one before it left.
    // One second before midnight nothing changes; at midnight the day counts. The very first start
    // refills but counts no day. Stamina of 120 lies above the maximum of 100 and must not be cut
    // down to it.
    const struct {
        const char* now;
        int staminaBefore, staminaAfter, days;
        int adsAfter;
        const char* tasks;
    } cases[] = {
        {"2026-03-01 10:00:00", 40, 100, 0, 0, "update_game_data"}, // the first start ever
        {"2026-03-01 23:59:59", 40, 40, 0, 3, ""},
        {"2026-03-02 00:00:00", 40, 100, 1, 0, "update_game_data"},
        {"2026-03-03 00:00:00", 120, 120, 2, 0, "update_game_data"},
    };
    const std::string adsKey = std::string(GamePlayerPrefs::PREF_WATCH_ADS_COUNT) + "shop";
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_CURRENT_GAME_DATE, "");
    Save()->data = DBUserProperty();
    for (const auto& c : cases) {
        SCOPED_TRACE(c.now);
        Time::SetWallClock({DateTime::Parse(c.now)->ticks, DateTime::Kind::Utc});
        // Empties the queue for each row, so that Tasks() lists only what this one check has
        // queued.
        DBService::ReplaceItems(Rows<DBUpdateTask>::Empty());
        Save()->stamina = DBStamina{.type = DBStamina::kRegenerates, .value = c.staminaBefore};
        GamePlayerPrefs::SetInt(adsKey, 3);
        Save()->chest_time =
            ChestTime{.chest_wood = ChestTimeWoodData{.free_open = 3, .ads_open = 3, .last_ads_open = Time::UtcNow()},
                      .chest_gold = ChestTimeData{.free_open = 3},
                      .chest_premium = ChestPremiumData{.ads_open = 3}};
        StartupCheck::CheckOnOpenGame();
        EXPECT_EQ(Save()->stamina->value, c.staminaAfter);
        EXPECT_EQ(Save()->data->login_day_count, c.days);
        EXPECT_EQ(GamePlayerPrefs::GetInt(adsKey), c.adsAfter);
        EXPECT_EQ(Save()->chest_time->chest_premium->ads_open, c.adsAfter);
        const ChestTime& chests = *Save()->chest_time;
        // The other counters of the chests follow the same rule: 0 on a new day, still 3 within
        // the same day.
        for (const int count :
             {chests.chest_wood->free_open, chests.chest_wood->ads_open, chests.chest_gold->free_open})
            EXPECT_EQ(count, c.adsAfter);
        EXPECT_TRUE(chests.chest_wood->last_ads_open) << "a box's wait goes on";
        EXPECT_EQ(Tasks(), c.tasks);
    }
}

TEST_F(StartupCheckTest, RewardedMailsMoveIntoTheSaveRow) {
    GamePlayerPrefs::SetString(GamePlayerPrefs::MAIL_REWARD_RECEIVE, "3,5");
    // The trigger makes each insert into the save table fail. The preference must keep "3,5"
    // through the failed check, because the second check takes the mails from there. So it may be
    // cleared only once the row is written; the other order would lose them.
    Database::Get().Run("create trigger full before insert on DBGameData begin select raise(abort, 'full'); end");
    EXPECT_THROW(StartupCheck::CheckOnOpenGame(), std::exception);
    Database::Get().Run("drop trigger full");
    StartupCheck::CheckOnOpenGame();
    DBHelper::ForgetEverything();
    EXPECT_EQ(Save()->data->mail_rewards, "3,5");
    EXPECT_EQ(GamePlayerPrefs::GetString(GamePlayerPrefs::MAIL_REWARD_RECEIVE), "");
}

TEST_F(StartupCheckTest, TheBackendHearsOfTheAdvertisingIdUntilItHasIt) {
    // The first check gets a status 500, so the id must not count as known and the second check
    // sends it again. After the success a third check sends nothing, which keeps the count at two.
    constexpr char kPath[] = "/player/update_player_data";
    const auto isKnown = [] { return GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_SENT_ADS_ID_TO_SERVER) == 1; };
    Backend backend;
    APIHelper::SetPlayerToken(Backend::TokenOf(1));
    backend.On(kPath, {.status = 500});
    StartupCheck::CheckOnOpenGame();
    ASSERT_TRUE(Await(World::Get(), [&] { return backend.Count(kPath) == 1; }));
    EXPECT_FALSE(Await(World::Get(), isKnown, 0.1));

    backend.On(kPath, {.body = R"({"success":1})"});
    StartupCheck::CheckOnOpenGame();
    EXPECT_TRUE(Await(World::Get(), isKnown));
    EXPECT_EQ(backend.Requests().back().body,
              R"({"advertisingId":")" + GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_ADVERTISING_ID) + R"("})");
    // Both attempts must carry the same id; one made anew for each attempt would differ here.
    EXPECT_EQ(backend.Requests().back().body, backend.Requests().front().body);
    StartupCheck::CheckOnOpenGame();
    EXPECT_FALSE(Await(
        World::Get(), [&] { return backend.Count(kPath) > 2; }, 0.1));
    APIHelper::ClearPlayerToken();
}

TEST_F(StartupCheckTest, TokensGoWhenNoEventRuns) {
    Save()->tokens = {{"silver", 3}};
    StartupCheck::CheckOnOpenGame();
    DBHelper::ForgetEverything();
    EXPECT_TRUE(Save()->tokens.empty());
}
