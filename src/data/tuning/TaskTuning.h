#pragma once
#include "data/tuning/Key.h"

// Events and the battle pass.
namespace Tuning {
inline constexpr IntKey EVENT_HIDE_LEVEL{"event_hide_level", 5}; // events show above this level of the player
inline constexpr IntKey EVENT_TIME_FRAME{"event_time_frame", 6}; // hours
inline constexpr IntKey EVENT_PASS_RUBY{"event_pass_ruby", 50};  // for one step of a task
inline constexpr IntKey BP_TIME_FRAME{"bp_*_time_frame", 6};     // hours, by the type of task
inline constexpr TextKey BP_PASS_PRICE{"bp_pass_price", "100,200,400"};
}
