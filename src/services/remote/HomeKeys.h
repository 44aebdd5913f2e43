#pragma once
#include "services/remote/MyFirebase.h"

// The home's buttons.
namespace MyFirebase {
inline constexpr IntKey SHOW_BUTTON_GIFTCODE{"show_button_giftcode", 1};
inline constexpr IntKey HOME_ADS_RUBY{"home_ads_ruby", 0}; // minutes between free rubies; 0: there are none
inline constexpr IntKey SHOW_BUTTON_EVENT{"show_button_event", 0, TEST_PREFIX};
inline constexpr IntKey BTN_LEADERBOARD{"btn_leaderboard", 0, TEST_PREFIX};
inline constexpr TextKey BTN_LEADERBOARD_TIME{"btn_leaderboard_time", "20/05/2020"}; // the day after which it opens
inline constexpr IntKey SHOP_TAB{"shop_tab", 0};
inline constexpr IntKey DAILY_GIFT_X2{"daily_gift_x2", 1}; // whether a video doubles the gift
inline constexpr IntKey BP_LEVEL_UNLOCK{"bp_level_unlock", 10};
inline constexpr IntKey LV_UNLOCK_MAIL{"lv_unlock_mail", 10};
inline constexpr IntKey LV_UNLOCK_BLACK_MARKET{"lv_unlock_black_market", 10};
}
