#pragma once
#include "services/remote/MyFirebase.h"

// The arena.
namespace MyFirebase {
inline constexpr TextKey ARENA_HERO_BOT{"arena_hero_bot", ""}; // else the one in assets/Data
inline constexpr FloatKey ARENA_SCALE_HP{"arena_scale_hp", 5}; // multiplies every fighter's hit points
// From this team power on, a player without a rank meets real players instead of bots.
inline constexpr IntKey ARENA_MATCHING_POWER{"arena_matching_power", 40000};
// Opponents are looked for this far around the player's power, and as far around a higher and a lower one.
inline constexpr IntKey ARENA_COMPETITOR_NORMAL{"arena_competitor_normal", 1000};
inline constexpr IntKey ARENA_COMPETITOR_HARD{"arena_competitor_hard", 10000};
inline constexpr IntKey ARENA_COMPETITOR_EASY{"arena_competitor_easy", 5000};
}
