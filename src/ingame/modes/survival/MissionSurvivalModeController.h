/*
 * Holds the mission of a survival map, created along with the object so that GetMission has a
 * model to return.
 */
#pragma once
#include "ingame/map/MapController.h"

// The arena of a survival mission.
class MissionSurvivalModeController : public MapController {
    COMPONENT(MissionSurvivalModeController)
public:
    Shared<MissionSurvivalModeModel> m_Mission = std::make_shared<MissionSurvivalModeModel>();

    MissionModel& GetMission() override { return *m_Mission; }

protected:
    void OnStart() override;
};
