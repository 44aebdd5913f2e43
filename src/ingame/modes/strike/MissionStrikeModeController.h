#pragma once
#include "ingame/map/MapController.h"

// The map of a strike, between two walls that neither heroes nor enemies pass.
class MissionStrikeModeController : public MapController {
    COMPONENT(MissionStrikeModeController)
public:
    Shared<MissionStrikeModeModel> m_Mission = std::make_shared<MissionStrikeModeModel>();
    Ref<Object> m_WallLeft, m_WallRight; // each stands at its inner face

    MissionModel& GetMission() override { return *m_Mission; }
    void TakePlan(const LevelPlan& plan) override;

protected:
    void OnStart() override;
};
