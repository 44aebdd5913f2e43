#include "backend/sync/UpdateTaskMgr.h"

#include "backend/account/NewPlayer.h"
#include "backend/api/ErrorMgr.h"
#include "backend/sync/TaskCreator.h"
#include "data/state/GameDataManager.h"
#include "data/store/DBService.h"
#include "engine/core/Notifications.h"
#include "engine/http/Network.h"
#include "framework/dialogs/PopupError.h"
#include "framework/objects/Notices.h"
#include "framework/objects/SimpleLog.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/remote/AccountKeys.h"

REFLECT_COMPONENT(UpdateTaskMgr, Component, FIELDS(), METHODS())

using namespace TaskConstant;

namespace {

constexpr float kFirstPoll = 5;

int MostRetries() { return GetRemoteConfigInt(MyFirebase::SYNC_MAX_RETRY); }

Row<DBUpdateTask> OldestPending(int mostRetries) {
    std::vector<Condition> where = {{"status", ToSql(TASK_STATUS_PENDING)}};
    if (mostRetries > 0) where.push_back({"retry_count", ToSql(mostRetries), Condition::Is::AtMost});
    const auto oldest = ReadRows<DBUpdateTask>(where, 1, "id");
    return oldest.empty() ? nullptr : oldest[0];
}

Job ReadOldestPending(const std::shared_ptr<Row<DBUpdateTask>>& into) {
    return RunJob([into, most = MostRetries()] { Database::WhileOpen([&] { *into = OldestPending(most); }); });
}

void SetStatus(const Row<DBUpdateTask>& row, int status) {
    row->status = status;
    DBService::UpdateItem(row);
}

}

void UpdateTaskMgr::CreateTask(const Text& name_code, const Text& type, const Text& data) {
    SimpleLog::Log("Create task", name_code, type);
    const UpdateTaskMgr* manager = Existing();
    const auto isWaiting = [&](const auto& row) {
        return !manager || !manager->m_Sending || manager->m_Sending->id != row->id;
    };
    if (type == TYPE_OVERRIDE &&
        std::ranges::any_of(DBService::GetPendingTaskByNameCode(name_code, type, data, MostRetries()), isWaiting))
        return;
    const auto row = std::make_shared<DBUpdateTask>();
    row->name_code = name_code;
    row->type = type;
    row->data = data;
    DBService::InsertNew(row);
}

void UpdateTaskMgr::Init() {
    NewPlayer::FinishInterruptedMove();
    Database::Get().Run("delete from DBUpdateTask where status = " + std::to_string(TASK_STATUS_COMPLETE));
    // Whoever plays offline for months has thousands of rows, and every action looks for duplicates.
    Database::Get().Run("create index if not exists pending_tasks on DBUpdateTask(name_code)");
}

void UpdateTaskMgr::OnStart() {
    m_Interval = float(std::max(1, GetRemoteConfigInt(MyFirebase::SYNC_DATA_INTERVAL)));
    CallLater(&UpdateTaskMgr::Poll, kFirstPoll);
}

void UpdateTaskMgr::Poll() {
    CallLater(&UpdateTaskMgr::Poll, m_Interval);
    Preferences::CatchUp();
    CheckTask();
}

void UpdateTaskMgr::ImmediatelyRunTask(ResultCallback callback) {
    taskResultCallback = std::move(callback);
    CheckTask();
}

void UpdateTaskMgr::CheckTask() {
    if (m_IsReading || m_Sending || IsHeld()) return SimpleLog::Log("Check task has task running");
    if (!Network::IsReachable()) return TellResult(false);
    StartRoutine(DoCheckTask());
}

