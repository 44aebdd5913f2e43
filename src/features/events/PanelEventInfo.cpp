/*
 * Lists an event's tasks sorted by what the player can do with them, and runs the countdown to the
 * next frame. Each cell hands its taps back to the panel, which checks the saved progress again,
 * sends the request and rebuilds the whole list once the answer is in. A clock check once a second
 * notices a new frame, reloads the events and then tells the owner, which has to set onNewFrame
 * beforehand.
 */
#include "features/events/PanelEventInfo.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/TaskOperations.h"
#include "economy/tasks/EventUtils.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "engine/values/Case.h"
#include "features/events/EventTaskInfo.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/ActionUtils.h"
#include "shop/reveal/PopupChestOpen.h"

REFLECT_COMPONENT(PanelEventInfo, Component, FIELDS(listTaskHolder, m_PrefabTask, txtCountdown), METHODS())

namespace {

// The sort compares these values, so moving an enumerator moves its tasks in the list.
enum class Group { Claimable, Actionable, Waiting, Complete }; // in the list's order

Group GroupOf(const Row<DBEventTask>& task) {
    const auto progress = EventUtils::ProgressOf(task->action);
    if (EventUtils::canComplete(progress, *task)) return Group::Claimable;
    // Asked before the shortcuts, so a complete task stays at the end even if its destination can
    // still be visited.
    if (EventUtils::isComplete(progress)) return Group::Complete;
    return EventUtils::CanWatchAds(task->go_to) || ActionUtils::CanGoTo(task->go_to) ? Group::Actionable
                                                                                     : Group::Waiting;
}

}

void PanelEventInfo::UpdateEvent(const Row<DBEvent>& event) {
    m_Event = event;
    ShowTasks();
    ShowCountdown();
    // Just a newly chosen event starts at the top. Rebuilding the tasks after a claim doesn't ask
    // for a scroll.
    Need<ScrollView>(*listTaskHolder).ScrollTo(0);
}

void PanelEventInfo::ShowTasks() {
    auto tasks = EventUtils::TasksOf(m_Event->eventId);
    // GroupOf serves as the sort key. The sort is stable, so tasks of the same group keep the
    // order in which TasksOf gave them.
    std::ranges::stable_sort(tasks, {}, GroupOf);
    MyUtils::RemoveAllChildrenObject(*listTaskHolder);
    for (const auto& task : tasks) {
        EventTaskInfo* cell = MyUtils::AddCell(m_PrefabTask, *listTaskHolder);
        cell->UpdateTask(task, EventUtils::ProgressOf(task->action));
        cell->OnClickTask = [this](const DBEventTask& chosen) { Claim(chosen); };
        cell->OnClickAdsAction = [this](const DBEventTask& chosen) { WatchAd(chosen); };
        cell->OnClickPassRuby = [this](const DBEventTask& chosen) { PassByRuby(chosen); };
        cell->ClickGoToAction = ActionUtils::DoGoTo;
    }
}

// For work that ends later, such as the check after a claim or the record of a watched ad.
std::function<void()> PanelEventInfo::ShowTasksLater() { return UnlessGone(this, &PanelEventInfo::ShowTasks); }

void PanelEventInfo::OnUpdate() {
    if (!m_Event || Time::Now() < nextUpdate) return;
    // The next whole second: at 12.3 this gives 13, so the text changes once a second and not in
    // every frame drawn.
    nextUpdate = std::floor(Time::Now()) + 1;
    ShowCountdown();
    const Text before = std::exchange(m_Frame, EventUtils::GetCurrentEventFrame());
    // On the first look there is no earlier frame to compare with, so it is just remembered.
    // Later, a different value means that a new frame has begun.
    if (before.empty() || before == m_Frame) return;
    EventUtils::CheckAndReloadEvent([panel = Ref(this)] {
        // The reload can finish after the panel is gone, so the reference is tested before use.
        if (panel) panel->onNewFrame();
    });
}

void PanelEventInfo::ShowCountdown() {
    // Worked out anew from the frame's end each time, so late updates can't add up to an error.
    const int seconds = ToInt(EventUtils::CurrentFrame().end - Time::UtcNow());
    const Text words = LanguageUtils::GetLocalizeString("event_reset", "NEW MISSION IN:");
    txtCountdown->SetText(ToUpper(words) + " " + MyUtils::FormatTimeSeconds(seconds));
}

// ---- what the cells ask for

void PanelEventInfo::Claim(const DBEventTask& task) {
    // Tested against the progress of this moment, as the cell may have been drawn before it
    // changed.
    if (!EventUtils::canComplete(EventUtils::ProgressOf(task.action), task)) return;
    // The id is copied because the task belongs to a cell, and the list may be rebuilt before the
    // answer comes.
    const auto show = [this, id = task.taskId](const auto& answer) { ShowClaimed(id, answer.data.tokens); };
    APIHelper::CompleteEventTask(task.taskId, WhenDone(this, show).Behind("Loading...").Quietly());
}

void PanelEventInfo::ShowClaimed(int taskId, const Map<Text, int>& tokens) {
    ChestResultData result;
    result.tokens = tokens;
    PopupChestOpen::getInstance()->ShowAnimReveal("result", result, nullptr, PopupChestOpen::kAmongDialogs);
    UIHeader::getInstance()->ShowTokenInfo();
    // The list isn't refilled here but by the callback, which is handed to the check for a fully
    // done event.
    EventUtils::CheckDoneAllTask(m_Event->eventId, ShowTasksLater());
    HMGameLog::LogEventReceiveTask(taskId);
    // SceneEvent observes this, and the new tokens may change the notice on its store tab.
    Notifications::Post(GameEvent::EVENT_UPDATE_EVENT_TOKEN);
}

void PanelEventInfo::WatchAd(const DBEventTask& task) {
    const auto record = [id = task.taskId, next = ShowTasksLater()](bool isEarned) {
        if (!isEarned) return;
        // Recorded under the common action for ads and not under the task's own. Just the log gets
        // the task's id.
        EventUtils::RecordTask(EventUtils::kWatchAds, next);
        HMGameLog::LogEventWatchAd(id);
    };
    AdUtils::ShowRewardedVideo("event_watch_ad_" + std::to_string(task.taskId), record);
}

void PanelEventInfo::PassByRuby(const DBEventTask& task) {
    // With 4 steps of 5 the task can still be passed, with 5 of 5 it can't. A tap that comes too
    // late redraws the list instead of asking for payment.
    const bool isOpen = EventUtils::ProgressOf(task.action)->count < task.count;
    if (!isOpen || !EventUtils::CanShowBtnRuby(task)) return ShowTasks();
    const auto show = [this, id = task.taskId](const auto&) {
        HMGameLog::LogEventPassRuby(id);
        ShowTasks();
    };
    APIHelper::EventPassTaskRuby(task.action, WhenDone(this, show));
}
