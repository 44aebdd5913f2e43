/*
 * Gives the growth of the player and of heroes its default costs, limits and strengths. Formulas
 * are texts over the variables named beside them, and lists separate their entries with bars.
 */
#pragma once
#include "data/tuning/Key.h"

// The growth of the player and of heroes. Lists are by rarity.
namespace Tuning {
// Level 1 gives 500, level 11 gives 600.
inline constexpr FormulaKey PLAYER_LEVEL_UP_FUNC{"player_level_up_func", "500+(player_level-1)*10", "player_level"};
inline constexpr FormulaKey LEVEL_UP_GOLD_FUNC{"level_up_gold_func", "0", "player_level"};
inline constexpr IntKey LEVEL_UP_RUBY{"level_up_ruby", -1};

// A base of 100 at level 11 and evolve 2 gives 100*1.04^10*1.09, about 161.
inline constexpr FormulaKey CALC_STATS_FUNC{"calc_stats_func", "base_stat*1.04^(level-1)*(1+(evolve-1)*0.09)",
                                            "base_stat,level,evolve"};
inline constexpr FormulaKey LEVEL_HERO_ROOM_FUNC{"level_hero_room_func", "0", "room_level"}; // the highest level
inline constexpr FormulaKey HERO_LEVEL_UP_FUNC{"hero_level_up_func", "(hero_level+2)*50", "hero_level"}; // gold
inline constexpr FormulaKey HERO_LEVEL_UP_BADGE_FN{"hero_level_up_badge_fn", "hero_evolve*3", "hero_evolve"};
// Evolve 1, 2 and 3 give 30, 90 and 150 shards.
inline constexpr FormulaKey HERO_EVOLVE_SHARD_FN{"hero_evolve_shard_fn", "(2*evolve-1)*30", "evolve"};
inline constexpr TextKey HERO_UNLOCK_SHARD_REQUIRE{"hero_unlock_shard_require", "30|40|50|60|75"};

// Every tenth level costs rubies and shards.
inline constexpr IntKey ASCENSION_HERO_PER_LEVEL{"ascension_hero_per_level", 10}; // 0: none does
// Level 20 with a base cost of 30 gives 600 rubies.
inline constexpr FormulaKey HERO_EVOLVE_RUBY_FN{"hero_evolve_ruby_fn", "hero_level*base_cost", "hero_level,base_cost"};
inline constexpr TextKey ASCENSION_HERO_COST_BASE{"ascension_hero_cost_base", "10|30|50|80|120"};
inline constexpr TextKey RAISE_TIER_HERO_SHARD_REQUIRE{"raise_tier_hero_shard_require", "35|65|100|140"};

inline constexpr TextKey UPGRADE_HERO_SKILL_REQUIRE{"upgrade_hero_skill_require", "2|5|10|15|25"}; // by ten levels
inline constexpr FormulaKey POWER_ACTIVE_SKILL_FN{"power_active_skill_fn", "skill_level * 20", "skill_level"};
// The first skill level adds nothing, the second 500.
inline constexpr FormulaKey POWER_PASSIVE_SKILL_FN{"power_passive_skill_fn", "(skill_level-1) * 500", "skill_level"};
}