Routine UpdateTaskMgr::DoCheckTask() {
    const auto oldest = std::make_shared<Row<DBUpdateTask>>();
    Job reading = ReadOldestPending(oldest);
    m_IsReading = true;
    try {
        co_await reading;
    } catch (const std::exception& error) {
        Log::Caught("sync queue", error.what());
    }
    m_IsReading = false;
    // Meanwhile somebody may have held the queue, or replaced the player.
    if (m_OnAllSent)
        SendNextOfAll();
    else if (*oldest && !IsHeld() && TaskRunner::IsQueued(*oldest))
        Send(*oldest);
}

void UpdateTaskMgr::SendAll(ResultCallback onFinish) {
    m_OnAllSent = std::move(onFinish);
    if (!m_IsReading) SendNextOfAll(); // else when the poll has read its row
}

// A row's success calls this again; the loop only passes over rows of an unknown kind.
void UpdateTaskMgr::SendNextOfAll() {
    bool isDone = false;
    World::Guard("sync queue", [&] {
        while (m_OnAllSent && !m_Sending && !isDone) {
            const auto row = OldestPending(MostRetries());
            isDone = !row;
            if (row) Send(row);
        }
    });
    if (!m_Sending) EndSendingAll(isDone);
}

void UpdateTaskMgr::EndSendingAll(bool ok) {
    if (const auto tell = std::exchange(m_OnAllSent, nullptr)) tell(ok);
}

void UpdateTaskMgr::Send(const Row<DBUpdateTask>& row) {
    const SyncTask* task = SyncTask::Find(row->name_code);
    if (!task) {
        Log::Error("No task runner for " + row->name_code);
        return SetStatus(row, TASK_STATUS_FAILED);
    }
    SimpleLog::Log("Check task:", row->name_code, row->type);
    m_Sending = row;
    try {
        TaskRunner::Run(*task, row, [self = Ref(this)](const UpdateResult& result) {
            bool isKept = false;
            World::Guard("sync queue", [&] {
                self->OnTaskComplete(result);
                isKept = true;
            });
            if (!result.ok || !isKept)
                self->EndSendingAll(false);
            else if (self->m_OnAllSent)
                self->SendNextOfAll();
        });
    } catch (...) {
        m_Sending = nullptr; // the next poll tries again
        throw;
    }
}

void UpdateTaskMgr::OnTaskComplete(const UpdateResult& result) {
    const auto [ok, errorCode, wasAnswered] = result;
    const auto row = std::exchange(m_Sending, nullptr);
    SimpleLog::Log("task complete", row->name_code, ok, errorCode);
    if (!TaskRunner::IsQueued(row)) return; // it was about a player who is gone
    const bool isNewPlayer = row->name_code == TaskCreator::AddTaskCreatePlayer.name; // everything else needs it
    if (ok) {
        SetStatus(row, TASK_STATUS_COMPLETE);
    } else if (wasAnswered && !isNewPlayer) {
        row->retry_count++;
        DBService::UpdateItem(row);
    }
    if (!ok && ErrorMgr::ShouldLogout(errorCode)) AskToLogOut(errorCode);
    TellResult(ok);
}

void UpdateTaskMgr::TellResult(bool ok) const {
    if (const auto tell = taskResultCallback) tell(ok); // a copy: it may clear itself
}

void UpdateTaskMgr::AskToLogOut(int errorCode) {
    PopupError::Show(ErrorMgr::getErrorCodeString(errorCode), LanguageUtils::GetLocalizeShort("notice"), "OK", &Logout);
    m_Question = PopupError::getInstance();
}

void UpdateTaskMgr::LeavePlayer() {
    Notifications::Post(GameEvent::LEAVE_MENUS);
    // Dialogs outlive scenes, and would stand over the next player's game.
    for (PopupBase* dialog : Object::FindAllOfType<PopupBase>()) dialog->ReleaseInstance();
    GameDataManager::getInstance()->loaded_gears = false;
    GamePlayerPrefs::SetIsSaveOneSignalID(false);
}

void UpdateTaskMgr::Logout() {
    LeavePlayer();
    GamePlayerPrefs::SaveCurHeroID("");
    SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH);
}
