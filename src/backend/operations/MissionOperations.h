/*
 * Declares the operations for story missions, act rewards, revives and challenge missions.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/MissionResponses.h"

// Story, acts, revives and challenges.
namespace APIHelper {
extern Local<StartMissionResponse(int missionId, const Text& difficulty)> StartMission;
// The only Later here: its answer comes by callback, so code that depends on the result belongs in
// that callback and not after the call.
extern Later<CompleteMissionResponse(int missionId, const Text& difficulty, bool complete_misison1,
                                     bool complete_misison2, bool complete_misison3)>
    CompleteMission; // after 2 s
extern Local<ClaimActRewardResponse(int act, const Text& difficulty, int step)> ClaimActRewards;
// Takes a location, whereas the ruby variant takes a price and a revive count; both give the same
// response type.
extern Local<UsingReviveResponse(const Text& location)> UsingRevive;
extern Local<UsingReviveResponse(int ruby, int revive_count)> UsingReviveRuby;
extern Local<GetPlayerChallengeMissionResponse()> GetPlayerChallengeMissions;
extern Local<StartChallengeMissionResponse(int mission_id)> StartChallengeMission;
extern Local<CompleteChallengeMissionResponse(int mission_id, float time_finish, int star)> CompleteChallengeMission;
extern Local<V2_GetChallengeRewardResponse(int step)> ClaimPlayerChallengeReward;
}
