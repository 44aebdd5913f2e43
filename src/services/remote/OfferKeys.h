#pragma once
#include "services/remote/MyFirebase.h"

// Offers and the chest room.
namespace MyFirebase {
inline constexpr IntKey LV_SHOW_OFFER{"lv_show_offer", 6};
inline constexpr IntKey OFFER_SHOW_TIME{"offer_show_time", 1};     // how often one opens by itself, by trigger and run
inline constexpr IntKey SHOW_CHEST_DETAIL{"show_chest_detail", 1}; // of the premium chest
}
