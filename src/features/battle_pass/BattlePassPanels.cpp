/*
 * Fills the tier list and the two task lists and carries out the claims made in them. A load reads
 * the stored rows, reuses the cells of earlier loads and binds their callbacks to the panel. A
 * click checks the season and the row again before it goes to APIHelper. The answer's rewards are
 * then shown, the list is loaded again and notifications tell others of the change. A click that
 * no longer fits ends in Refill instead.
 */
#include "features/battle_pass/BattlePassPanels.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/BattlePassOperations.h"
#include "data/facade/BattlePass.h"
#include "economy/items/RandomItemCache.h"
#include "economy/tasks/BattlePassUtils.h"
#include "engine/core/Make.h"
#include "features/battle_pass/PopupBattlePass.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/HMGameLog.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"

REFLECT_COMPONENT(PanelBPReward, Component, FIELDS(rewardList, m_PrefabTier, m_PrefabHeader), METHODS())
REFLECT_COMPONENT(PanelBPMission, Component, FIELDS(listDailyMission, listSeasonMission, m_PrefabTask), METHODS())

namespace {

Text Season() { return BattlePassUtils::GetCurrentBPTaskFrame(BattlePassUtils::kSeason); }

// Cells are kept for the next filling; those beyond `count` are hidden.
template <class Cell>
void KeepCells(std::vector<Ref<Cell>>& cells, std::size_t count, const Ref<Cell>& prefab, Object& list) {
    while (cells.size() < count) cells.emplace_back(MyUtils::AddCell(prefab, list));
    // With 5 cells and a count of 3, cells 3 and 4 are hidden; a later count of 5 shows them again
    // without making new ones.
    for (std::size_t i = 0; i < cells.size(); i++) cells[i]->SetActive(i < count);
}

// Draws the random items of both tracks when the stored frame is not the current season's. The
// frame is stored after the last draw, so a run that breaks off midway draws again next time.
void DrawItemsOncePerSeason(const Rows<DBBattlePassReward>& tiers) {
    if (GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_BP_REWARD_TIME_FRAME) == Season()) return;
    RandomItemCache& drawn = *RandomItemCache::getInstance();
    drawn.UpdateMaxLevel();
    for (const auto& tier : tiers) {
        if (tier->rw_normal) drawn.RandomOffer(*tier->rw_normal);
        if (tier->rw_bp) drawn.RandomOffer(*tier->rw_bp);
    }
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_BP_REWARD_TIME_FRAME, Season());
}

// PopupBattlePass observes these three names while it is enabled.
void TellOfChange() {
    for (const char* name : {GameEvent::UPDATE_MONEY, GameEvent::UPDATE_BP_TOKEN, GameEvent::BP_UPDATE_NOTI})
        Notifications::Post(name);
}

// Runs when the reward display is done. The battle pass popup, if there is one, is removed before
// the chest popup is asked for.
void CheckGotoChest(bool gotoChest) {
    if (!gotoChest) return;
    if (auto* popup = PopupBattlePass::Existing()) popup->RemovePopup();
    PopupChest::CheckShowPopup();
}

}

// ---- tiers

void PanelBPReward::LoadReward() {
    BattlePassUtils::CheckSeason();
    const auto tiers = DBHelper::GetListBPReward();
    DrawItemsOncePerSeason(tiers);
    // True on the first load only. The list is emptied and the header goes in before the first
    // tier cell is made. Later loads must not empty it, because listExistingItems still refers to
    // the cells.
    if (std::exchange(firstTime, false)) {
        MyUtils::RemoveAllChildrenObject(*rewardList);
        MyUtils::AddCell(m_PrefabHeader, *rewardList);
    }
    KeepCells(listExistingItems, tiers.size(), m_PrefabTier, *rewardList);
    for (std::size_t i = 0; i < tiers.size(); i++) {
        BPRewardItem& cell = *listExistingItems[i];
        // Each tier also learns the token mark of the one after it, and the last gets kNoNextTier.
        cell.SetBP(tiers[i], static_cast<int>(i),
                   i + 1 < tiers.size() ? tiers[i + 1]->token : BPRewardItem::kNoNextTier);
        cell.onClaim = std::bind_front(&PanelBPReward::ClickClaim, this);
        cell.onByPass = std::bind_front(&PanelBPReward::ClickByPass, this);
    }
}

