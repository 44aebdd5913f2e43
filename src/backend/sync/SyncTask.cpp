#include "backend/sync/SyncTask.h"

#include "backend/sync/UpdateTaskMgr.h"

static std::vector<const SyncTask*>& All() {
    static std::vector<const SyncTask*> all;
    return all;
}

SyncTask::SyncTask(const char* name, const char* type, const char* path, Body body)
    : name(name), type(type), path(path), body(body) {
    All().push_back(this);
}

const SyncTask* SyncTask::Find(std::string_view name) {
    const auto found = std::ranges::find_if(All(), [&](const SyncTask* task) { return task->name == name; });
    return found == All().end() ? nullptr : *found;
}

void SyncTask::Queue(const Text& data) const { UpdateTaskMgr::CreateTask(name, type, data); }
