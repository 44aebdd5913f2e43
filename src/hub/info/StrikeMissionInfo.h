#pragma once
#include "data/records/MissionConfig.h"
#include "hub/info/MissionInfoBase.h"
#include "shell/cards/UIHeroClass.h"

// A strike before it is played, with the class that it is for.
class StrikeMissionInfo : public MissionInfoBase {
    COMPONENT(StrikeMissionInfo)
public:
    Row<DBStrikeMission> m_StrikeMissionModel;

    bool HasMission() const override { return bool(m_StrikeMissionModel); }
    int GetPowerRequire() const override;
    int GetRequireClass() const override;

private:
    void ShowMission() override;

    Ref<UIHeroClass> heroClass;
    Ref<Object> m_ImgMission;
};
