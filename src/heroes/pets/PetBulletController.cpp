/*
 * Flies a pet's pooled bullet in a straight line until it hits something or has covered the pet's
 * attack range. StartMove arms it and starts the flight; contacts then lead through DoCollideWith
 * or the ground check to DoBoom. EndMove disarms it, reports where it ended and returns it to the
 * pool. IS_ACTIVE marks the time between, and contacts outside it are ignored.
 */
#include "heroes/pets/PetBulletController.h"

#include "engine/core/Random.h"
#include "engine/core/UnlessGone.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroController.h"
#include "heroes/pets/PetController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/Target.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(PetBulletController, Component,
                  FIELDS(m_CritChance, m_CritValue, IS_KILLBOSS_BULLET, m_SkeletonAnim, m_Collider,
                         m_CollideGroundDetect, m_ImpactPrefab, m_DamPrefab),
                  METHODS())

namespace {
constexpr int kImpacts = 5;                          // made in advance
constexpr float kHitsAfter = 0.02f, kGrowsIn = 0.1f; // seconds
constexpr float kFirstSize = 0.2f;
constexpr float kLeastCrit = 1.25f, kMostCrit = 1.75f; // times the damage
constexpr Vec2 kGroundSensor{0.8f, 0.1f};
}

void PetBulletController::OnCreate() {
    if (!m_CollideGroundDetect) return;
    // With a sensor of its own for the ground, the bullet leaves that check to it, and
    // OnTriggerEnter skips it.
    m_CollideGroundDetect->m_OnTriggerEnter2D = UnlessGone(this, &PetBulletController::CheckCollideWithGround);
    m_CollideGroundDetect->SetupRangeDetect(kGroundSensor.x, kGroundSensor.y);
}

void PetBulletController::LoadPrefabs() const {
    if (m_ImpactPrefab) Pool::Prepare(*m_ImpactPrefab->GetObject(), kImpacts);
    if (m_DamPrefab) Pool::Prepare(*m_DamPrefab->GetObject(), kImpacts);
}

void PetBulletController::StartMove(Vec2 target) {
    IS_ACTIVE = true;
    // A pooled bullet flies many times, so each flight needs a new ID.
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    m_Collider->SetEnabled(false); // a fragment first leaves the place of its burst
    CallLater(&PetBulletController::EnableCollider, kHitsAfter);
    m_MoveDirect = (target - Position()).Normalized();
    GetObject()->SetRotation(m_MoveDirect.Angle());
    m_SkeletonAnim->GetObject()->SetLocalScale(kFirstSize);
    Tween::On(m_SkeletonAnim.Get()).Scale(1, kGrowsIn).OwnedBy(this);
    const float range = m_Pet->m_AttackRange;
    // The target gives only the direction, and the bullet flies on past it. A range of 20 at speed
    // 40 takes 0.5 seconds.
    Tween::On(this).Move(Position() + m_MoveDirect * range, range / m_Pet->m_BulletSpeed, Ease::Linear).Then([this] {
        EndMove();
    });
}

void PetBulletController::EnableCollider() { m_Collider->SetEnabled(true); }

void PetBulletController::OnTriggerEnter(Collider& other) {
    if (!IS_ACTIVE) return;
    const Target target = Targets::FoeOrThingOf(m_Hero.Get(), other);
    // Such a bullet passes through all but bosses and heroes, the ground included.
    if (IS_KILLBOSS_BULLET && !target.IsBoss() && !target.Hero()) return;
    if (target)
        DoCollideWith(target);
    else if (!m_CollideGroundDetect)
        CheckCollideWithGround(other);
}

void PetBulletController::CheckCollideWithGround(const Collider& other) {
    if (IS_ACTIVE && !IS_KILLBOSS_BULLET && other.GetObject()->Tag() == GameTag::GROUND) DoBoom();
}

// Who refuses the hit stops it all the same.
void PetBulletController::DoCollideWith(const Target& target) {
    // A chance of 0.25 becomes 25 and beats rolls from 0 to 24. Things never take a critical hit.
    const bool isCrit = !target.Thing() && m_CritChance * 100 > static_cast<float>(Random::Range(0, 100));
    // The critical value only decides whether the damage grows; the factor itself is rolled.
    const float factor = isCrit && m_CritValue > 1 ? Random::Range(kLeastCrit, kMostCrit) : 1;
    const DamModel dam{
        .m_Dam = m_Dmg * factor, .m_InstanceID = m_DamInstanceID, .m_ImpactDirect = m_MoveDirect, .m_IsCrit = isCrit};
    target.HitBy(m_Hero.Get(), dam, Position());
    DoBoom();
}

void PetBulletController::DoBoom() {
    if (m_ImpactPrefab)
        Pool::Spawn(m_ImpactPrefab, Position())->StartEffect(m_MoveDirect, BulletColor::blue, /*isLoop*/ false);
    ForceDestroy();
}

void PetBulletController::EndMove() {
    IS_ACTIVE = false;
    // The collider may still be waiting to be switched on, which must not happen to a bullet in
    // the pool.
    CancelCalls();
    // Without this an early end would leave the flight running, and its last step would call
    // EndMove again.
    Tween::KillOn(GetObject());
    // Emptied before the call, so the listener hears of one flight only, and called while the
    // bullet is not yet back in the pool.
    if (const auto tell = std::exchange(m_OnBulletEndMove, {})) tell(Position());
    Pool::Return(GetObject());
}
