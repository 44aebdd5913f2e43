#pragma once
#include "data/tuning/Key.h"

// What chests hold.
namespace Tuning {
inline constexpr FormulaKey CHEST_LEVEL_MIN_FUNC{"chest_level_min_func", "1", "player_level,room_level"};
inline constexpr FormulaKey CHEST_LEVEL_MAX_FUNC{"chest_level_max_func", "1", "player_level,room_level"};
inline constexpr IntKey OFFLINE_GEAR_LEVEL{"offline_gear_level", 6};     // up to it, only items for the first heroes
inline constexpr TextKey CHEST_GEAR_EXCLUDE{"chest_gear_*_exclude", ""}; // levels without this slot: "1,3/7,9"
inline constexpr IntKey GO_TO_CHEST_LEVEL{"go_to_chest_level", 7};
inline constexpr IntKey CHEST_PREMIUM_LEVEL{"chest_premium_level", 7};

// Minutes from the building of the chest room to the first free chest, and to the first one for a video.
inline constexpr IntKey NEW_USER_FREE_CHEST_WAIT{"new_user_free_chest_wait", 0};
inline constexpr IntKey NEW_USER_ADS_CHEST_WAIT{"new_user_ads_chest_wait", 0};

// The least and the most: shards of each rarity and of all together, gold, badges.
inline constexpr TextKey CHEST_HERO_SHARD_REWARD{"chest_hero_shard_reward", "5,7,2,3,1,2,0,2,0,1,10,15"};
inline constexpr TextKey CHEST_HERO_SHARD_REWARD_GOLD{"chest_hero_shard_reward_gold", "300|1000"};
inline constexpr TextKey CHEST_HERO_SHARD_REWARD_BADGE{"chest_hero_shard_reward_badge", "5,10"};
}
