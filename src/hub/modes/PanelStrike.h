/*
 * Binds the rotation panel to the strike rules, the strike cards and the strike info; the
 * overrides are private, as they are reached through the virtual calls of the base class.
 */
#pragma once
#include "hub/info/StrikeMissionInfo.h"
#include "hub/modes/RotationPanel.h"

class PanelStrike : public RotationPanel {
    COMPONENT(PanelStrike)
private:
    const Rotation& Rules() const override { return StrikeUtils::kRotation; }
    MissionInfoBase& Info() const override { return *strikeInfo; }
    void RequestList() override;
    void RequestBoost(int missionId) override;
    ItemRotatingMission* AddCard(int missionId) override;
    void SetMission(int missionId) override;
    void TriggerTutorial(int playerLevel) const override;

    Ref<ItemStrikeMission> m_PrefabItemStrikeMission;
    Ref<StrikeMissionInfo> strikeInfo;
};
