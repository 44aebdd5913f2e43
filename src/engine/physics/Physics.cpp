/*
 * Turns questions about rays, boxes, circles and points into outlines for the Space to cast or
 * overlap. A ray or a point is a circle of radius 0, so it takes the same path as the others.
 * Single answers are the front of the full list and rely on the Space's order.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Space.h"

namespace Physics {

void SetGravity(Vec2 g) { Space::Get().SetGravity(g); }
Vec2 Gravity() { return Space::Get().Gravity(); }

static std::vector<PhysicsHit> Cast(const Outline& shape, Vec2 direction, float distance, std::uint32_t mask) {
    // The direction may have any length: (3, 4) over a distance of 10 becomes the way (6, 8).
    return Space::Get().Cast(shape, direction.Normalized() * distance, mask);
}
// A miss gives a default hit, which tests as false.
static PhysicsHit FirstOf(const std::vector<PhysicsHit>& hits) { return hits.empty() ? PhysicsHit() : hits.front(); }

PhysicsHit RayCast(Vec2 from, Vec2 direction, float distance, std::uint32_t mask) {
    return FirstOf(RayCastAll(from, direction, distance, mask));
}
std::vector<PhysicsHit> RayCastAll(Vec2 from, Vec2 direction, float distance, std::uint32_t mask) {
    return Cast(Outline::Circle(from, 0), direction, distance, mask);
}
PhysicsHit BoxCast(Vec2 center, Vec2 size, float degrees, Vec2 direction, float distance, std::uint32_t mask) {
    return FirstOf(Cast(Outline::Box(center, size, degrees), direction, distance, mask));
}
std::vector<PhysicsHit> CircleCastAll(Vec2 center, float radius, Vec2 direction, float distance, std::uint32_t mask) {
    return Cast(Outline::Circle(center, radius), direction, distance, mask);
}

Collider* OverlapPoint(Vec2 point, std::uint32_t mask) {
    const auto found = OverlapCircle(point, 0, mask);
    return found.empty() ? nullptr : found.front();
}
std::vector<Collider*> OverlapCircle(Vec2 center, float radius, std::uint32_t mask) {
    return Space::Get().Overlap(Outline::Circle(center, radius), mask);
}
std::vector<Collider*> OverlapBox(Vec2 center, Vec2 size, float degrees, std::uint32_t mask) {
    return Space::Get().Overlap(Outline::Box(center, size, degrees), mask);
}
std::vector<Collider*> Overlap(const Collider& shape, std::uint32_t mask) {
    // The outline is taken from the collider's present transform and fields, whether or not a step
    // has run since they changed.
    return Space::Get().Overlap(shape.GetOutline(), mask, &shape);
}

}
