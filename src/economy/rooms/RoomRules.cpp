/*
 * Works out from a room's row, its config and the tuning formulas what the next level costs, how
 * long it takes and whether it may be built. The formulas are fed the level that the room has now,
 * not the one it is growing to. GetBuild gathers the results into one TimedJob, and passes the
 * same wait to ShowTime and GetRubyUpgrade so that they agree on what is left.
 */
#include "economy/rooms/RoomRules.h"

#include "data/facade/Config.h"
#include "data/tuning/RoomTuning.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/Waits.h"

namespace RoomRules {

static int OfLevel(const Tuning::FormulaKey& formula, int roomLevel) {
    return ToInt(std::floor(MyUtils::ParseConfigFunc(formula)({double(roomLevel)})));
}

bool IsLocked(const DBPlayerRoom& room, const DBRoomConfig& config) {
    return room.level <= 0 && config.unlock_level > 0;
}

bool IsLocked(HomeRoom room) {
    const auto config = DBHelper::GetRoomConfigById(static_cast<int>(room));
    return config && IsLocked(*DBHelper::GetPlayerRoom(config->roomId), *config);
}

bool HasBuiltAny() {
    return std::ranges::any_of(DBHelper::GetListRoom(), [](const auto& config) {
        return config->unlock_level > 0 && !IsLocked(*DBHelper::GetPlayerRoom(config->roomId), *config);
    });
}

int GetGoldUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config) {
    return room.level <= 0 ? config.gold : OfLevel(Tuning::ROOM_GOLD_FUNC, room.level);
}

int GetNextLevel(const DBRoomConfig& config, int playerLevel) {
    // With the fallback "0" no built room can grow further, while CanUpgrade still lets an unbuilt
    // one be built, as it doesn't ask for this cap at level 0.
    return ToInt(std::floor(MyUtils::ParseFuncOr(config.level_func, "0", {"player_level"})({double(playerLevel)})));
}

bool CanUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config, int playerLevel) {
    if (room.is_upgrading || playerLevel < config.unlock_level) return false;
    return room.level <= 0 || (config.can_upgrade && room.level < GetNextLevel(config, playerLevel));
}

static int GetTimeWait(const DBPlayerRoom& room) { return std::max(OfLevel(Tuning::ROOM_TIME_FUNC, room.level), 0); }

static int GetAdsReduceTime(const DBPlayerRoom& room) {
    return std::max(OfLevel(Tuning::ROOM_ADS_TIME_FUNC, room.level), DBHelper::GetConfigInt(Tuning::MIN_ADS_TIME));
}

static int ShowTime(const DBPlayerRoom& room, int minutes) {
    if (!room.time_start) return 0;
    // Minutes cut by ads count like minutes waited, up to the whole wait: 30 from ads and 40
    // waited out of 60 give 60, not 70.
    return std::min(room.ad_time + ToInt(MyUtils::MinutesWaited(*room.time_start, minutes)), minutes);
}

static int GetRubyUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config, int minutes, int passed) {
    // A wait of 0 with 0 passed ends here as well, before the division below.
    if (passed >= minutes) return 0;
    const int fullPrice = room.level <= 0 ? config.ruby_unlock : OfLevel(Tuning::ROOM_RUBY_FUNC, room.level);
    // The price shrinks with the time left: 100 rubies for 60 minutes, of which 45 have passed,
    // come to 100 * 15 / 60 = 25.
    return std::max(ToInt(double(fullPrice) * (minutes - passed) / minutes), 0);
}

TimedJob GetBuild(const DBPlayerRoom& room, const DBRoomConfig& config) {
    const int minutes = GetTimeWait(room), passed = ShowTime(room, minutes);
    return {.minutes = minutes,
            .passed = double(passed),
            .ruby = GetRubyUpgrade(room, config, minutes, passed),
            .adCut = GetAdsReduceTime(room),
            .allowsAds = config.watch_ads};
}

}
