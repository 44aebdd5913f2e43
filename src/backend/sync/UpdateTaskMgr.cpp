#include "backend/sync/UpdateTaskMgr.h"

#include "backend/account/NewPlayer.h"
#include "backend/api/APIService.h"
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
constexpr int kPatience = 5;           // with a row that is neither taken nor refused
constexpr double kSendsAllWithin = 30; // seconds

int MostRetries() { return GetRemoteConfigInt(MyFirebase::SYNC_MAX_RETRY); }

// The save row goes last: where its gold arrives alone, what was bought for it is lost to another device.
Row<DBUpdateTask> Oldest(std::vector<Condition> where) {
    where.push_back({"name_code", Text(TaskCreator::AddTaskUpdateGameData.name), Condition::Is::Other});
    auto oldest = ReadRows<DBUpdateTask>(where, 1, "id");
    where.pop_back();
    if (oldest.empty()) oldest = ReadRows<DBUpdateTask>(where, 1, "id");
    return oldest.empty() ? nullptr : oldest[0];
}
Row<DBUpdateTask> OldestPending(int mostRetries) { return Oldest(DBService::WherePending(mostRetries)); }
// Of another kind: a later row of its own may tell how the same thing went on, and must not arrive first.
Row<DBUpdateTask> OldestBehind(const std::vector<Row<DBUpdateTask>>& stuck, int mostRetries) {
    auto where = DBService::WherePending(mostRetries);
    for (const auto& row : stuck) where.push_back({"name_code", row->name_code, Condition::Is::Other});
    return Oldest(where);
}

Job ReadNext(const std::shared_ptr<Row<DBUpdateTask>>& into, const std::vector<Row<DBUpdateTask>>& passedOver) {
    return RunJob([into, passedOver, most = MostRetries()] {
        Database::WhileOpen([&] {
            if (!passedOver.empty()) *into = OldestBehind(passedOver, most);
            if (!*into) *into = OldestPending(most);
        });
    });
}

void SetStatus(const Row<DBUpdateTask>& row, int status) {
    row->status = status;
    DBService::UpdateItem(row);
}
void UseUpATry(const Row<DBUpdateTask>& row) {
    if (row->name_code == TaskCreator::AddTaskCreatePlayer.name) return; // everything else needs it
    row->retry_count++;
    DBService::UpdateItem(row);
}
void GiveRefusedOnesALastTry() {
    const std::string most = std::to_string(MostRetries());
    if (MostRetries() > 0)
        Database::Get().Run("update DBUpdateTask set retry_count = " + most + " where retry_count > " + most);
}

}

void UpdateTaskMgr::CreateTask(const Text& name_code, const Text& type, const Text& data) {
    SimpleLog::Log("Create task", name_code, type);
    if (type == TYPE_OVERRIDE && WillBeTold(name_code, data)) return;
    const auto row = std::make_shared<DBUpdateTask>();
    row->name_code = name_code;
    row->type = type;
    row->data = data;
    row->by_itself = TaskCreator::TimePasses::IsOn();
    DBService::InsertNew(row);
}

// By a row that waits; of one that is being sent the backend may not see the latest state. Play needs a row of its own.
bool UpdateTaskMgr::WillBeTold(const Text& name_code, const Text& data) {
    const UpdateTaskMgr* manager = Existing();
    return std::ranges::any_of(DBService::GetPendingTaskByNameCode(name_code, TYPE_OVERRIDE, data, MostRetries()),
                               [&](const Row<DBUpdateTask>& row) {
                                   return !(manager && manager->IsSending(row)) &&
                                          (TaskCreator::TimePasses::IsOn() || !row->by_itself);
                               });
}

