#pragma once
#include "backend/BaseResponse.h"
#include "backend/records/MissionResponses.h"

// The player's actions, computed on this device and answered as a backend would. Screens call them through APIHelper,
// which also turns an error into an answer. Each is one transaction, with what the backend has to hear of it: a refused
// or failed one changes nothing.
namespace OfflineLogic {

// ---- parts of other actions, inside their transaction

// Gives a bundle to the player and tells the backend. `location` is for the analytics.
BaseRewardData GiveReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location);
// The same, but the caller saves what was given (DBHelper::SaveBaseReward) and tells the backend.
BaseRewardData GetReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location);
struct LevelUp {
    bool isNext = false;
    int level = 0;
    int exp = 0; // what is left
};
LevelUp CheckLevelUp(int level, int exp); // one level at most

// ---- story, acts, revives
StartMissionResponse StartMission(int missionId, const Text& difficulty);
void CompleteMission(int missionId, const Text& difficulty, bool complete_misison1, bool complete_misison2,
                     bool complete_misison3, const ResponseCallback<CompleteMissionResponse>& onFinish);
ClaimActRewardResponse ClaimActRewards(int act, const Text& difficulty, int step);
UsingReviveResponse UsingRevive(const Text& location);
UsingReviveResponse UsingReviveRuby(int ruby, int revive_count);

}
