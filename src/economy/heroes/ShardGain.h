#pragma once
#include "data/records/PlayerAccount.h"
#include "data/records/PlayerInventory.h"

// What became of shards that the player got.
struct ShardGain {
    Row<DBHeroShard> held;
    Row<DBPlayerHero> unlocked; // when they were enough for a new hero
    bool areExchanged = false;  // their hero is fully grown
    int shopTokens = 0;         // for them, and for those that were there before
};

namespace OfflineLogic {
// Saves the shards' row. The caller saves the new hero and the save row, and tells the backend.
ShardGain GainShards(int heroId, int count, DBGameData& save);
}
