/*
 * Ties the daily mission and event operations to the OfflineLogic functions of the same names.
 * RecordTask and RecordEventTask are separate operations, so recording one kind of task doesn't go
 * through the other.
 */
#include "backend/operations/TaskOperations.h"

#include "economy/daily/DailyMissionActions.h"
#include "economy/tasks/EventActions.h"

namespace APIHelper {

COMPUTED_BY(RecordTask, OfflineLogic::RecordTask)
COMPUTED_BY(PassDailyMission, OfflineLogic::PassDailyMission)
COMPUTED_BY(CompleteDailyMission, OfflineLogic::CompleteDailyMission)
COMPUTED_BY(ResetDailyMission, OfflineLogic::ResetDailyMission)
COMPUTED_BY(GetPlayerEventTasks, OfflineLogic::GetPlayerEventTasks)
COMPUTED_BY(RecordEventTask, OfflineLogic::RecordEventTask)
COMPUTED_BY(CompleteEventTask, OfflineLogic::CompleteEventTask)
COMPUTED_BY(EventPassTaskRuby, OfflineLogic::EventPassTaskRuby)
COMPUTED_BY(EventBuyStore, OfflineLogic::EventBuyStore)

}
