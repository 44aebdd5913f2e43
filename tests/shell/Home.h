/*
 * Stores a player with gold, stamina and a hero, and offers steps for entering the home scene and
 * checking a layout. Notices and the weekly gift are put off in the constructor, before a scene is
 * loaded, so that they don't get in a test's way.
 */
#pragma once
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "economy/items/NewItems.h"
#include "engine/draw/Screen.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/layout/CheckLayout.h"
#include "engine/ui/pointer/Finger.h"
#include "support/HomeNotices.h"
#include "support/WeeklyGift.h"

// A player of level 3 with one hero, in the game's own content.
class Home : public testing::Test {
protected:
    Home() {
        Time::SetWallClock(DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 12}, DateTime::Kind::Utc));
        save->id = 1;
        save->level = 3;
        save->playerId = DBHelper::GetPlayerId();
        save->gold = 123456;
        // The last refill lies five hours back, so stamina is due as soon as the game looks.
        save->stamina = DBStamina{DBStamina::kRegenerates, 50, Time::UtcNow().AddHours(-5)};
        DBHelper::ReplaceGameData(save);
        DBHelper::SavePlayerHeros({NewItems::Hero(2)});
        KeepNoticesFor("none");
        PutOffWeeklyGift();
    }
    static void Run(double seconds) { World::Get().Run(seconds); }
    template <class T>
    static std::vector<std::string> Complaints() {
        // A T must exist in the world by now, since the result of the search is used unchecked.
        return CheckLayout(*Object::FindOfType<T>()->GetObject());
    }
    static void Enter() {
        EXPECT_TRUE(Resources::LoadScene("Home"));
        World::Get().Run(0.5);
    }

    // Opened before the constructor's body runs, which already reads and writes rows.
    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    Row<DBGameData> save = std::make_shared<DBGameData>();
};
