#include "backend/sync/TaskRunner.h"

#include "backend/account/NewPlayer.h"
#include "backend/sync/TaskCreator.h"
#include "data/state/PlayerToken.h"
#include "data/store/DBService.h"

bool TaskRunner::IsQueued(const Row<DBUpdateTask>& row) {
    return ReadRow<DBUpdateTask>({{"id", ToSql(row->id.value_or(0))}}) != nullptr;
}

void TaskRunner::Run(const SyncTask& task, const Row<DBUpdateTask>& row, OnComplete onComplete) {
    if (&task == &TaskCreator::AddTaskCreatePlayer) return NewPlayer::Register(row, std::move(onComplete));
    const Text token = APIHelper::GetPlayerToken();
    if (token.empty()) return onComplete({.errorCode = ErrorCode::kNoAnswer});
    // One that was refused may come after later changes of the same thing.
    const bool isAsTold = row->type == TaskConstant::TYPE_INCREMENT && row->retry_count == 0;
    const Text body = isAsTold ? row->data : task.body(row->data);
    if (body.IsNull()) return onComplete({.ok = true});
    APIService::getInstance()->V2_BaseUpdate(token, task.path, body, std::move(onComplete));
}
