#pragma once
#include "backend/records/FeatureResponses.h"

// A room's level starts, and is finished by "normal" (its time is over), "ads" or "ruby".
namespace OfflineLogic {
UpgradeRoomResponse UpgradeRoom(int roomId);
UpgradeRoomResponse CompleteUpgradeRoom(int roomId, const Text& openType);
}
