#pragma once
#include "backend/records/ModeResponses.h"

// Strike and survival. A class slot is the hero's class + 1, or 0 where the mission is open to all.
namespace OfflineLogic {
GetStrikeDataResponse GetStrikeData(const List<int>& nextMissions); // they are the list once a new period has begun
StartStrikeResponse StartStrikeMission(int missionId, int hero_class);
FinishStrikeMissionResponse FinishStrikeMission(int missionId, int classSlot, int next_mission_id, bool isComplete);
BoostStrikeMissionResponse BoostStrikeMission(int next_mission_id);

GetSurvivalDataResponse GetSurvivalData(const List<int>& nextMissions);
StartSurvivalResponse StartSurvivalMission(int missionId, int hero_class);
FinishSurvivalMissionResponse FinishSurvivalMission(int missionId, int classSlot, int completeWaves,
                                                    int next_mission_id);
BoostSurvivalMissionResponse BoostSurvivalMission(int next_mission_id);
GetSurvivalChestResponse GetSurvialChest(const Text& survival_time_frame); // the panel knows whether it is due
}
