#pragma once
#include "data/tuning/Key.h"

// Daily missions and assignments. Their frames are hours.
namespace Tuning {
inline constexpr IntKey DAILY_MISSION_TIME_FRAME{"daily_mission_time_frame", 3};
inline constexpr IntKey ASSIGNMENT_TIME_FRAME{"assignment_time_frame", 3};
inline constexpr IntKey ASSIGNMENT_RUBY_RESET_ALL{"assignment_ruby_reset_all", 20};
}
