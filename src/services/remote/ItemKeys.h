#pragma once
#include "services/remote/MyFirebase.h"

// Weapons and gear. An empty rule switches its offer off.
namespace MyFirebase {
inline constexpr IntKey EQUIP_REQUIRE_LEVEL{"equip_require_level", 0};
inline constexpr TextKey UPGRADE_CONFIG{"upgrade_config", R"({"type":"ad","fprice":"0"})"};
inline constexpr TextKey RENT_GEAR{
    "rent_gear", R"({"type": "gold", "fprice": "player_level*5", "frarity": "rarity+1", "flevel": "max_level+1"})"};
}
