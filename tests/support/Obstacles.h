#pragma once
#include <optional>

#include "engine/values/Vec2.h"

// What a player sees in his way, besides enemies and the ground.
namespace Obstacles {
std::optional<Vec2> NearestToShoot(Vec2 hero); // a wall, or the engine of a platform
bool IsInBeam(Vec2 hero);                      // burning or not
bool IsBeamAhead(Vec2 hero, float side);       // one that burns or warms up
bool IsAnybodyChasing();
}
