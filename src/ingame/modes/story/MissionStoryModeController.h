#pragma once
#include "ingame/map/MapController.h"

// The map of a story mission.
class MissionStoryModeController : public MapController {
    COMPONENT(MissionStoryModeController)
public:
    // The template's own until the scene replaces it.
    Shared<MissionStoryModeModel> m_Mission = std::make_shared<MissionStoryModeModel>(1, 1);

    MissionModel& GetMission() override { return *m_Mission; }

protected:
    void OnStart() override;
    void TakePlan(const LevelPlan& plan) override;
};
