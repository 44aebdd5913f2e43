#pragma once
#include "data/tuning/Key.h"

// The workshop and its material.
namespace Tuning {
inline constexpr FormulaKey CRAFT_LEVEL_MIN_FUNC{"craft_level_min_func", "1", "room_level"};
inline constexpr FormulaKey CRAFT_LEVEL_MAX_FUNC{"craft_level_max_func", "1", "room_level"};

// What a craft takes, and what an item gives when it is taken apart.
inline constexpr FormulaKey MATERIAL_CONSUME_FN{"material_consume_fn", "2*base*(1.2^(room_level+rarity_rate))",
                                                "base,room_level,rarity_rate"};
inline constexpr FormulaKey MATERIAL_CREATE_FN{"material_create_fn", "base*(1.2^(ceiling(item_level/5)-1+rarity_rate))",
                                               "base,item_level,rarity_rate"};
inline constexpr IntKey MATERIAL_WEAPON_BASE{"material_weapon_base", 50};
inline constexpr IntKey MATERIAL_GEAR_BASE{"material_gear_base", 25};
inline constexpr TextKey MATERIAL_RARITY_RATE{"material_rarity_rate", "0.0|6.0|12.1|20.9|33.5"};

// Missing material: the most that a video gives, and its price in rubies.
inline constexpr FormulaKey MAX_MATERIAL_ADS{"max_material_ads", "player_level*20+230", "player_level"};
inline constexpr FormulaKey RUBY_BUY_MATERIAL_FN{"ruby_buy_material_fn", "material/(15+player_level)",
                                                 "material,player_level"};
}
