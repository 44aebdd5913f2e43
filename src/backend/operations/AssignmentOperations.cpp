/*
 * Ties the assignment operations to the OfflineLogic functions of the same names, so a rename on
 * either side must be carried over here.
 */
#include "backend/operations/AssignmentOperations.h"

#include "economy/assignments/AssignmentActions.h"

namespace APIHelper {

COMPUTED_BY(GetAssignments, OfflineLogic::GetAssignments)
COMPUTED_BY(StartAssignment, OfflineLogic::StartAssignment)
COMPUTED_BY(CompleteAssignment, OfflineLogic::CompleteAssignment)
COMPUTED_BY(CompleteAssignmentAd, OfflineLogic::CompleteAssignmentAd)
COMPUTED_BY(ResetAllAssignment, OfflineLogic::ResetAllAssignment)

}
