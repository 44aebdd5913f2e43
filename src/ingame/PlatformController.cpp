/*
 * Gives a level's ground blocks their colliders, tags and layers. A block's height alone decides
 * whether it becomes solid ground or a platform that heroes can drop through.
 */
#include "ingame/PlatformController.h"

#include "engine/figures/Scenery.h"
#include "engine/physics/Physics.h"
#include "framework/GameTag.h"

REFLECT_COMPONENT(PlatformController, Component, FIELDS(m_PlatformType, m_IsMovablePlatform, m_Collider), METHODS())

void PlatformController::OnCreate() {
    if (!m_Collider) m_Collider = GetComponent<Collider>();
}

void PlatformController::MakeSolid(GroundBlock& block) {
    Object& object = *block.GetObject();
    auto* collider = object.AddComponent<BoxCollider>();
    collider->m_Size = block.m_Size;
    // A block 0.5 high becomes a one-way platform; one exactly 1 high stays solid ground.
    collider->m_IsOneWay = block.m_Size.y < 1;
    const char* tag = collider->m_IsOneWay ? GameTag::PLATFORM : GameTag::GROUND;
    object.SetTag(tag);
    object.SetLayer(Layers::Index(tag));
    if (collider->m_IsOneWay) object.AddComponent<PlatformController>()->m_PlatformType = PlatformType::CanJumpDown;
}
