#pragma once
#include "data/tuning/Key.h"

// Stamina. At -1 nothing is gained or shown.
namespace Tuning {
inline constexpr IntKey STAMINA_MAX{"stamina_max", 100};
inline constexpr IntKey STAMINA_MAX_OR_NONE = STAMINA_MAX.WithDefault(-1);
inline constexpr IntKey STAMINA_MAX_OF_HEADER = STAMINA_MAX.WithDefault(150); // below it the header asks for a gain
inline constexpr IntKey STAMINA_GAIN_VALUE{"stamina_gain_value", -1};
inline constexpr IntKey STAMINA_GAIN_TIME{"stamina_gain_time", 1};    // hours
inline constexpr IntKey STAMINA_TIME_FRAME{"stamina_time_frame", -1}; // hours in which packs are counted
inline constexpr IntKey STAMINA_ADS_WAIT{"stamina_ads_wait", 5};      // minutes between two packs for a video
}
