/*
 * Declares the player's operations on story missions, acts, revives and challenges. All but
 * CompleteMission return their response directly; that one takes a callback for it.
 */
#pragma once
#include "backend/records/MissionResponses.h"

namespace OfflineLogic {
// ---- story, acts, revives
StartMissionResponse StartMission(int missionId, const Text& difficulty);
void CompleteMission(int missionId, const Text& difficulty, bool complete_misison1, bool complete_misison2,
                     bool complete_misison3, const ResponseCallback<CompleteMissionResponse>& onFinish);
ClaimActRewardResponse ClaimActRewards(int act, const Text& difficulty, int step);
UsingReviveResponse UsingRevive(const Text& location);
UsingReviveResponse UsingReviveRuby(int ruby, int revive_count);

// ---- challenges
GetPlayerChallengeMissionResponse GetPlayerChallengeMissions();
StartChallengeMissionResponse StartChallengeMission(int mission_id);
CompleteChallengeMissionResponse CompleteChallengeMission(int mission_id, float time_finish, int star);
// The step is a total, not an index: with 1 chest claimed, 3 asks for the second and the third.
V2_GetChallengeRewardResponse GetChallengeReward(int step);
}
