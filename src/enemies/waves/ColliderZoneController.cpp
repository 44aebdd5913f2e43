#include "enemies/waves/ColliderZoneController.h"

#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"

REFLECT_COMPONENT(ColliderZoneController, Component, FIELDS(), METHODS())

void ColliderZoneController::SetArea(Vec2 center, float halfWidth, float halfHeight) {
    GetObject()->SetLocalPosition(center);
    auto* box = GetObject()->GetOrAddComponent<BoxCollider>();
    box->m_IsTrigger = true;
    box->m_Size = {2 * halfWidth, 2 * halfHeight};
}

void ColliderZoneController::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO_HITBOX) m_OnHeroJoinZone();
}
void ColliderZoneController::OnTriggerExit(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO_HITBOX) m_OnHeroLeftZone();
}
