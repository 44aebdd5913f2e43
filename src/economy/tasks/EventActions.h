#pragma once
#include "backend/records/FeatureResponses.h"

// The claim and the purchase don't ask whether they are due: their callers ask EventUtils just before.
namespace OfflineLogic {
EventGetListTaskResponse GetPlayerEventTasks();
EventRecordTaskResponse RecordEventTask(const Text& actions); // with commas between them
EventCompleteTaskResponse CompleteEventTask(int taskId);
EventPassTaskRubyResponse EventPassTaskRuby(const Text& action); // one step
EventBuyStoreResponse EventBuyStore(int storeId, int purchases);
}
