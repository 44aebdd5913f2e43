#include "backend/operations/ModeOperations.h"

#include "backend/operations/NotBuilt.h"

namespace APIHelper {

COMPUTED_BY(GetStrikeData, NotBuilt)
COMPUTED_BY(StartStrikeMission, NotBuilt)
COMPUTED_BY(FinishStrikeMission, NotBuilt)
COMPUTED_BY(BoostStrikeMission, NotBuilt)
COMPUTED_BY(GetSurvivalData, NotBuilt)
COMPUTED_BY(StartSurvivalMission, NotBuilt)
COMPUTED_BY(FinishSurvivalMission, NotBuilt)
COMPUTED_BY(BoostSurvivalMission, NotBuilt)
COMPUTED_BY(GetSurvivalChest, NotBuilt)

}
