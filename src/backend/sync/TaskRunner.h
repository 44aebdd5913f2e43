#pragma once
#include "backend/api/APIService.h"
#include "data/records/UpdateTask.h"

class SyncTask;

// Sends one row of the queue.
namespace TaskRunner {
using OnComplete = APIService::OnUpdated;
void Run(const SyncTask& task, const Row<DBUpdateTask>& row, OnComplete onComplete);
bool IsQueued(const Row<DBUpdateTask>& row); // false once the local player was replaced
}