void UpdateTaskMgr::Init() {
    m_RestsUntilLogin = false;
    NewPlayer::FinishInterruptedMove();
    GiveRefusedOnesALastTry();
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

bool UpdateTaskMgr::IsHeld() const {
    return pauseTask || m_Question || m_RestsUntilLogin || m_OnAllSent || GamePlayerPrefs::IsPlayedElsewhere();
}

void UpdateTaskMgr::CheckTask() {
    if (m_IsReading || m_Sending || IsHeld()) return SimpleLog::Log("Check task has task running");
    if (APIService::API_ENDPOINT.empty() || !Network::IsReachable()) return TellResult(false);
    StartRoutine(DoCheckTask());
}

Routine UpdateTaskMgr::DoCheckTask() {
    const auto oldest = std::make_shared<Row<DBUpdateTask>>();
    Job reading = ReadNext(oldest, m_StuckTimes > kPatience ? m_Stuck : decltype(m_Stuck)());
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
    EndSendingAll(false);
    GiveRefusedOnesALastTry();
    m_OnAllSent = std::move(onFinish);
    m_GivesUpAt = Time::RealNow() + kSendsAllWithin;
    if (!m_IsReading) SendNextOfAll(); // else when the poll has got so far
}

// A row's answer calls this again; the loop only passes over rows of an unknown kind.
void UpdateTaskMgr::SendNextOfAll() {
    if (Time::RealNow() > m_GivesUpAt || GamePlayerPrefs::IsPlayedElsewhere()) return EndSendingAll(false);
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
        TaskRunner::Run(*task, row, [self = Ref(this), isOneOfAll = bool(m_OnAllSent)](const UpdateResult& result) {
            bool isKept = false;
            World::Guard("sync queue", [&] {
                self->OnTaskComplete(result);
                isKept = true;
            });
            // The connection may have come back since a poll sent its row.
            const bool wasTooEarly = !isOneOfAll && !result.ok && !result.isRefusal;
            const bool isAnswered = result.ok || (result.isRefusal && !ErrorMgr::ShouldLogout(result.errorCode));
            if (!(isAnswered || wasTooEarly) || !isKept)
                self->EndSendingAll(false);
            else if (self->m_OnAllSent)
                self->SendNextOfAll();
            else if (result.ok)
                self->CheckTask(); // the less waits, the less another device can miss
        });
    } catch (...) {
        m_Sending = nullptr; // the next poll tries again
        throw;
    }
}

void UpdateTaskMgr::OnTaskComplete(const UpdateResult& result) {
    const auto row = std::exchange(m_Sending, nullptr);
    SimpleLog::Log("task complete", row->name_code, result.ok, result.errorCode);
    if (!TaskRunner::IsQueued(row)) return; // it was about a player who is gone
    CountAnswer(row, result);
    if (!result.ok && ErrorMgr::ShouldLogout(result.errorCode)) AskToLogOut(result.errorCode);
    TellResult(result.ok);
}

// Only a refusal uses up a try. A backend that neither takes nor refuses a row may be away, or may stumble over some
// kinds alone: then it does take the next one. Where no answer comes it may be slow and take all: their order stays.
void UpdateTaskMgr::CountAnswer(const Row<DBUpdateTask>& row, const UpdateResult& result) {
    const bool isStuckOne = std::ranges::any_of(m_Stuck, [&](const auto& stuck) { return stuck->id == row->id; });
    if (!result.ok && !result.isRefusal) {
        if (m_StuckTimes > kPatience && result.isAnswered && !isStuckOne) return m_Stuck.push_back(row);
        m_StuckTimes = isStuckOne && m_Stuck.size() == 1 ? m_StuckTimes + 1 : 1;
        m_Stuck = {row};
        return;
    }
    result.ok ? SetStatus(row, TASK_STATUS_COMPLETE) : UseUpATry(row);
    if (!isStuckOne) std::ranges::for_each(m_Stuck, UseUpATry);
    m_Stuck.clear();
    m_StuckTimes = 0;
}

void UpdateTaskMgr::TellResult(bool ok) const {
    if (const auto tell = taskResultCallback) tell(ok); // a copy: it may clear itself
}

void UpdateTaskMgr::AskToLogOut(int errorCode) {
    PopupError::Show(ErrorMgr::getErrorCodeString(errorCode), LanguageUtils::GetLocalizeShort("notice"), &Logout);
    m_Question = PopupError::getInstance();
    PopupError::getInstance()->m_OnClose = [self = Ref(this)] { self->m_RestsUntilLogin = true; };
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
