#pragma once
#include "backend/records/FeatureResponses.h"

// A job is finished by "normal" (its time is over), "ads" or "ruby". Whether it is free or running, its screen tests.
namespace OfflineLogic {
GetAssignmentResponse GetAssignments(const List<int>& draw, bool shouldReload); // a frame keeps its first draw
StartAssignmentResponse StartAssignment(int assignmentId, const List<Text>& heroUids);
CompleteAssignmentResponse CompleteAssignment(int assignmentId, const Text& openType);
CompleteAssignmentResponse CompleteAssignmentAd(int assignmentId);
ResetAllAssignmentResponse ResetAllAssignment(const List<int>& draw);
}
