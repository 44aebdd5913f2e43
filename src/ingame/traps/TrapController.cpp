/*
 * Switches a trap on and off as the hero enters and leaves its detection range, and places it from
 * its level data. Subclasses build on ActiveTrap, DeActiveTrap and ApplyData, and call these
 * versions to keep IS_ACTIVE and the placement right.
 */
#include "ingame/traps/TrapController.h"

#include "framework/objects/GameTag.h"
#include "heroes/body/ColliderDetector.h"

REFLECT_COMPONENT(TrapController, CharacterBase, FIELDS(m_DetectCollider, IS_FIX_TRAP), METHODS())

static bool IsHero(const Collider& other) {
    const std::string& tag = other.GetObject()->Tag();
    return tag == GameTag::HERO || tag == GameTag::HERO_HITBOX;
}

void TrapController::OnCreate() {
    // Without a detector only a fixed trap becomes active by itself.
    if (!m_DetectCollider) return;
    m_DetectCollider->m_OnTriggerEnter2D = [this](Collider& other) { OnHeroJoin(other); };
    m_DetectCollider->m_OnTriggerExit2D = [this](Collider& other) { OnHeroLeft(other); };
}

void TrapController::OnStart() {
    if (IS_FIX_TRAP) ActiveTrap();
}

void TrapController::OnHeroJoin(const Collider& other) {
    // Runs for each of the hero's colliders, so ActiveTrap must bear being called twice.
    if (!IS_FIX_TRAP && IsHero(other)) ActiveTrap();
}
void TrapController::OnHeroLeft(const Collider& other) {
    if (!IS_FIX_TRAP && IsHero(other)) DeActiveTrap();
}

void TrapController::ApplyData() {
    m_TrapData->ParseData(Text(m_TrapData->m_Data));
    GetObject()->SetLocalPosition(m_TrapData->m_Position);
    GetObject()->SetLocalScale(m_TrapData->m_Scale);
    GetObject()->SetLocalRotation(m_TrapData->m_Rotation);
    if (m_DetectCollider) m_DetectCollider->SetupRangeDetect(m_TrapData->m_RangeDected);
    // Comes last, so the callback finds the trap already placed.
    if (m_OnApplyData) m_OnApplyData(m_TrapData->m_DataExtend);
}
