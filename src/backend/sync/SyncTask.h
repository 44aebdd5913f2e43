#pragma once
#include "engine/json/JsonWithoutZones.h"
#include "engine/values/Text.h"

namespace TaskConstant {
constexpr int TASK_STATUS_PENDING = 0;
constexpr int TASK_STATUS_COMPLETE = 1;
constexpr int TASK_STATUS_FAILED = 2;                 // this version can't send it
inline constexpr char TYPE_INCREMENT[] = "increment"; // carries what changed; each is sent, in order
inline constexpr char TYPE_OVERRIDE[] = "override";   // only names a thing; its state is read when it is sent
}

// A kind of change that the backend hears of: where it goes and what is sent. They know each other by name, as the rows
// of the queue do.
class SyncTask {
public:
    // What is sent for a row's data, as it is by then; null when the thing is gone and there is nothing to send. An
    // "increment" is first sent as it was told.
    using Body = Text (*)(const Text& data);
    static Text AsStored(const Text& data) { return data; }

    SyncTask(const char* name, const char* type, const char* path, Body body = AsStored);
    SyncTask(const SyncTask&) = delete;
    static const SyncTask* Find(std::string_view name);

    const char* const name;
    const char* const type;
    const char* const path; // below the backend's address
    const Body body;

protected:
    void Queue(const Text& data) const;
};

// Those that the game queues itself are called with what changed, in the transaction of the change.
template <const char* Type, class... Changed>
class QueuedTask : public SyncTask {
public:
    QueuedTask(const char* name, const char* path, Body body = AsStored) : SyncTask(name, Type, path, body) {}
    void operator()(const Changed&... changed) const {
        if constexpr (sizeof...(Changed) == 0)
            Queue("");
        else
            Queue(DataOf(changed...));
    }

private:
    static Text DataOf(const Text& key) { return key; }
    template <class T>
    static Text DataOf(const T& changed) {
        return json::ToTextWithoutZones(changed);
    }
};
