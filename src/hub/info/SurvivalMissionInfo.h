#pragma once
#include "data/records/MissionConfig.h"
#include "data/records/PlayerProgress.h"
#include "hub/info/MissionInfoBase.h"

// A survival mission before it is played: who may play, and its three groups of waves.
class SurvivalMissionInfo : public MissionInfoBase {
    COMPONENT(SurvivalMissionInfo)
public:
    Row<DBSurvivalMission> m_SurvivalMissionModel;
    Row<DBPlayerSurvivalMission> m_playerMission; // of this period

    bool HasMission() const override { return m_SurvivalMissionModel && m_playerMission; }
    int GetPowerRequire() const override;
    int GetRequireClass() const override;

private:
    void ShowMission() override;

    Ref<Label> txtNotice;
};
