#pragma once
#include "data/tuning/Key.h"

// A room's next level. Times are minutes.
namespace Tuning {
inline constexpr FormulaKey ROOM_GOLD_FUNC{"room_gold_func", "0", "room_level"};
inline constexpr FormulaKey ROOM_RUBY_FUNC{"room_ruby_func", "0", "room_level"}; // to finish at once
inline constexpr FormulaKey ROOM_TIME_FUNC{"room_time_func", "0", "room_level"};
inline constexpr FormulaKey ROOM_ADS_TIME_FUNC{"room_ads_time_func", "0", "room_level"}; // what a video saves
inline constexpr IntKey MIN_ADS_TIME{"min_ads_time", -1};
}
