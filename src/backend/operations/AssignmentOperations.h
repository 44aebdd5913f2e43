/*
 * Declares the operations that list, start, complete and reset assignments.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"

// Assignments.
namespace APIHelper {
extern Local<GetAssignmentResponse(const List<int>& listAssignment, bool shouldReload)> GetAssignments;
extern Local<StartAssignmentResponse(int assignMentId, const List<Text>& heroUIds)> StartAssignment;
// Shares its response type with CompleteAssignmentAd, which takes no open_type, so callers can
// handle both results alike.
extern Local<CompleteAssignmentResponse(int assignMentId, const Text& open_type)> CompleteAssignment;
extern Local<CompleteAssignmentResponse(int assignMentId)> CompleteAssignmentAd;
extern Local<ResetAllAssignmentResponse(const List<int>& listAssignment)> ResetAllAssignment;
}
