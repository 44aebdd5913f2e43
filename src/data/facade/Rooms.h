#pragma once
#include "data/store/DBQueries.h"

// The rooms of the base, and the crafting in them.
namespace DBHelper {

constexpr auto GetListRoom = DBQueries::GetListRoom;
constexpr auto GetRoomConfigById = DBQueries::GetRoomConfigById;
Row<DBPlayerRoom> GetPlayerRoom(int roomId); // made up at its first level when missing

constexpr auto GetListComposeMaterialConfigs = DBQueries::GetListComposeMaterialConfigs;
constexpr auto GetComposeMaterialConfig = DBQueries::GetComposeMaterialConfig;
constexpr auto GetListComposeGearConfigs = DBQueries::GetListComposeGearConfigs;
constexpr auto GetComposeGearConfig = DBQueries::GetComposeGearConfig;
constexpr auto GetListPendingComposeMaterial = &DBQueries::GetPendingPlayerComposeMaterials;
constexpr auto GetListPendingComposeGears = &DBQueries::GetPendingPlayerComposeGears;
constexpr auto GetPlayerComposeMaterialByUid = DBQueries::GetPlayerComposeMaterialByUid;
constexpr auto GetPlayerComposeGearByUid = DBQueries::GetPlayerComposeGearByUid;

}
