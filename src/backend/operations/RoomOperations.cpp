/*
 * Ties the two room operations to the OfflineLogic functions of the same names.
 */
#include "backend/operations/RoomOperations.h"

#include "economy/rooms/RoomActions.h"

namespace APIHelper {

COMPUTED_BY(UpgradeRoom, OfflineLogic::UpgradeRoom)
COMPUTED_BY(CompleteUpgradeRoom, OfflineLogic::CompleteUpgradeRoom)

}
