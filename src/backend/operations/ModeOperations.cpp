/*
 * Ties the strike and survival operations to OfflineLogic. GetSurvivalChest goes to
 * GetSurvialChest, whose name is spelled without the second v.
 */
#include "backend/operations/ModeOperations.h"

#include "economy/modes/ModeActions.h"

namespace APIHelper {

COMPUTED_BY(GetStrikeData, OfflineLogic::GetStrikeData)
COMPUTED_BY(StartStrikeMission, OfflineLogic::StartStrikeMission)
COMPUTED_BY(FinishStrikeMission, [](int missionId, int heroClass, int next_mission_id) {
    // The logic takes a fourth argument that the operation doesn't offer, so a finish made through
    // this operation is always a complete one.
    return OfflineLogic::FinishStrikeMission(missionId, heroClass, next_mission_id, /*isComplete*/ true);
})
COMPUTED_BY(BoostStrikeMission, OfflineLogic::BoostStrikeMission)
COMPUTED_BY(GetSurvivalData, OfflineLogic::GetSurvivalData)
COMPUTED_BY(StartSurvivalMission, OfflineLogic::StartSurvivalMission)
COMPUTED_BY(FinishSurvivalMission, OfflineLogic::FinishSurvivalMission)
COMPUTED_BY(BoostSurvivalMission, OfflineLogic::BoostSurvivalMission)
COMPUTED_BY(GetSurvivalChest, OfflineLogic::GetSurvialChest)

}
