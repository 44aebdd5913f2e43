/*
 * Declares the operations that record, pass, complete and reset daily missions, and their event
 * counterparts.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"

// Daily missions and events.
namespace APIHelper {
extern Local<RecordTaskResponse(const Text& action, int dailyMissionId, int count)> RecordTask;
// Gives the same response type as CompleteDailyMission but also needs an open_type.
extern Local<CompleteDailyMissionResponse(int daily_mission_id, const Text& open_type)> PassDailyMission;
extern Local<CompleteDailyMissionResponse(int daily_mission_id)> CompleteDailyMission;
extern Local<ResetDailyMissionResponse(int daily_mission_id)> ResetDailyMission;
extern Local<EventGetListTaskResponse()> GetPlayerEventTasks;
extern Local<EventRecordTaskResponse(const Text& action)> RecordEventTask;
extern Local<EventCompleteTaskResponse(int task_id)> CompleteEventTask;
// Names the task by its action, whereas CompleteEventTask takes a task_id.
extern Local<EventPassTaskRubyResponse(const Text& action)> EventPassTaskRuby;
extern Local<EventBuyStoreResponse(int store_id, int buy_time)> EventBuyStore;
}
