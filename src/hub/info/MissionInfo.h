#pragma once
#include "data/models/MissionModel.h"
#include "hub/info/MissionInfoBase.h"

// A story mission before it is played: its stars, and what they still pay.
class MissionInfo : public MissionInfoBase {
    COMPONENT(MissionInfo)
public:
    Shared<MissionStoryModeModel> m_MissionModel;

    bool HasMission() const override { return bool(m_MissionModel); }
    int GetPowerRequire() const override { return m_MissionModel->GetPowerRequire(); }

private:
    void ShowMission() override;
    void ShowName();

    Ref<Label> txtMissionId;
};
