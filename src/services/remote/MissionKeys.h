#pragma once
#include "services/remote/MyFirebase.h"

// Before, in and after a mission. Times are seconds.
namespace MyFirebase {
inline constexpr IntKey MISSION_BTN_HOME{"mission_btn_home", 1}; // the hub's way home shows the home's notice
inline constexpr IntKey DISABLE_POWER_REQUIRE{"disable_power_require", 0, TEST_PREFIX};
inline constexpr IntKey TUT_LEVEL{"tut_level", 3}; // up to this level of the player a story mission is a tutorial
inline constexpr IntKey TIME_TUTORIAL_SKIP{"time_tutorial_skip", 5};
inline constexpr IntKey TIME_TUTORIAL_NEXT{"time_tutorial_next", 0};
inline constexpr IntKey REVIVE_TO_SHOP{"revive_to_shop", 1};
inline constexpr IntKey CHOOSE_REWARD{"choose_reward", 0, TEST_PREFIX};
inline constexpr IntKey AUTO_RECEIVE_REWARD{"auto_receive_reward", 0}; // 0: the result waits for the player
inline constexpr IntKey POPUP_CHEST{"popup_chest", 0};
}
