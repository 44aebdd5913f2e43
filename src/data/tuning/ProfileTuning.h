#pragma once
#include "data/tuning/Key.h"

// The player's name, and the home's free rubies.
namespace Tuning {
inline constexpr IntKey NAME_CHANGE_RUBY{"name_change_ruby", -1}; // of every change but the first
inline constexpr FormulaKey HOME_ADS_RUBY{"home_ads_ruby", "player_level*10", "player_level"};
}
