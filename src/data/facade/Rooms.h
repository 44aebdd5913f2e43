#pragma once
#include "data/store/DBQueries.h"

// By their number in the configuration.
enum class HomeRoom { Chest = 1, Equipment, Inventory, Craft, DailyMission, Assignment, Smelter, Pvp };

// The rooms of the base, and the crafting in them.
namespace DBHelper {

constexpr auto GetListRoom = DBQueries::GetListRoom;
constexpr auto GetRoomConfigById = DBQueries::GetRoomConfigById;
Row<DBPlayerRoom> GetPlayerRoom(int roomId); // made up at its first level when missing
inline int GetRoomLevel(HomeRoom room) { return GetPlayerRoom(static_cast<int>(room))->level; }
inline bool IsRoomBuilt(HomeRoom room) { return GetRoomLevel(room) > 0; }

constexpr auto GetListComposeMaterialConfigs = DBQueries::GetListComposeMaterialConfigs;
constexpr auto GetComposeMaterialConfig = DBQueries::GetComposeMaterialConfig;
constexpr auto GetListComposeGearConfigs = DBQueries::GetListComposeGearConfigs;
constexpr auto GetComposeGearConfig = DBQueries::GetComposeGearConfig;
constexpr auto GetListPendingComposeMaterial = &DBQueries::GetPendingPlayerComposeMaterials;
constexpr auto GetListPendingComposeGears = &DBQueries::GetPendingPlayerComposeGears;
constexpr auto GetPlayerComposeMaterialByUid = DBQueries::GetPlayerComposeMaterialByUid;
constexpr auto GetPlayerComposeGearByUid = DBQueries::GetPlayerComposeGearByUid;

}
