#pragma once
#include "data/records/PlayerInventory.h"
#include "data/records/ShopConfig.h"

// Chests that hold no item but hero shards, gold and badges.

constexpr std::size_t kRarities = 5;
using CountByRarity = std::array<int, kRarities>;

struct ChestHeroShardDataConfig {
    CountByRarity min_reward_count{}, max_reward_count{}; // shards by the heroes' rarity ...
    int min_reward_shard = 0, max_reward_shard = 0;       // ... and together
    std::array<int, 2> gold_reward_count{}, badge_reward_count{};

    ChestHeroShardDataConfig(); // as configured
};

namespace OfflineLogic {

struct OpenManyChestHeroShard {
    Rows<DBPlayerChest> list_chest = Rows<DBPlayerChest>::Empty();
    OfferData reward; // of all together
};
OpenManyChestHeroShard CreatAndOpenHeroShard(int num, const DBChestConfig& config);

}
