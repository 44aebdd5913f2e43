/*
 * Checks how a new guest is set up and how periods and events depend on the clock. InitData runs
 * twice over an existing player, and everything is forgotten before reading, so the stored state
 * must be the guest's each time. The second test fixes the date and moves an event's end around
 * the present moment.
 */
#include "economy/kit/OfflineMgr.h"

#include "data/facade/Heroes.h"
#include "data/state/PlayerToken.h"
#include "economy/Economy.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"

class OfflineMgrTest : public Economy {};

TEST_F(OfflineMgrTest, ANewGuestReplacesWhoeverWasHere) {
    Save()->gold = 900;
    DBHelper::SaveGameData(Save());
    APIHelper::SetPlayerToken("7|secret");
    Text firstHero;
    for (int i = 0; i < 2; i++) {
        OfflineMgr::InitData();
        DBHelper::ForgetEverything();
        EXPECT_EQ(APIHelper::GetPlayerToken(), "");
        EXPECT_EQ(DBHelper::GetPlayer()->username, "Guest");
        EXPECT_EQ(Holdings(), "level 1, revive 1, stamina 100, material 500");
        EXPECT_EQ(Tasks(), "create_player update_game_data update_hero_id");
        const auto heroes = DBHelper::GetListPlayerHeros();
        ASSERT_EQ(heroes.size(), 1u);
        // Puts the new uid in place of the previous one and compares the two, so the second round
        // proves that the hero was made anew.
        EXPECT_NE(std::exchange(firstHero, heroes[0]->uid), heroes[0]->uid);
    }
}

TEST_F(OfflineMgrTest, PeriodsAndEventsFollowTheClock) {
    Time::SetWallClock(DateTime::Of({.year = 2000, .month = 1, .day = 2}, DateTime::Kind::Utc));
    EXPECT_EQ(BattlePassUtils::GetCurrentBPTaskFrame("season"), "h_4");
    Configure("bp_daily_time_frame", "24");
    EXPECT_EQ(BattlePassUtils::GetCurrentBPTaskFrame("daily"), "h_1");

    DBEvent event;
    event.show = true;
    event.start_date = Time::UtcNow().AddHours(-1);
    // An event that ends right now is already over.
    event.end_date = Time::UtcNow();
    Add(event);
    EXPECT_FALSE(EventUtils::HasRunningEvent());
    event.end_date = Time::UtcNow().AddHours(1);
    Add(event);
    EXPECT_TRUE(EventUtils::HasRunningEvent());
}
