/*
 * Sets a ring of pooled balls under a holder and turns the holder, so the balls circle without
 * being moved one by one. A ball's trigger passes its hit on to the hero, who deals with it.
 * LoadData has to come before the first turn or hit, as both read the hero it sets.
 */
#include "heroes/roster/snowy/SnowSpirit.h"

#include "engine/draw/Renderers.h"
#include "engine/pool/Pool.h"
#include "heroes/roster/snowy/HeroSnowy.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(SnowSpiritBall, Component, FIELDS(m_FXHit), METHODS())
REFLECT_COMPONENT(SnowSpirit, Component, FIELDS(m_Holder, m_SnowBallPref, m_IsClockwise), METHODS())

void SnowSpiritBall::OnTriggerEnter(Collider& other) {
    const Target target = Targets::FoeOrThingOf(m_Hero.Get(), other);
    if (!target) return;
    m_FXHit->Play();
    target.Thing() ? m_Hero->OnSnowSpiritImpactObj(target) : m_Hero->OnSnowSpiritImpactEnemy(target);
}

void SnowSpirit::LoadData(HeroSnowy& hero) {
    m_Hero = &hero;
    SpawnSnowBall(hero.m_SnowballNumber);
}

void SnowSpirit::SpawnSnowBall(int count) {
    ClearSnowBall();
    for (int i = 0; i < count; i++) {
        SnowSpiritBall* ball = Pool::Spawn(m_SnowBallPref, {}, m_Holder.Get());
        ball->m_Hero = m_Hero;
        // Whole-number division: 7 balls stand 51 degrees apart, with 54 between the last and the
        // first.
        const int degrees = 360 / count * i;
        ball->GetObject()->SetLocalPosition(Vec2::FromAngle(static_cast<float>(degrees)) * m_Hero->m_SnowSpiritRadius);
    }
}

void SnowSpirit::ClearSnowBall() {
    m_Holder->EachChild([](Object& ball) { Pool::Return(&ball); });
}

void SnowSpirit::OnFixedUpdate() {
    if (m_Holder->IsActive()) UpdateRotation();
}

void SnowSpirit::UpdateRotation() {
    // Turns a second become degrees a step: 0.5 turns is 180 degrees a second.
    const float step = m_Hero->m_SnowSpiritRPS * 360 * Time::kFixedDelta;
    m_CurrentAngle += m_IsClockwise ? step : -step;
    m_Holder->SetLocalRotation(m_CurrentAngle);
}
