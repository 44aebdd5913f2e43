#pragma once
#include "data/facade/Rooms.h"
#include "data/records/PlayerInventory.h"
#include "data/records/ShopConfig.h"
#include "economy/kit/TimedJob.h"

// How rooms grow: every level costs gold and time. An unbuilt one has level 0.
namespace RoomRules {
bool IsLocked(const DBPlayerRoom& room, const DBRoomConfig& config);
bool IsLocked(HomeRoom room);
bool HasBuiltAny(); // of those that aren't there from the start
int GetGoldUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config);
int GetNextLevel(const DBRoomConfig& config, int playerLevel); // the highest that this player may build
bool CanUpgrade(const DBPlayerRoom& room, const DBRoomConfig& config, int playerLevel); // whatever it costs

TimedJob GetBuild(const DBPlayerRoom& room, const DBRoomConfig& config);
}
