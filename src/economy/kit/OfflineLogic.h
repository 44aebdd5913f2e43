#pragma once
#include "backend/api/BaseResponse.h"
#include "backend/records/ShopResponses.h"

// The player's actions, computed on this device and answered as a backend would; each topic declares its own, as in
// HeroActions.h. Screens call them through APIHelper, which also turns an error into an answer. Each is one
// transaction, with what the backend has to hear of it: a refused or failed one changes nothing.
//
// Here stand the steps that they share, inside their transaction.
namespace OfflineLogic {

constexpr int kBadgeOfAnyClass = 5; // in a bundle: each badge goes to a class that is drawn

// Gives a bundle to the player and tells the backend. `location` is for the analytics.
BaseRewardData GiveReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location);
// The same, but the caller saves what was given (DBHelper::SaveBaseReward) and tells the backend.
BaseRewardData GetReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location);
void KeepGameData(const Row<DBGameData>& gameData); // saves it, and tells the backend
void UpdateData(const BuyItemData& bought);         // saves its shards and heroes, and tells the backend
struct LevelUp {
    bool isNext = false;
    int level = 0;
    int exp = 0; // what is left
};
LevelUp CheckLevelUp(int level, int exp); // one level at most

}
