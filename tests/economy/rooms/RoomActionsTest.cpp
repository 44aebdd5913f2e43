/*
 * Checks how a room grows: an upgrade is started for gold and finished after an hour, at once for
 * rubies, or sooner with ads. Each row sets the player and the room, calls one action and compares
 * code, holdings and backend changes. Refused actions must cost nothing and send nothing.
 */
#include "data/facade/Rooms.h"
#include "economy/Economy.h"

namespace {

class RoomActions : public Economy {
protected:
    RoomActions() {
        DBRoomConfig workshop;
        workshop.roomId = 4;
        workshop.unlock_level = 6;
        workshop.can_upgrade = workshop.watch_ads = true;
        workshop.gold = 600;
        workshop.ruby_unlock = 40;
        // The room may reach a quarter of the player's level: level 8 allows room level 2, level 7
        // doesn't. The unlock level counts separately, so player level 5 is refused even for the
        // first one.
        workshop.level_func = "player_level/4";
        Add(workshop);
        Configure("room_time_func", "60");
        // The first level costs the room's own 600 gold, later ones follow this formula: 500 from
        // level 1, and 1000 from level 2, which is more than the 700 at hand.
        Configure("room_gold_func", "500*room_level");
        Configure("room_ruby_func", "20");
        Configure("room_ads_time_func", "15");
    }
    // Without minutesAgo no upgrade is running; with it, one was started that many minutes ago.
    static std::function<void()> Own(int playerLevel, int roomLevel, std::optional<int> minutesAgo = {}) {
        return [=] {
            Save()->level = playerLevel;
            Save()->gold = 700;
            Save()->ruby = 30;
            const auto room = DBHelper::GetPlayerRoom(4);
            room->level = roomLevel;
            room->is_upgrading = minutesAgo.has_value();
            room->time_start = Time::UtcNow().AddMinutes(-minutesAgo.value_or(0));
            DBHelper::AddNewItem(room);
        };
    }
    static int Level() { return DBHelper::GetPlayerRoom(4)->level; }
};

}

TEST_F(RoomActions, GrowARoomForGoldAndTimeOrRubies) {
    const auto start = [&] { return Code(APIHelper::UpgradeRoom, 4); };
    const auto finish = [&](const char* type) {
        return [this, type] { return Code(APIHelper::CompleteUpgradeRoom, 4, type); };
    };
    const char* both = "update_game_data update_room";
    // Rubies pay for the time that is left: 45 of 60 minutes cost 40 * 45 / 60 = 30, all the
    // player has, while 47 minutes cost more than 31.
    const Case cases[] = {
        {"the first level", Own(6, 0), start, 0, "level 6, gold 100, ruby 30", both},
        {"for beginners", Own(5, 0), start, ErrorCode::ROOM_NOT_ENOUGH_LEVEL, "level 5, gold 700, ruby 30", ""},
        {"the next one", Own(8, 1), start, 0, "level 8, gold 200, ruby 30", both},
        {"at its limit", Own(7, 1), start, ErrorCode::ROOM_NOT_ENOUGH_LEVEL, "level 7, gold 700, ruby 30", ""},
        {"too dear", Own(12, 2), start, ErrorCode::ROOM_NOT_ENOUGH_GOLD, "level 12, gold 700, ruby 30", ""},
        {"twice", Own(8, 1, 5), start, ErrorCode::ROOM_NOT_UPGRADEABLE, "level 8, gold 700, ruby 30", ""},
        {"in time", Own(8, 0, 60), finish("normal"), 0, "level 8, gold 700, ruby 30", both},
        {"too early", Own(8, 0, 59), finish("normal"), ErrorCode::ROOM_TIME_NOT_ENOUGH, "level 8, gold 700, ruby 30",
         ""},
        {"at once", Own(8, 0, 15), finish("ruby"), 0, "level 8, gold 700", both},
        {"too few rubies", Own(8, 0, 13), finish("ruby"), ErrorCode::ROOM_NOT_ENOUGH_RUBY, "level 8, gold 700, ruby 30",
         ""},
        {"nothing", Own(8, 1), finish("normal"), ErrorCode::ROOM_NOT_UPGRADEABLE, "level 8, gold 700, ruby 30", ""},
    };
    for (const Case& c : cases) Check(c);

    // Half an hour is left, and each ad takes off 15 minutes. The first call succeeds without
    // finishing, and the second brings the rest to zero and raises the level.
    Own(8, 0, 30)();
    EXPECT_EQ(finish("ads")(), 0); // a quarter of an hour less
    EXPECT_EQ(Level(), 0);
    EXPECT_EQ(finish("ads")(), 0);
    EXPECT_EQ(Level(), 1);
}
