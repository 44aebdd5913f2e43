#include "backend/UpdateTaskMgr.h"

#include "backend/SyncTask.h"
#include "data/store/DBService.h"
#include "framework/SimpleLog.h"
#include "services/MyFirebase.h"

REFLECT_COMPONENT(UpdateTaskMgr, Component, FIELDS(), METHODS())

static int MostRetries() { return MyFirebase::GetRemoteConfigInt("sync_max_retry", 5); }

void UpdateTaskMgr::CreateTask(const Text& name_code, const Text& type, const Text& data) {
    SimpleLog::Log("Create task", name_code, type);
    if (type == TaskConstant::TYPE_OVERRIDE &&
        !DBService::GetPendingTaskByNameCode(name_code, type, data, MostRetries()).empty())
        return;
    const auto task = std::make_shared<DBUpdateTask>();
    task->name_code = name_code;
    task->type = type;
    task->data = data;
    DBService::InsertNew(task);
}
void UpdateTaskMgr::OnStart() {}
