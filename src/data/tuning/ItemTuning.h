#pragma once
#include "data/tuning/Key.h"

// The next level of a weapon or a piece of gear. Lists are by rarity.
namespace Tuning {
inline constexpr FormulaKey UPGRADE_COST_FN{"upgrade_cost_fn", "base*upgrade_cost_rate^(level-1)",
                                            "base,upgrade_cost_rate,level"};
inline constexpr TextKey UPGRADE_BASE_COST{"upgrade_base_cost", "100|130|200|250|300"};
inline constexpr TextKey UPGRADE_COST_RATE{"upgrade_cost_rate", "1.2|1.3|1.33|1.35|1.38"};
inline constexpr FormulaKey UPGRADE_MATERIAL_FN{"upgrade_material_fn", "base*upgrade_material_rate^(level-1)",
                                                "base,upgrade_material_rate,level"};
inline constexpr TextKey UPGRADE_MATERIAL_RATE{"upgrade_material_rate", "1.2|1.22|1.25|1.28|1.3"};

// Every tenth level costs rubies.
inline constexpr IntKey ASCENSION_ITEM_PER_LEVEL{"ascension_item_per_level", 10}; // 0: none does
inline constexpr FormulaKey ASCENSION_ITEM_FN{"ascension_item_fn", "base*ascension_item_cost_rate^level",
                                              "base,ascension_item_cost_rate,level"};
inline constexpr TextKey ASCENSION_ITEM_COST_BASE{"ascension_item_cost_base", "10|30|50|80|120"};
inline constexpr TextKey ASCENSION_ITEM_COST_RATE{"ascension_item_cost_rate", "1.06|1.06|1.06|1.06|1.06"};

// What three and five pieces of a set give, by class.
inline constexpr TextKey BONUS_SET_ITEM{
    "bonus_set_item",
    R"({"bonus3":[{0:1500,5:0.1},{1:50,7:0.1},{2:0.1,1:60},{7:0.1,1:50,5:0.1},{3:0.1,0:700,7:0.1}],)"
    R"("bonus5":[{0:2500,5:0.2},{1:150,7:0.2},{2:0.15,1:150,6:0.15},{7:0.2,1:100,5:0.2},{3:0.2,0:1500,7:0.15}]})"};
}
