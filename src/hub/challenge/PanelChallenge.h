#pragma once
#include "framework/rules/TimeFrames.h"
#include "hub/challenge/ChallengeCells.h"
#include "hub/challenge/ChallengeRewards.h"
#include "hub/map/MissionPanel.h"

// The hub's section of the challenges: the period's three missions in their order, and the star bar.
class PanelChallenge : public MissionPanel {
    COMPONENT(PanelChallenge)
public:
    Ref<Object> m_GridList;

    void LoadInit() override;
    void ClickTest();

protected:
    void OnUpdate() override;

private:
    void ShowListChallenge(bool force);
    bool ReloadIfPeriodIsOver();
    void UpdateTimeReset();
    void ClickMission(const Row<DBChallengeMission>& mission);
    void ClickPlayMission(const Row<DBChallengeMission>& mission);

    Ref<ChallengeMissionItem> m_PrefabChallengeMissionItem;
    Ref<ChallengeArrow> m_PrefabChallengeArrow;
    Ref<Object> btnTest;
    Ref<ChallengeRewards> challengeRewards;
    Ref<Label> txtResetTime;
    Rows<DBChallengeMission> listChallengeMissions;
    TimeFrame m_Period; // that is shown
    double nextUpdate = 0;
};