// The first tier with something to claim, else the one that the player stands on.
void PanelBPReward::ScrollToNextStep() {
    const auto tiers = DBHelper::GetListBPReward();
    const auto next = std::ranges::find_if(tiers, [](const auto& tier) {
        return BattlePassUtils::CanClaimNormal(*tier) || BattlePassUtils::CanClaimPremium(*tier) ||
               tier->token > BattlePassUtils::Tokens();
    });
    constexpr int kInSight = 4; // at least
    // Leaves two tiers in front of the target. With 20 tiers and the target at index 9, before is
    // 7 and the fraction 7/16. With no match, next is the end, and 18/16 is clamped to 1; a target
    // at index 0 gives -2 and is clamped to 0.
    const int before = static_cast<int>(next - tiers.begin()) - kInSight / 2;
    const float fraction = static_cast<float>(before) / static_cast<float>(std::max(tiers.Count() - kInSight, 1));
    Need<ScrollView>(*rewardList).ScrollTo(std::clamp(fraction, 0.0f, 1.0f));
}

void PanelBPReward::Refill() {
    LoadReward();
    TellOfChange();
}

void PanelBPReward::ClickClaim(const Row<DBBattlePassReward>& tier, BPRewardType track, const Text& frame) {
    BattlePassUtils::CheckSeason();
    // The frame is compared as well as the row: a cell drawn last season must not claim in the new
    // one.
    if (frame != Season() || !BattlePassUtils::CanClaim(*tier, track)) return Refill();
    // The id is copied, because the answer may come after the caller's row reference is gone.
    const auto show = [this, id = tier->rewardId](const BaseRewardResponse& answer) {
        RewardShower(answer.data).ShowReward(CheckGotoChest);
        HMGameLog::LogClaimBPReward(id);
        Refill();
    };
    APIHelper::ClaimBPReward(tier, track, frame, WhenDone(this, show).Quietly());
}

void PanelBPReward::ClickByPass(int index, int nextToken, const DBBattlePassReward& tier) {
    BattlePassUtils::CheckSeason();
    if (!BattlePassUtils::CanByPass(tier, nextToken)) return Refill();
    const auto show = [this](const BaseRewardResponse& answer) {
        TellOfChange();
        // The change is told at once, but the tiers are loaded again only after the reward
        // display. The panel may be gone by then, so it is held in a Ref and tested.
        RewardShower(answer.data).ShowReward([panel = Ref(this)](bool) {
            if (panel) panel->LoadReward();
        });
    };
    APIHelper::ByPassBP(index, nextToken, WhenDone(this, show));
}

// ---- tasks

void PanelBPMission::LoadMissions() {
    LoadMissionType(BattlePassUtils::kDaily, *listDailyMission);
    LoadMissionType(BattlePassUtils::kSeason, *listSeasonMission);
}

void PanelBPMission::LoadMissionType(const Text& type, Object& list) {
    const auto tasks = DBHelper::GetListBPTask(type);
    auto& cells = existingItems[type];
    // No cells yet means that the list holds only what it came with, which is cleared. Once cells
    // exist they must stay, since the vector refers to them.
    if (cells.empty()) MyUtils::RemoveAllChildrenObject(list);
    KeepCells(cells, tasks.size(), m_PrefabTask, list);
    for (std::size_t i = 0; i < tasks.size(); i++) {
        cells[i]->SetTask(tasks[i]);
        cells[i]->onClaim = std::bind_front(&PanelBPMission::ClickClaim, this);
    }
}

void PanelBPMission::Refill() {
    LoadMissions();
    TellOfChange();
}

void PanelBPMission::ClickClaim(const Row<DBBattlePassTask>& task) {
    BattlePassUtils::CheckSeason();
    if (!BattlePassUtils::CanClaim(*task)) return Refill();
    const auto show = [this, action = task->action](const BaseRewardResponse& answer) {
        // Unlike a tier claim, this refills after the reward display. The log entry is written
        // even if the panel has gone meanwhile.
        RewardShower(answer.data).ShowReward([panel = Ref(this), action](bool) {
            HMGameLog::LogClaimBPTask(action);
            if (panel) panel->Refill();
        });
    };
    APIHelper::ClaimBPTask(task, WhenDone(this, show).Quietly());
}
