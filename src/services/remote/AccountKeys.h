#pragma once
#include "services/remote/MyFirebase.h"

// The player, and the way to the backend. Times are seconds.
namespace MyFirebase {
inline constexpr IntKey INIT_RUBY{"init_ruby", 0}; // of a new player
inline constexpr IntKey INIT_REVIVE{"init_revive", 1};
inline constexpr TextKey LIST_TESTER{"list_tester", ""};                              // user names, with commas
inline constexpr TextKey USER_SEGMENT_FILTER{"user_segment_filter", "", TEST_PREFIX}; // else the one in assets/Data
inline constexpr TextKey OVERRIDE_SEGMENT{"override_segment", "", TEST_PREFIX};
inline constexpr IntKey MAP_SEGMENT{"map_segment", 0, TEST_PREFIX};
inline constexpr IntKey LOG_LAST_EVENT{"log_last_event", 3};

inline constexpr IntKey REQUEST_TIME_OUT{"request_time_out", 15};
inline constexpr IntKey UPDATE_TIME_OUT{"update_time_out", 5};
inline constexpr IntKey SYNC_DATA_INTERVAL{"sync_data_interval", 2};
inline constexpr IntKey SYNC_MAX_RETRY{"sync_max_retry", 5}; // 0: no limit
}
