#include "backend/operations/TaskOperations.h"

#include "backend/operations/NotBuilt.h"

namespace APIHelper {

COMPUTED_BY(RecordTask, NotBuilt)
COMPUTED_BY(PassDailyMission, NotBuilt)
COMPUTED_BY(CompleteDailyMission, NotBuilt)
COMPUTED_BY(ResetDailyMission, NotBuilt)
COMPUTED_BY(GetPlayerEventTasks, NotBuilt)
COMPUTED_BY(RecordEventTask, NotBuilt)
COMPUTED_BY(CompleteEventTask, NotBuilt)
COMPUTED_BY(EventPassTaskRuby, NotBuilt)
COMPUTED_BY(EventBuyStore, NotBuilt)

}
