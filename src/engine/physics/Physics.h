/*
 * Offers casts, which move a shape and return hits, and overlaps, which return the colliders at
 * one place. Bit n of a mask stands for layer n, as Layers::Mask builds it.
 */
#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"

// Test a hit before using it: after a miss the point, normal and distance are mere defaults.
struct PhysicsHit {
    Ref<Collider> collider;
    Vec2 point, normal;
    float distance = 0;

    explicit operator bool() const { return bool(collider); }
};

// Questions about what is where. They include triggers and come nearest first.
namespace Physics {
void SetGravity(Vec2 g); // (0, -9.81) at the start
Vec2 Gravity();
// The direction need not be normalized; the distance alone sets the length.
PhysicsHit RayCast(Vec2 from, Vec2 direction, float distance, std::uint32_t mask = Layers::kAll);
std::vector<PhysicsHit> RayCastAll(Vec2 from, Vec2 direction, float distance, std::uint32_t mask = Layers::kAll);
PhysicsHit BoxCast(Vec2 center, Vec2 size, float degrees, Vec2 direction, float distance,
                   std::uint32_t mask = Layers::kAll);
std::vector<PhysicsHit> CircleCastAll(Vec2 center, float radius, Vec2 direction, float distance,
                                      std::uint32_t mask = Layers::kAll);
// Null when nothing is there.
Collider* OverlapPoint(Vec2 point, std::uint32_t mask = Layers::kAll);
std::vector<Collider*> OverlapCircle(Vec2 center, float radius, std::uint32_t mask = Layers::kAll);
std::vector<Collider*> OverlapBox(Vec2 center, Vec2 size, float degrees = 0, std::uint32_t mask = Layers::kAll);
std::vector<Collider*> Overlap(const Collider& shape, std::uint32_t mask = Layers::kAll);
}
