#pragma once
#include "ingame/map/MapController.h"

// The map of a challenge.
class MissionChallengeModeController : public MapController {
    COMPONENT(MissionChallengeModeController)
public:
    // The template's own until the scene replaces it.
    Shared<MissionChallengeModeModel> m_Mission = std::make_shared<MissionChallengeModeModel>(1, 1);

    MissionModel& GetMission() override { return *m_Mission; }

protected:
    void OnStart() override;
};
