/*
 * Sends a shot straight ahead for a fixed distance and deals damage to what its trigger meets on
 * the way. StartMove takes a fresh damage ID, turns the object and starts a tween whose end calls
 * EndMove, which gives the object back to the pool. The shooter, damage and speed are fields that
 * the caller fills in before StartMove, for the flight time is worked out there once.
 */
#include "heroes/roster/jenny/MegaBulletController.h"

#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(MegaBulletController, Component, FIELDS(m_Range), METHODS())

namespace {
constexpr float kTooSlow = 10, kUsualSpeed = 20;
}

void MegaBulletController::StartMove(Vec2 target) {
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    // Keeps the division below away from zero and negative speeds as well. A range of 40 at a
    // speed of 20 makes a flight of 2 seconds.
    if (m_Speed <= kTooSlow) m_Speed = kUsualSpeed;
    const Vec2 way = (target - Position()).Normalized();
    GetObject()->SetRotation(way.Angle());
    Tween::On(this).Move(Position() + way * m_Range, m_Range / m_Speed).Then([this] { EndMove(); });
}

void MegaBulletController::StartMove(MoveDirect facing) { StartMove(Position() + Vec2{static_cast<float>(facing), 0}); }

void MegaBulletController::EndMove() {
    // ForceDestroy can come here in mid-flight, while the tween still has way to go.
    Tween::KillOn(GetObject());
    Pool::Return(GetObject());
}

void MegaBulletController::OnTriggerEnter(Collider& other) {
    const HeroController* shooter = m_HeroController.Get();
    const Target target = Targets::FoeOrThingOf(shooter, other);
    if (!target) return;
    target.HitBy(shooter, {.m_Dam = m_Dam,
                           .m_InstanceID = m_DamInstanceID,
                           .m_ImpactDirect = (Position() - target.Middle()).Normalized(),
                           .m_DamBySkill = target.Hero() != nullptr});
}
