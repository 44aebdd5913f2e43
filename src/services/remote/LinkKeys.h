#pragma once
#include "services/remote/MyFirebase.h"

// Addresses outside the game, and when it asks for a rating. Where they are empty, the build's settings count.
namespace MyFirebase {
inline constexpr TextKey KEY_STORE_URL{"appstore_url_{platform}", ""};
inline constexpr TextKey KEY_APP_POLICY_URL{"policy_url", ""};
inline constexpr TextKey KEY_APP_TOS_URL{"tos_url", ""};
inline constexpr TextKey SUPPORT_URL{"support_url", ""};
inline constexpr TextKey FACEBOOK_URL{"facebook_url", ""};
inline constexpr TextKey DISCORD_URL{"discord_url", ""};
inline constexpr IntKey LOGIN_ONLY_AGREE_TERM{"login_only_agree_term", 1};
inline constexpr TextKey MAIL_FEEDBACK{"mail_feedback", ""};
inline constexpr IntKey SHOW_TOS{"show_tos", 0};
inline constexpr BoolKey RATING_POPUP{"rating_popup", true};
inline constexpr TextKey RATING_LOCATION{"rating_location", "mission_1_6_normal"}; // places, with commas
}
