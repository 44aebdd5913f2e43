/*
 * Places the point that a pet flies to, anew in each fixed step, with two rays against the ground
 * layer: one up for the height, then one backwards at that height for the distance.
 */
#include "heroes/pets/PetPositionController.h"

#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"

REFLECT_COMPONENT(PetPositionController, Component, FIELDS(m_Center, m_Target, m_AreaHeight, m_AreaWidth), METHODS())

namespace {
constexpr float kBelowCeiling = 1, kBeforeWall = 0.5f;
}

void PetPositionController::OnFixedUpdate() {
    const std::uint32_t ground = Layers::Mask({GameTag::GROUND});
    const Vec2 centre = m_Center->Position(), back = m_Center->ToWorld().Direction({-1, 0});
    const float rise = m_AreaHeight / 2 + kBelowCeiling, reach = m_AreaWidth / 2;

    const PhysicsHit ceiling = Physics::RayCast(centre, {0, 1}, rise, ground);
    // With a height of 2 the ray goes up 2 units. Nothing hit gives a place 1 above the centre; a
    // ceiling at 1.5 gives 0.5.
    const Vec2 place = (ceiling ? ceiling.point : centre + Vec2{0, rise}) - Vec2{0, kBelowCeiling};
    // Looked for at the pet's own height: along the ceiling the ray would take that for a wall.
    const PhysicsHit wall = Physics::RayCast(place, {back.x, 0}, reach, ground);
    m_Target->SetPosition(wall ? wall.point - back * kBeforeWall : place + Vec2{back.x * reach, 0});
}
