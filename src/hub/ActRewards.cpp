/*
 * Works out which star rewards of an act are reached and claimed, shows them on the panel and in
 * the popup, and claims them. ActStars is computed afresh from configuration and progress at each
 * refresh and each tap, so the widgets store just the act and the difficulty. A claim goes to the
 * backend, and a successful answer shows the rewards and then refreshes the widget that asked.
 * SetAct has to come before UpdateDiff, which reads the act.
 */
#include "hub/ActRewards.h"

#include "backend/APIHelper.h"
#include "data/facade/Missions.h"
#include "framework/PopupLoading.h"
#include "framework/SceneConfig.h"
#include "shell/RewardShower.h"
#include "shop/OfferRewards.h"

REFLECT_COMPONENT(ActReward1, Component, FIELDS(fillBar, m_ImgClaimed, icon_notice), METHODS(ClickClaims))
REFLECT_COMPONENT(ActStep, Component, FIELDS(txtStep, rewardsHolder, imgClaimed), METHODS())
REFLECT_COMPONENT(ActRewards, Component, FIELDS(actSteps, fillBar, btnClaim), METHODS(ClickClaims))
REFLECT_COMPONENT(PopupActReward, PopupBase, FIELDS(act_reward), METHODS(ClickClose))

ActStars::ActStars(int actId, const Text& difficulty) {
    const auto acts = DBHelper::GetListActConfigs();
    const auto act = std::ranges::find(acts, actId, [](const auto& a) { return a->actId; });
    // An act without configuration keeps its zeros: nothing is reached or claimable, and
    // ActReward1 hides itself.
    if (act == acts.end() || !(*act)->data) return;
    perStep = (*act)->data->step;
    rewards = (*act)->data->rewards;
    for (const auto& mission : DBHelper::GetListMissionConfigForAct(actId))
        stars += DBHelper::GetDBPlayerMission(mission->missionId, difficulty)->getNumStar();
    // Whole steps only: 7 stars at 3 for each step reach 2, and 20 stars are capped at 3. The
    // check also keeps a step of 0 out of the division.
    reached = perStep > 0 ? std::min(stars / perStep, kSteps) : 0;
    const auto claims = DBHelper::GetPlayerAct(actId, difficulty)->claims;
    // A shorter list of claims leaves the remaining steps unclaimed; surplus entries are ignored.
    for (std::size_t i = 0; i < std::min(claims.size(), isClaimed.size()); i++) isClaimed[i] = claims[i] > 0;
}

int ActStars::NextStep() const {
    if (reached == 0) return 1;
    // A reached step stays on show until it is claimed: with 2 reached it is 2, then 3 after the
    // claim. At the last step it stays 3.
    return isClaimed[static_cast<std::size_t>(reached) - 1] ? std::min(reached + 1, kSteps) : reached;
}

void ClaimActRewards(int actId, const Text& difficulty, int reached, std::function<void()> onAnswer) {
    PopupLoading::Show("Claiming rewards...");
    APIHelper::ClaimActRewards(actId, difficulty, reached,
                               [onAnswer](bool ok, int, const ClaimActRewardResponse* answer) {
                                   // Hidden before the answer is judged, so a failed claim doesn't
                                   // leave the loading popup up. In that case onAnswer isn't
                                   // called.
                                   PopupLoading::Hide();
                                   if (!ok || !answer) return;
                                   RewardShower(answer->data).ShowReward([](bool gotoChest) {
                                       if (gotoChest) SceneConfig::LoadScene(SceneConfig::SCENE_CHEST);
                                   });
                                   onAnswer();
                               });
}

void ActReward1::UpdateDiff(const Text& difficulty) {
    mission_difficulty = difficulty;
    const ActStars act(act_id, difficulty);
    SetActive(act.perStep > 0);
    // The goal is the star count of the step on show: with 4 stars at 3 for each step it is 3
    // until the first reward is claimed, then 6.
    fillBar->SetValue(act.stars, act.perStep * act.NextStep());
    m_ImgClaimed->SetActive(std::ranges::all_of(act.isClaimed, std::identity()));
    icon_notice->SetActive(act.CanClaim());
}

void ActReward1::ClickClaims() {
    const ActStars act(act_id, mission_difficulty);
    if (!act.CanClaim()) return PopupActReward::getInstance()->Show(act_id, mission_difficulty);
    ClaimActRewards(act_id, mission_difficulty, act.reached, [widget = Ref(this)] {
        // The answer comes later, when the widget may be gone, hence the check.
        if (widget) widget->UpdateDiff(widget->mission_difficulty);
    });
}

void ActStep::SetStep(int stars) { txtStep->SetText(std::to_string(stars)); }

void ActRewards::UpdateDiff(const Text& difficulty) {
    mission_difficulty = difficulty;
    const ActStars act(act_id, difficulty);
    // Unlike the panel's bar, this one spans all steps: at 3 stars for each, it runs to 9.
    fillBar->SetValue(act.stars, act.perStep * ActStars::kSteps);
    btnClaim->SetActive(act.CanClaim());
    for (std::size_t i = 0; i < actSteps.size(); i++) {
        ActStep& step = *actSteps[i];
        step.SetActive(i < act.rewards.size());
        // Rows beyond the rewards were just hidden and have nothing to fill in. The others ask for
        // 3, 6 and 9 stars at a step of 3.
        if (i >= act.rewards.size()) continue;
        step.SetStep(act.perStep * (static_cast<int>(i) + 1));
        step.imgClaimed->SetActive(act.isClaimed[i]);
        OfferMgr::Show(act.rewards[i], *step.rewardsHolder);
    }
}

void ActRewards::ClickClaims() {
    const ActStars act(act_id, mission_difficulty);
    if (!act.CanClaim()) return;
    ClaimActRewards(act_id, mission_difficulty, act.reached, [widget = Ref(this)] {
        if (widget) widget->UpdateDiff(widget->mission_difficulty);
    });
}

void PopupActReward::Show(int actId, const Text& difficulty) {
    // Filled before it is shown, so the previous act's rewards don't appear.
    act_reward->SetAct(actId);
    act_reward->UpdateDiff(difficulty);
    PopupBase::Show();
}
