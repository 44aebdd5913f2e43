/*
 * Burns a zombie in separate hits until the duration ends or the zombie dies, then removes itself.
 * OnStart derives the hit size and interval, so whoever adds it must set rate and duration before
 * that.
 */
#include "enemies/effects/Z_BurnEffect.h"

#include "enemies/body/ZombieController.h"
#include "engine/core/Time.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(Z_BurnEffect, Component, FIELDS(m_DPS, m_RateDam, m_Duration), METHODS())

void Z_BurnEffect::OnStart() {
    if (!m_Zombie) m_Zombie = GetComponent<ZombieController>();
    if (!m_Zombie) return RemoveEffect();
    // With 10 damage a second and the default 2 hits a second, a hit does 5 and one falls due
    // every 0.5 s.
    m_DmgPerHit = m_DPS / m_RateDam;
    m_HitTime = 1 / m_RateDam;
    CallLater(&Z_BurnEffect::RemoveEffect, m_Duration);
}

void Z_BurnEffect::OnFixedUpdate() {
    if (m_Zombie->IsDead()) return RemoveEffect(); // or it would come out of the pool burning
    m_HitTime -= static_cast<float>(Time::kFixedDelta);
    if (m_HitTime >= 0) return;
    // Adds the interval instead of resetting to it, so the overshoot of a fixed step carries over
    // and the average rate holds.
    m_HitTime += 1 / m_RateDam;
    DoDamage();
}

void Z_BurnEffect::DoDamage() {
    const DamModel dam{.m_Dam = m_DmgPerHit,
                       .m_DamType = DamType::Bullet,
                       .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID(),
                       .m_ImpactDirect = m_Hero ? Position() - m_Hero->Position() : Vec2{},
                       .m_DamBySkill = true};
    m_Zombie->DoHitted(dam, {}, false);
}

void Z_BurnEffect::RemoveEffect() { Object::DestroyComponent(this); }
