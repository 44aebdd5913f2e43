/*
 * Declares the start and the completion of a room upgrade, which share one response type.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"

// The rooms of the home.
namespace APIHelper {
extern Local<UpgradeRoomResponse(int roomId)> UpgradeRoom;
extern Local<UpgradeRoomResponse(int roomId, const Text& openType)> CompleteUpgradeRoom;
}
