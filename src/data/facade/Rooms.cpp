/*
 * Finds the player's row of a room or makes up an unsaved one.
 */
#include "data/facade/Rooms.h"

#include "data/facade/NewRow.h"
#include "engine/core/Time.h"

Row<DBPlayerRoom> DBHelper::GetPlayerRoom(int roomId) {
    return OrNewRow(DBQueries::GetPlayerRoom(roomId), [&](DBPlayerRoom& row) {
        const auto config = GetRoomConfigById(roomId);
        row.room_ref_id = roomId;
        // Without configuration the level is 0, which IsRoomBuilt takes as not built.
        row.level = config ? config->level_init : 0;
        row.time_start = Time::UtcNow();
    });
}
