/*
 * Turns the stars won in an act's missions into rewards to show and claim. ActStars is a snapshot
 * worked out in its constructor; ActRewardWidget builds a fresh one for each repaint and each
 * claim, and hands it to the ShowStars of the concrete widget. A claim goes out as a request, and
 * its answer repaints through UpdateDiff. SetAct has to come before UpdateDiff, which reads the
 * act number.
 */
#include "hub/campaign/ActRewards.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/MissionOperations.h"
#include "data/facade/Missions.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ActRewardWidget, Component, FIELDS(fillBar), METHODS())
REFLECT_COMPONENT(ActReward1, ActRewardWidget, FIELDS(chestAnim, m_ImgClaimed), METHODS(ClickClaims))
REFLECT_COMPONENT(ActStep, Component, FIELDS(txtStep), METHODS())
REFLECT_COMPONENT(ActRewards, ActRewardWidget, FIELDS(actSteps, listChest, listClaim, listRewards, btnClaim),
                  METHODS(ClickClaims))
REFLECT_COMPONENT(PopupActReward, PopupBase, FIELDS(act_reward), METHODS(ClickClose))

ActStars::ActStars(int actId, const Text& difficulty) {
    const auto acts = DBHelper::GetListActConfigs();
    const auto act = std::ranges::find(acts, actId, [](const auto& a) { return a->actId; });
    // An unknown act, or one without data, keeps its zeros: nothing is reached or claimable, and
    // ActReward1 hides itself.
    if (act == acts.end() || !(*act)->data) return;
    perStep = (*act)->data->step;
    std::copy_n((*act)->data->rewards.begin(), std::min((*act)->data->rewards.Count(), kSteps), rewards.begin());
    for (const auto& mission : DBHelper::GetListMissionConfigForAct(actId))
        stars += DBHelper::GetDBPlayerMission(mission->missionId, difficulty)->getNumStar();
    // Only whole steps count, up to three: at 10 stars a step, 25 stars reach 2 and 40 still reach
    // 3. The test of perStep prevents a division by zero.
    reached = perStep > 0 ? std::min(stars / perStep, kSteps) : 0;
    const auto claims = DBHelper::GetPlayerAct(actId, difficulty)->claims;
    for (std::size_t i = 0; i < std::min(claims.size(), isClaimed.size()); i++) isClaimed[i] = claims[i] > 0;
}

int ActStars::NextStep() const {
    if (reached == 0) return 1;
    // Looks at the latest step reached: with 2 reached it gives 2 until that one is claimed, then
    // 3. After the third it stays at 3, so the result can be used as a step number.
    return isClaimed[static_cast<std::size_t>(reached) - 1] ? std::min(reached + 1, kSteps) : reached;
}

Text ActStars::ChestOf(int step) const {
    const auto& chests = rewards[static_cast<std::size_t>(step) - 1].chests;
    // Gold is tried first, so the first match is the best kind. A reward without gold or iron,
    // even one with no chests, gives wood.
    for (const char* kind : {"gold", "iron"})
        if (std::ranges::any_of(chests, [&](const ChestReward& chest) { return chest.chest_type == kind; }))
            return kind;
    return "wood";
}

void ActRewardWidget::UpdateDiff(const Text& difficulty) {
    mission_difficulty = difficulty;
    ShowStars(ActStars(act_id, difficulty));
}

bool ActRewardWidget::Claim() {
    const ActStars act(act_id, mission_difficulty);
    if (!act.CanClaim()) return false;
    const auto show = [this](const ClaimActRewardResponse& answer) {
        Notifications::Post(GameEvent::UPDATE_MONEY);
        RewardShower(answer.data).ShowReward([](bool gotoChest) {
            if (gotoChest) PopupChest::CheckShowPopup();
        });
        UpdateDiff(mission_difficulty);
    };
    // The request carries the number of steps reached, not the index of one reward.
    APIHelper::ClaimActRewards(act_id, mission_difficulty, act.reached,
                               WhenDone(this, show).Behind("Claiming rewards...").Quietly());
    // True means that a request was sent, not that it succeeded.
    return true;
}

void ActReward1::ShowStars(const ActStars& act) {
    SetActive(act.perStep > 0);
    const int counted = std::min(act.stars, act.perStep * ActStars::kSteps); // further stars earn nothing
    // With 10 stars a step and 14 stars, this shows 14 of 10 while the first reward waits and 14
    // of 20 once it is claimed.
    fillBar->SetValue(counted, act.perStep * act.NextStep());
    chestAnim->ShowAnim(act.ChestOf(act.NextStep()));
    m_ImgClaimed->SetActive(std::ranges::all_of(act.isClaimed, std::identity()));
    MyUtils::ShowNoticeOnObject(chestAnim->GetObject(), act.CanClaim());
}

void ActReward1::ClickClaims() {
    if (!Claim()) PopupActReward::getInstance()->Show(act_id, mission_difficulty);
}

void ActRewards::ShowStars(const ActStars& act) {
    fillBar->SetValue(static_cast<float>(act.stars), static_cast<float>(act.perStep * ActStars::kSteps), "");
    btnClaim->SetInteractable(act.CanClaim());
    for (std::size_t i = 0; i < actSteps.size(); i++) actSteps[i]->SetStep(act.perStep * static_cast<int>(i));
    // The template has to supply at least three chests, claim marks and reward holders, for they
    // are indexed by reward without a check.
    for (std::size_t i = 0; i < act.rewards.size(); i++) {
        listChest[i]->ShowAnim(act.ChestOf(static_cast<int>(i) + 1));
        MyUtils::ShowNoticeOnObject(listChest[i]->GetObject(), act.IsWaiting(static_cast<int>(i)));
        listClaim[i]->SetActive(act.isClaimed[i]);
        OfferMgr::Show(act.rewards[i], *listRewards[i]);
    }
}

void PopupActReward::Show(int actId, const Text& difficulty) {
    act_reward->SetAct(actId);
    act_reward->UpdateDiff(difficulty);
    PopupBase::Show();
}
