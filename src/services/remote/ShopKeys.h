#pragma once
#include "services/remote/MyFirebase.h"

// The shop, and what is offered when gold runs out.
namespace MyFirebase {
inline constexpr IntKey POPUP_SHOP{"popup_shop", 1}; // else the shop is a scene of its own
inline constexpr IntKey BUY_GOLD_AD{"buy_gold_ad", 0};
}
