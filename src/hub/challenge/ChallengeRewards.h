#pragma once
#include "backend/records/MissionResponses.h"
#include "hub/campaign/ActRewards.h"
#include "shell/cards/ItemReward.h"

// The star bar: all stars of the period, and a reward for every three.
class ChallengeRewards : public Component {
    COMPONENT(ChallengeRewards)
public:
    void UpdateUI();
    void OnClick();

private:
    void ShowClaimed(const V2_GetChallengeRewardResponse& answer);

    Ref<FillBar> fillBar;
    List<Ref<ActStep>> listActStep; // from 0 stars on
    List<Ref<ItemReward>> listReward;
    List<Ref<Object>> listClaimed, listNotices;
    Ref<Button> btnClaim;
    Text m_Period; // that is shown
    int stepComplete = 0;
    bool canClaim = false;
};
