/*
 * Ties the mission, act, revive and challenge operations to OfflineLogic. The names agree except
 * for ClaimPlayerChallengeReward, which goes to GetChallengeReward, so a search for the
 * operation's name won't find its logic.
 */
#include "backend/operations/MissionOperations.h"

#include "economy/missions/MissionActions.h"

namespace APIHelper {

COMPUTED_BY(StartMission, OfflineLogic::StartMission)
COMPUTED_BY(CompleteMission, OfflineLogic::CompleteMission)
COMPUTED_BY(ClaimActRewards, OfflineLogic::ClaimActRewards)
COMPUTED_BY(UsingRevive, OfflineLogic::UsingRevive)
COMPUTED_BY(UsingReviveRuby, OfflineLogic::UsingReviveRuby)
COMPUTED_BY(GetPlayerChallengeMissions, OfflineLogic::GetPlayerChallengeMissions)
COMPUTED_BY(StartChallengeMission, OfflineLogic::StartChallengeMission)
COMPUTED_BY(CompleteChallengeMission, OfflineLogic::CompleteChallengeMission)
COMPUTED_BY(ClaimPlayerChallengeReward, OfflineLogic::GetChallengeReward)

}
