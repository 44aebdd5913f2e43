#include "backend/operations/AssignmentOperations.h"

#include "backend/operations/NotBuilt.h"

namespace APIHelper {

COMPUTED_BY(GetAssignments, NotBuilt)
COMPUTED_BY(StartAssignment, NotBuilt)
COMPUTED_BY(CompleteAssignment, NotBuilt)
COMPUTED_BY(CompleteAssignmentAd, NotBuilt)
COMPUTED_BY(ResetAllAssignment, NotBuilt)

}
