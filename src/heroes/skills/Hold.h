#pragma once
#include <cstdint>

// What a skill may take from its hero for a while.
enum class Hold : std::uint8_t {
    Nothing = 0,
    Control = 1,  // no order is obeyed
    Moving = 2,   // running and steering in the air
    Shooting = 4, // and aiming with it
    Pose = 8,     // the figure isn't reset, doesn't roll and doesn't reload by itself
    Turning = 16, // the figure stays turned as it is
    Gravity = 32,
    Hits = 64,   // nothing can hit the hero
    Aim = 128,   // it goes on following the player's hand while Shooting is taken
    Body = 1 | 2 // for asking: whether the skill, not the player, moves the hero
};

constexpr Hold operator|(Hold a, Hold b) { return static_cast<Hold>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr Hold Without(Hold a, Hold b) { return static_cast<Hold>(static_cast<int>(a) & ~static_cast<int>(b)); }
constexpr bool HasAny(Hold a, Hold b) { return (static_cast<int>(a) & static_cast<int>(b)) != 0; }
