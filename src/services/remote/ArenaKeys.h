#pragma once
#include "services/remote/MyFirebase.h"

// The arena.
namespace MyFirebase {
inline constexpr TextKey ARENA_HERO_BOT{"arena_hero_bot", ""}; // else the one in assets/Data
}
