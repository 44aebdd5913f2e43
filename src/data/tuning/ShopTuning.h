#pragma once
#include "data/tuning/Key.h"

// The shop, and gold for a video.
namespace Tuning {
inline constexpr IntKey SHOP_FREE_ITEM_LEVEL{"shop_free_item_level", 10};
inline constexpr FormulaKey MAX_GOLD_ADS{"max_gold_ads", "player_level*20+230", "player_level"};
}
