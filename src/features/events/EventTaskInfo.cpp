/*
 * Draws one task of an event from its configuration and the player's progress, which are passed in
 * together. The progress decides between three looks: complete, claimable, or still open with
 * shortcuts. Taps change nothing here: they go out through the callbacks that the owner sets, with
 * the task that was kept at the last update.
 */
#include "features/events/EventTaskInfo.h"

#include "economy/tasks/EventUtils.h"
#include "features/events/TokenInfo.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/home/ActionUtils.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(EventTaskInfo, Component,
                  FIELDS(txtName, txtDesc, txtRuby, txtUnlock, bg, bg_reward, m_ImgAction, token, bg_selected, btnGoto,
                         iconClaim, btnAds, btnRuby, btnClaim, lockHolder),
                  METHODS(OnClick, OnClickAds, OnClickRuby, ClickGoto))

using LanguageUtils::GetLocalizeShort;

static PictureRef EventPicture(const Text& name) { return GameUtils::LoadImageAt("Images/Event/" + name); }

void ShowActionPicture(Image& image, const Text& action) {
    if (const PictureRef picture = EventPicture("task_" + action)) image.SetPicture(picture);
}

void EventTaskInfo::UpdateTask(const Row<DBEventTask>& task, const Row<DBPlayerEventTask>& progress) {
    // Must be set before ShowShortcuts, which reads the task from here.
    m_Task = task;
    const bool isComplete = EventUtils::isComplete(progress), canClaim = EventUtils::canComplete(progress, *task);
    // A task of a single step shows no count. With 3 steps of 5 done, the name is followed by
    // "(3/5)".
    const Text steps =
        task->count < 2 ? "" : "(" + std::to_string(progress->count) + "/" + std::to_string(task->count) + ")";
    txtName->SetText(GetLocalizeShort("name_" + task->action) + " " + steps);
    txtDesc->SetText(GetLocalizeShort("desc_" + task->action));
    bg->SetPicture(EventPicture(isComplete ? "quest_bg_complete" : "quest_bg"));
    bg_reward->SetPicture(EventPicture(isComplete ? "quest_reward_complete" : "quest_reward"));
    ShowActionPicture(*m_ImgAction, task->action);
    token->SetFirstValue(task->tokens);

    bg_selected->SetActive(canClaim);
    btnClaim->SetActive(canClaim);
    MyUtils::ShowNoticeOnObject(GetObject(), canClaim);
    iconClaim->SetActive(isComplete);
    // The ways to advance a task are offered just while it can still advance, so neither a
    // claimable nor a complete one shows them.
    ShowShortcuts(!isComplete && !canClaim);
}

void EventTaskInfo::ShowShortcuts(bool isOpen) {
    // The lock depends on the destination alone, so it is worked out whatever isOpen says. Each
    // button needs both isOpen and its own condition, and several can be visible at once.
    const auto lock = EventUtils::CheckShowLock(m_Task->go_to);
    lockHolder->SetActive(lock.isLocked);
    txtUnlock->SetText(lock.message);
    btnGoto->SetActive(isOpen && ActionUtils::CanGoTo(m_Task->go_to));
    btnAds->SetActive(isOpen && EventUtils::CanWatchAds(m_Task->go_to));
    btnRuby->SetActive(isOpen && EventUtils::CanShowBtnRuby(*m_Task));
    PriceLabel::Show(*txtRuby, EventUtils::PriceOfPass());
}

void EventTaskInfo::ClickGoto() {
    // The owner must have set this callback, since calling an empty std::function throws.
    ClickGoToAction(m_Task->go_to);
    HMGameLog::LogEventGoToTask(m_Task->taskId, m_Task->go_to);
}
