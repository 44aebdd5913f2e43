/*
 * Decides whether a room may be built or upgraded, and how far a running build has come. A level
 * of zero or less means not yet built, and then the room's own config gives the price instead of
 * the formulas by level.
 */
#include "economy/RoomRules.h"

#include "data/facade/Config.h"
#include "engine/values/Number.h"
#include "framework/Formulas.h"

namespace RoomRules {

static int OfLevel(const char* setting, int roomLevel) {
    return ToInt(std::floor(MyUtils::ParseConfigFunc(setting, "0", {"room_level"})({double(roomLevel)})));
}

bool IsLocked(const DBPlayerRoom& room, const DBRoomConfig& config) {
    return room.level <= 0 && config.unlock_level > 0;
}

int GetGoldUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config) {
    return room.level <= 0 ? config.gold : OfLevel("room_gold_func", room.level);
}

int GetHighestLevel(const DBRoomConfig& config, int playerLevel) {
    return ToInt(std::floor(MyUtils::ParseFuncOr(config.level_func, "0", {"player_level"})({double(playerLevel)})));
}

bool CanUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config, int playerLevel) {
    if (room.is_upgrading || playerLevel < config.unlock_level) return false;
    return room.level <= 0 || (config.can_upgrade && room.level < GetHighestLevel(config, playerLevel));
}

Build GetBuild(const DBPlayerRoom& room, const DBRoomConfig& config) {
    Build build;
    build.minutes = std::max(OfLevel("room_time_func", room.level), 0);
    const double sinceStart = room.time_start ? (Time::UtcNow() - *room.time_start) / 60 : 0;
    // Minutes saved by videos count like time waited. The clamp keeps a clock that was set back
    // from giving negative progress, and a long absence from exceeding the build.
    build.passed = std::clamp(room.ad_time + ToInt(sinceStart), 0, build.minutes);
    build.adCut = std::max(OfLevel("room_ads_time_func", room.level), DBHelper::GetConfigInt("min_ads_time", -1));
    const int fullPrice = room.level <= 0 ? config.ruby_unlock : OfLevel("room_ruby_func", room.level);
    // Multiplying first matters in whole numbers: 50 ruby with 15 of 60 minutes left is 750 / 60 =
    // 12.
    if (!build.IsDone()) build.ruby = std::max(fullPrice * (build.minutes - build.passed) / build.minutes, 0);
    return build;
}

}
