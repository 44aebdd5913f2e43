/*
 * Runs timed effects on a carrier, with a pooled object for each that follows it. Put spawns and
 * begins one; the fixed update then moves it, counts its time down and calls Step. A slow applies
 * its buff once at the start, while a burn does damage at intervals in Step.
 */
#include "weapons/status/StatusEffect.h"

#include "engine/pool/Pool.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(StatusEffect, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(EffectSpeed, StatusEffect, FIELDS(), METHODS())
REFLECT_COMPONENT(EffectIgnite, StatusEffect, FIELDS(m_RateDam), METHODS())

namespace {
constexpr float kSlack = 1e-3f; // seconds lost to rounding
}

void StatusEffect::Begin(HeroController* hero, const Target& carrier, float duration) {
    m_Hero = hero;
    m_Carrier = carrier;
    m_Duration = duration;
}

void StatusEffect::OnFixedUpdate() {
    if (!m_Carrier) return RemoveEffect();
    SetPosition(m_Carrier.Middle());
    m_Duration -= Time::kFixedDelta;
    // Step comes before the check of the time, so a tick due at the very end still lands: a burn
    // of 1 second at 2 ticks a second hits twice.
    Step();
    if (m_Duration < kSlack) RemoveEffect();
}

void StatusEffect::RemoveEffect() { Pool::Return(GetObject()); }

// ---- a slow

void EffectSpeed::Put(const Ref<EffectSpeed>& original, HeroController* hero, const Target& foe,
                      const SpeedBuff& buff) {
    if (!foe.Character()) return;
    foe.ApplySpeedBuff(buff.m_NameCode, buff.m_SpeedBuff, buff.m_Duration);
    Pool::Spawn(original, foe.Middle())->Begin(hero, foe, buff.m_Duration);
}

// ---- a burn

void EffectIgnite::Put(const Ref<EffectIgnite>& original, HeroController* hero, const Target& foe, float dps,
                       float duration) {
    if (!foe.Character()) return;
    EffectIgnite* burn = Pool::Spawn(original, foe.Middle());
    burn->Begin(hero, foe, duration);
    // A dps of 10 at 2 ticks a second makes 5 a hit, the first after half a second.
    burn->m_DmgPerHit = dps / burn->m_RateDam;
    burn->m_HitTime = 1 / burn->m_RateDam;
}

void EffectIgnite::Step() {
    m_HitTime -= Time::kFixedDelta;
    if (m_HitTime >= kSlack) return;
    // Adding to the rest, instead of starting afresh, keeps small timing errors from piling up.
    m_HitTime += 1 / m_RateDam;
    DoDamage();
}

void EffectIgnite::DoDamage() {
    if (!m_Carrier.CanHitted() || !m_Carrier.IsOfOtherTeam(m_Hero.Get())) return RemoveEffect();
    m_Carrier.HitBySkill(m_Hero.Get(), m_DmgPerHit, m_Hero ? m_Hero->Position() : Position());
}
