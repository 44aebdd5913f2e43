#pragma once
#include "framework/SingletonObject.h"

struct DBUpdateTask;

// Sends the queue of changes in the background: one at a time, the oldest first. A change leaves the queue once the
// backend has taken it; without an answer it waits in its place.
class UpdateTaskMgr : public SingletonObject<UpdateTaskMgr> {
    COMPONENT(UpdateTaskMgr)
public:
    using ResultCallback = std::function<void(bool ok)>;

    bool pauseTask = false; // others hold the queue with it

    static UpdateTaskMgr* getInstance() { return SingletonObject::getInstance("UpdateTaskMgr"); }
    void Init() {} // the manager begins with its first getInstance()
    void CheckTask();
    void ImmediatelyRunTask(ResultCallback callback); // told of every result from now on
    void ClearCallback();
    static void Logout(); // back to the splash screen; token, player and queue stay

    // Queues a row. An "override" one isn't added while another says the same and isn't being sent.
    static void CreateTask(const Text& name_code, const Text& type, const Text& data);

protected:
    void OnStart() override;
};
