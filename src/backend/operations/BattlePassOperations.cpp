/*
 * Ties the battle pass operations to the OfflineLogic functions of the same names, from starting a
 * season to claiming rewards.
 */
#include "backend/operations/BattlePassOperations.h"

#include "economy/tasks/BattlePassActions.h"

namespace APIHelper {

COMPUTED_BY(StartBPSeason, OfflineLogic::StartBPSeason)
COMPUTED_BY(RecordBPTask, OfflineLogic::RecordBPTask)
COMPUTED_BY(ClaimBPTask, OfflineLogic::ClaimBPTask)
COMPUTED_BY(ClaimBPReward, OfflineLogic::ClaimBPReward)
COMPUTED_BY(ByPassBP, OfflineLogic::ByPassBP)

}
