#pragma once
#include "backend/records/FeatureResponses.h"

// Whether a mission is due to be claimed or passed, its screen decides. A pass is by "ads" or "ruby".
namespace OfflineLogic {
RecordTaskResponse RecordTask(const Text& action, int dailyMissionId, int count);
CompleteDailyMissionResponse PassDailyMission(int dailyMissionId, const Text& openType);
CompleteDailyMissionResponse CompleteDailyMission(int dailyMissionId);
ResetDailyMissionResponse ResetDailyMission(int dailyMissionId);
}
