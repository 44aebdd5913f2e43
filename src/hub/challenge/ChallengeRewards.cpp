#include "hub/challenge/ChallengeRewards.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/MissionOperations.h"
#include "data/facade/Missions.h"
#include "economy/missions/ChallengeUtils.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ChallengeRewards, Component,
                  FIELDS(fillBar, listActStep, listReward, listClaimed, listNotices, btnClaim), METHODS(OnClick))

using ChallengeUtils::kMostStars;

void ChallengeRewards::UpdateUI() {
    m_Period = ChallengeUtils::GetCurrentChallengeTimeFrame();
    const auto missions = ChallengeUtils::GetListMission(/*forceReload*/ false);
    const int claims = DBHelper::GetChallengeReward(m_Period)->claims, stars = ChallengeUtils::StarsOf(missions);
    stepComplete = stars / kMostStars;
    canClaim = claims < stepComplete;
    btnClaim->SetInteractable(canClaim);
    fillBar->SetValue(static_cast<float>(stars), static_cast<float>(missions.Count() * kMostStars), "");
    for (std::size_t i = 0; i < listActStep.size(); i++) listActStep[i]->SetStep(kMostStars * static_cast<int>(i));

    const auto bundles = ChallengeUtils::GetListChallengeRewards(missions);
    for (std::size_t i = 0; i < listReward.size(); i++) {
        const int step = static_cast<int>(i);
        listClaimed[i]->SetActive(step < claims);
        listNotices[i]->SetActive(step >= claims && step < stepComplete);
        listReward[i]->SetActive(i < bundles.size());
        if (i < bundles.size()) OfferMgr::ShowOneItem(bundles[i], listReward[i].Get());
    }
}

void ChallengeRewards::OnClick() {
    if (m_Period != ChallengeUtils::GetCurrentChallengeTimeFrame()) return UpdateUI(); // those stars are gone
    if (canClaim) APIHelper::ClaimPlayerChallengeReward(stepComplete, WhenDone(this, &ChallengeRewards::ShowClaimed));
}

void ChallengeRewards::ShowClaimed(const V2_GetChallengeRewardResponse& answer) {
    RewardShower(answer.data).ShowReward([](bool goToChest) {
        if (goToChest) PopupChest::getInstance()->Show();
    });
    UpdateUI();
    Notifications::Post(GameEvent::EVENT_UPDATE_CHALLENGE_TAB);
    UIHeader::getInstance()->UpdateUI();
    HMGameLog::LogChallengeStarReward(stepComplete);
}
