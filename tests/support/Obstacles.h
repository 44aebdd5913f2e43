#pragma once
#include <optional>
#include <vector>

#include "engine/values/Vec2.h"

class MovableGround;

// What a player sees in his way, besides enemies and the ground.
namespace Obstacles {
// A wall, the engine of a platform, a barrel of the truck, a box of health.
std::optional<Vec2> NearestToShoot(Vec2 hero);
std::optional<Vec2> HealthNear(Vec2 hero); // in view, in its box or out of it
std::vector<Rect> LitBeams();              // they burn or warm up
bool IsInTrap(Vec2 hero);                  // also in a beam that is off
bool IsBeamAhead(Vec2 hero, float side);   // one that burns or warms up
bool IsAnybodyChasing();
bool IsSunk(const MovableGround& ground);
bool IsSinking(const MovableGround& ground); // or sunk
std::optional<float> WhereABarrelLands();    // one of the truck's, on the road
}
