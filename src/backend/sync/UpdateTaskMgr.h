#pragma once
#include "data/records/UpdateTask.h"
#include "framework/objects/SingletonObject.h"

struct UpdateResult;

// Sends the queue of changes in the background: one at a time, the oldest first but the save row last. A change waits
// in its place through every outage; one that was refused too often is left behind until the next start.
class UpdateTaskMgr : public SingletonObject<UpdateTaskMgr> {
    COMPONENT(UpdateTaskMgr)
public:
    using ResultCallback = std::function<void(bool ok)>;

    bool pauseTask = false; // others hold the queue with it

    static UpdateTaskMgr* getInstance() { return SingletonObject::getInstance("UpdateTaskMgr"); }
    void Init(); // at each start, once the database is open and before the log-in
    void CheckTask();
    void ImmediatelyRunTask(ResultCallback callback); // the callback hears of every result from now on
    void ClearCallback() { taskResultCallback = nullptr; }
    // Sends all that waits, one straight after the other, also in a pause and also what was left behind. False when the
    // backend can't be reached or is too slow; what it refuses to the last try holds nothing up.
    void SendAll(ResultCallback onFinish);
    static void LeavePlayer(); // the menus let go of whoever plays, for the splash screen to come
    static void Logout();      // to the splash screen; token, player and queue stay

    // Queues a row. An "override" one isn't added while another will tell the same.
    static void CreateTask(const Text& name_code, const Text& type, const Text& data);

protected:
    void OnStart() override;

private:
    static bool WillBeTold(const Text& name_code, const Text& data);
    void Poll();
    bool IsHeld() const;
    Routine DoCheckTask();
    void Send(const Row<DBUpdateTask>& row);
    bool IsSending(const Row<DBUpdateTask>& row) const { return m_Sending && m_Sending->id == row->id; }
    void CountAnswer(const Row<DBUpdateTask>& row, const UpdateResult& result);
    void SendNextOfAll();
    void EndSendingAll(bool ok);
    void TellResult(bool ok) const;
    void OnTaskComplete(const UpdateResult& result);
    void AskToLogOut(int errorCode);

    float m_Interval = 0; // seconds between polls
    bool m_IsReading = false;
    Row<DBUpdateTask> m_Sending;
    std::vector<Row<DBUpdateTask>> m_Stuck; // neither taken nor refused: the first m_StuckTimes in a row, then others
    int m_StuckTimes = 0;
    Ref<Component> m_Question;      // the dialog that asks to log out, while it is open
    bool m_RestsUntilLogin = false; // he has closed it by its X
    ResultCallback taskResultCallback;
    ResultCallback m_OnAllSent; // while all are being sent
    double m_GivesUpAt = 0;     // of real time
};
