#include "backend/operations/TaskOperations.h"

#include "backend/operations/NotBuilt.h"
#include "economy/daily/DailyMissionActions.h"

namespace APIHelper {

COMPUTED_BY(RecordTask, OfflineLogic::RecordTask)
COMPUTED_BY(PassDailyMission, OfflineLogic::PassDailyMission)
COMPUTED_BY(CompleteDailyMission, OfflineLogic::CompleteDailyMission)
COMPUTED_BY(ResetDailyMission, OfflineLogic::ResetDailyMission)
COMPUTED_BY(GetPlayerEventTasks, NotBuilt)
COMPUTED_BY(RecordEventTask, NotBuilt)
COMPUTED_BY(CompleteEventTask, NotBuilt)
COMPUTED_BY(EventPassTaskRuby, NotBuilt)
COMPUTED_BY(EventBuyStore, NotBuilt)

}
