/*
 * Starts and finishes the timed upgrade of a room. UpgradeRoom takes the gold and marks the row as
 * upgrading from now on; CompleteUpgradeRoom asks RoomRules::GetBuild where that job stands and
 * lets Advance work out what the chosen way of finishing does. Both open a Transaction first and
 * end with Save inside Commit, so the answer carries the same rows that were stored.
 */
#include "economy/rooms/RoomActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/rooms/RoomRules.h"

namespace OfflineLogic {

static constexpr char kLocation[] = "upgrade_room";
static constexpr Price::Codes kLack{.gold = ErrorCode::ROOM_NOT_ENOUGH_GOLD, .ruby = ErrorCode::ROOM_NOT_ENOUGH_RUBY};
static constexpr JobCodes kCodes{.tooEarly = ErrorCode::ROOM_TIME_NOT_ENOUGH,
                                 .noAds = ErrorCode::ROOM_ADS_NOT_ENABLE,
                                 .unknownType = ErrorCode::ROOM_UNKNOWN_OPEN_TYPE,
                                 .lack = kLack};

static UpgradeRoomResponse Save(const Row<DBGameData>& save, const Row<DBPlayerRoom>& room) {
    KeepGameData(save);
    DBHelper::AddNewItem(room);
    TaskCreator::AddTaskUpdateRoom(room);
    return Done<UpgradeRoomResponse>({.game_data = save, .player_room = room});
}

UpgradeRoomResponse UpgradeRoom(int roomId) {
    Transaction all;
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto save = DBHelper::GetGameData();
    if (!config || !save) return Refusal{ErrorCode::ROOM_NOT_FOUND};
    const auto room = DBHelper::GetPlayerRoom(roomId);
    if (save->level < config->unlock_level) return Refusal{ErrorCode::ROOM_NOT_ENOUGH_LEVEL};
    // An unbuilt room passes even when its config has no can_upgrade, because that flag counts
    // only from level 1 on.
    if (room->is_upgrading || (room->level > 0 && !config->can_upgrade))
        return Refusal{ErrorCode::ROOM_NOT_UPGRADEABLE};
    // Running builds and unlock_level were dealt with above, so this catches the cap: a built room
    // already at the highest level that the player's level allows.
    if (!RoomRules::CanUpgrade(*room, *config, save->level)) return Refusal{ErrorCode::ROOM_NOT_ENOUGH_LEVEL};
    const Price price = Price::Gold(RoomRules::GetGoldUpgrade(*room, *config));
    if (const auto lack = price.Check(kLack)) return *lack;

    price.Pay(kLocation, {{"room_id", std::to_string(roomId)}, {"room_level", std::to_string(room->level)}});
    // ad_time belongs to one build. Left over from the last one, it would count as minutes already
    // passed in this one.
    room->ad_time = 0;
    room->time_start = Time::UtcNow();
    room->is_upgrading = true;
    return all.Commit(Save(save, room));
}

UpgradeRoomResponse CompleteUpgradeRoom(int roomId, const Text& openType) {
    Transaction all;
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto save = DBHelper::GetGameData();
    if (!config || !save) return Refusal{ErrorCode::ROOM_NOT_FOUND};
    const auto room = DBHelper::GetPlayerRoom(roomId);
    if (!room->is_upgrading) return Refusal{ErrorCode::ROOM_NOT_UPGRADEABLE};

    const auto step = Advance(RoomRules::GetBuild(*room, *config), openType, kCodes, kLocation,
                              {{"room_id", std::to_string(roomId)}});
    if (step.refusal) return *step.refusal;
    // A step may only shorten the wait. The row is saved in that case too, so the minutes add up
    // over several calls until one of them finishes the job.
    room->ad_time += step.adMinutes;
    if (step.isFinished) {
        room->is_upgrading = false;
        room->level++;
    }
    return all.Commit(Save(save, room));
}

}
