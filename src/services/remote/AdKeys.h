/*
 * Declares the remote settings that time and limit ads, each joining the name looked up in the
 * configuration to the value used when neither the fetched nor the shipped file has it.
 */
#pragma once
#include "services/remote/MyFirebase.h"

// Ads. Times are seconds.
namespace MyFirebase {
inline constexpr IntKey RETRY_AD_TIME{"retry_ad_time", 3}; // tries
inline constexpr IntKey RETRY_AD_DELAY{"retry_ad_delay", 2};
inline constexpr IntKey ADS_INTERVAL{"ads_interval", 25};
inline constexpr IntKey WAIT_INTER_AFTER_REWARD{"wait_inter_after_reward", 5};
inline constexpr IntKey WAIT_INTER_AFTER_OPEN_GAME{"wait_inter_after_open_game", 5};
inline constexpr IntKey TIME_SHOW_BANNER{"time_show_banner", 2};
inline constexpr FloatKey AD_CLOSE_WAIT{"ad_close_wait", 1.5f};
inline constexpr IntKey RUBY_INTER_REWARD{"ruby_inter_reward", 0};
}
