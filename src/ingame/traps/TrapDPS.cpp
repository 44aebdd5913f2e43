/*
 * Hurts the hero at a fixed interval while his hitbox is inside. The trigger events set and clear
 * m_Hero, and OnUpdate strikes whoever is there; IS_ACTIVE plays no part in it. Smoke ties its
 * particles to activation, and the ball its physics.
 */
#include "ingame/traps/TrapDPS.h"

#include "data/state/GameDataManager.h"
#include "engine/draw/Renderers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/values/EnumName.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/DamModel.h"

REFLECT_COMPONENT(TrapDPS, TrapController, FIELDS(m_Collider, timeUpdate), METHODS())
REFLECT_COMPONENT(ToxicSmoke, TrapDPS, FIELDS(m_DisplayFX), METHODS())
REFLECT_COMPONENT(MagmaPool, TrapDPS, FIELDS(), METHODS())
REFLECT_COMPONENT(SpikeBall, TrapDPS, FIELDS(m_RigidBody), METHODS())

static float UsualDamage(TrapType type) {
    switch (type) {
        case TrapType::Laser:
        case TrapType::Spike:
            return 150;
        case TrapType::FireThrower:
            return 140;
        case TrapType::Electric:
            return 130;
        default:
            return 100;
    }
}

void TrapDPS::OnCreate() {
    TrapController::OnCreate();
    // Looks up the damage by trap type, which the subclasses set in their constructors, before
    // this runs.
    CalcDam();
}

// A row of the enemies that is named like the trap overrules the usual damage.
void TrapDPS::CalcDam() {
    const TrapType type = m_TrapData->m_TrapType;
    const auto configured = GameDataManager::GetEnemyData(Text(EnumName(type)));
    m_Dam = (configured ? configured->m_Dmg : UsualDamage(type)) * GameDataManager::getInstance()->m_EnemyDMGScaleStats;
}

void TrapDPS::OnUpdate() {
    // timeCount outlives a visit, so stepping out and in again brings no early hit.
    if (!m_Hero || Time::Now() - timeCount < timeUpdate) return;
    timeCount = Time::Now();
    // m_Dam is per second, so a hit does its share: 100 at an interval of 0.5 makes 50, twice a
    // second. Another interval leaves the total rate alike.
    m_Hero->DoHitted({.m_Dam = timeUpdate * m_Dam, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
}

void TrapDPS::OnTriggerEnter(Collider& other) {
    if (HeroController* hero = HeroHitboxController::HeroOf(other)) m_Hero = hero;
}
void TrapDPS::OnTriggerExit(Collider& other) {
    // Only the hitbox counts; the hero's other collider may leave without ending the harm.
    if (other.m_IsTrigger && other.GetObject()->Tag() == GameTag::HERO_HITBOX) m_Hero = nullptr;
}

// ---- smoke

void ToxicSmoke::ActiveTrap() {
    TrapDPS::ActiveTrap();
    if (m_DisplayFX) m_DisplayFX->Play();
}
void ToxicSmoke::DeActiveTrap() {
    TrapDPS::DeActiveTrap();
    if (m_DisplayFX) m_DisplayFX->Stop();
}

// ---- ball

void SpikeBall::OnCreate() {
    TrapDPS::OnCreate();
    // Holds the ball in place until ActiveTrap lets it go.
    m_RigidBody->SetSimulated(false);
}

void SpikeBall::ActiveTrap() {
    TrapDPS::ActiveTrap();
    m_RigidBody->SetSimulated(true);
}

void SpikeBall::DoPause() {
    // A second pass would store the frozen state, and DoResume would then leave the ball hanging.
    if (IS_PAUSE) return; // a fall pauses twice
    TrapDPS::DoPause();
    m_PhysicsSimulateCache = m_RigidBody->IsSimulated();
    m_RigidBody->SetSimulated(false);
}
void SpikeBall::DoResume() {
    // Without a pause before it, the stored state would be stale.
    if (!IS_PAUSE) return;
    TrapDPS::DoResume();
    m_RigidBody->SetSimulated(m_PhysicsSimulateCache);
}
