/*
 * Fills a tier cell or a task cell from its row and reports clicks through callbacks. For a tier,
 * SetBP keeps the row and the season's frame, draws the two tracks and then the way to the next
 * tier. What can be claimed is worked out while drawing and remembered, and a later click goes by
 * that. The claiming itself is left to whoever set the callbacks.
 */
#include "features/battle_pass/BattlePassCells.h"

#include "data/facade/BattlePass.h"
#include "economy/tasks/BattlePassUtils.h"
#include "engine/values/Case.h"
#include "features/events/EventTaskInfo.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "shell/cards/ItemReward.h"
#include "shell/widgets/FillBar.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(BPToken, Component, FIELDS(txtCount), METHODS())
REFLECT_COMPONENT(BPHeader, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(BPRewardItem, Component,
                  FIELDS(itemNormal, itemPremium, claim_normal, claim_premium, iconBP, m_NextTier, btnPass,
                         itemRewardNormal, itemRewardPremium, fillBar, txtToken, txtPassPrice),
                  METHODS(ClickNormal, ClickPremium, ClickByPass))
REFLECT_COMPONENT(BPTaskItem, Component, FIELDS(txtDesc, m_ImgAction, fillBar, bpToken, icon_claimed, btnClaim),
                  METHODS(ClickClaim))

// ---- a tier

void BPRewardItem::SetBP(const Row<DBBattlePassReward>& tier, int index, int nextToken) {
    m_Tier = tier;
    m_Index = index;
    m_NextToken = nextToken;
    // ShowTrack reads m_Frame for its claimed mark, so the frame is set before both calls.
    m_Frame = BattlePassUtils::GetCurrentBPTaskFrame(BattlePassUtils::kSeason);
    canClaimNormal = ShowTrack(BPRewardType::Normal, *itemNormal, *itemRewardNormal, *claim_normal);
    canClaimPremium = ShowTrack(BPRewardType::Premium, *itemPremium, *itemRewardPremium, *claim_premium);
    iconBP->SetActive(index == 0);
    ShowWayOn();
}

// Fills one slot and returns whether its bundle can be claimed now. A tier without a bundle on
// this track has its slot hidden and returns false, so a click on that track does nothing.
bool BPRewardItem::ShowTrack(BPRewardType track, Object& slot, ItemReward& reward, Object& claimed) const {
    const auto& bundle = BattlePassUtils::RewardOf(*m_Tier, track);
    slot.SetActive(bundle.has_value());
    if (!bundle) return false;
    const bool canClaim = BattlePassUtils::CanClaim(*m_Tier, track);
    OfferMgr::ShowOneItem(bundle, &reward);
    MyUtils::ShowNoticeOnObject(&slot, canClaim);
    claimed.SetActive(BattlePassUtils::IsClaim(*m_Tier, track, m_Frame));
    return canClaim;
}

void BPRewardItem::ShowWayOn() {
    const bool hasNext = m_NextToken > 0;
    m_NextTier->SetActive(hasNext);
    txtToken->SetText(hasNext ? std::to_string(m_NextToken) : "");
    fillBar->SetActive(hasNext);
    // Progress counts from this tier's own mark: with the tier at 100, the next at 150 and 120
    // tokens, the bar gets 20 of 50. With no next tier the difference is negative, and max keeps
    // the total at 1.
    fillBar->SetValue(static_cast<float>(BattlePassUtils::Tokens() - m_Tier->token),
                      static_cast<float>(std::max(m_NextToken - m_Tier->token, 1)), "");
    btnPass->SetActive(BattlePassUtils::CanByPass(*m_Tier, m_NextToken));
    PriceLabel::Show(*txtPassPrice, Price::Ruby(DBHelper::GetPriceBPByPass(m_Index)));
}

// Sends the frame of the last filling along, so that the receiver can recognise a click on a cell
// drawn in an earlier season.
void BPRewardItem::ClickNormal() {
    if (canClaimNormal) onClaim(m_Tier, BPRewardType::Normal, m_Frame);
}
void BPRewardItem::ClickPremium() {
    if (canClaimPremium) onClaim(m_Tier, BPRewardType::Premium, m_Frame);
}

// ---- a task

void BPTaskItem::SetTask(const Row<DBBattlePassTask>& task) {
    m_Task = task;
    const auto progress = BattlePassUtils::ProgressOf(*task);
    // Every status but Incomplete counts as claimed and hides the button, so a task must still be
    // Incomplete to be claimed here.
    const bool isClaimed = progress->status != BPTaskStatus::Incomplete, canClaim = BattlePassUtils::CanClaim(*task);
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(ToLower(task->action)));
    ShowActionPicture(*m_ImgAction, task->action);
    fillBar->SetValue(progress->count, task->count);
    icon_claimed->SetActive(isClaimed);
    bpToken->SetToken(task->token);
    btnClaim->SetActive(!isClaimed);
    // Until the task can be claimed, the button is in sight but takes no clicks.
    btnClaim->SetInteractable(canClaim);
    MyUtils::ShowNoticeOnObject(GetObject(), canClaim);
}
