/*
 * Declares the operations of strike and survival, which run alike: get the data, start, finish and
 * boost.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/ModeResponses.h"

// Strike and survival.
namespace APIHelper {
extern Local<GetStrikeDataResponse(const List<int>& nextMissions)> GetStrikeData;
extern Local<StartStrikeResponse(int missionId, int hero_class)> StartStrikeMission;
// Has no parameter for an unfinished run; the survival counterpart instead takes completeWaves,
// the number that the caller reports.
extern Local<FinishStrikeMissionResponse(int missionId, int heroClass, int next_mission_id)> FinishStrikeMission;
extern Local<BoostStrikeMissionResponse(int next_mission_id)> BoostStrikeMission;
extern Local<GetSurvivalDataResponse(const List<int>& nextMissions)> GetSurvivalData;
extern Local<StartSurvivalResponse(int missionId, int hero_class)> StartSurvivalMission;
extern Local<FinishSurvivalMissionResponse(int missionId, int heroClass, int completeWaves, int next_mission_id)>
    FinishSurvivalMission;
extern Local<BoostSurvivalMissionResponse(int next_mission_id)> BoostSurvivalMission;
// Takes the survival time frame as text and has no strike counterpart here.
extern Local<GetSurvivalChestResponse(const Text& survival_time_frame)> GetSurvivalChest;
}
