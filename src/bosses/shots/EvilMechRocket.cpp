/*
 * Throws a pooled rocket along a ballistic arc and turns it into one area blast. ThrowToPos goes
 * through Launch, which clears what an earlier flight left behind before the new velocity is set.
 * A matching trigger contact calls DoBoom, which deals the damage at once and lets EndMove return
 * the object when the explosion has played. A rocket that meets nothing is taken back by
 * ForceDestroy, without damage. IS_ALIVE decides whether a blast may still happen.
 */
#include "bosses/shots/EvilMechRocket.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(EvilMechRocket, RocketController,
                  FIELDS(m_BulletData, m_ZombieData, m_AnimFly, m_AnimBoom, m_RigidBody2D, m_Collider, m_DamRadius,
                         m_TimeFly),
                  METHODS())

namespace {
constexpr int kOrder = 122, kBehindShooter = 101;
constexpr float kStartScale = 0.6f;
constexpr float kGrowsIn = 0.5f, kLongestFlight = 4, kEnds = 3; // seconds
}

void EvilMechRocket::OnCreate() {
    RocketController::OnCreate();
    // Both models are cloned, so a shooter can write the damage of this rocket without changing
    // another's. Unset models become default ones.
    SetData(m_ZombieData ? *m_ZombieData : ZombieModel(), m_BulletData ? *m_BulletData : ZombieBulletModel());
    UpdateRenderOrder();
    m_AnimBoomName = m_AnimBoom->m_InitialAnimation;
}

void EvilMechRocket::SetData(const ZombieModel& shooter, const ZombieBulletModel& bullet) {
    m_ZombieData = shooter.Clone();
    m_BulletData = bullet.Clone();
}

void EvilMechRocket::ResetData() {
    // A pending EndMove or tween of an earlier flight would end or rescale this one halfway.
    CancelCalls(&EvilMechRocket::EndMove);
    Tween::KillOn(GetObject());
    m_RigidBody2D->SetSimulated(false);
    m_Collider->SetEnabled(true);
    IS_ALIVE = true;
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
}

void EvilMechRocket::UpdateRenderOrder() { m_AnimFly->m_SortingOrder = m_AnimBoom->m_SortingOrder = kOrder; }

void EvilMechRocket::DoIdle() {
    m_AnimBoom->SetActive(false);
    m_AnimFly->SetActive(true);
    m_AnimFly->ClearTracks();
    m_AnimFly->SetAnimation(0, "idle", true).mixSeconds = 0;
}

// ---- flight

void EvilMechRocket::Launch() {
    StartMove();
    ResetData();
    DoIdle();
    UpdateRenderOrder();
    GetObject()->SetLocalScale(kStartScale);
    Tween::On(this).Scale(1, kGrowsIn);
    m_RigidBody2D->SetSimulated(true);
    m_RigidBody2D->SetVelocity({});
}

void EvilMechRocket::ThrowToPos(Vec2 target) {
    Launch();
    m_TargetPos = target;
    m_AnimFly->m_SortingOrder = kBehindShooter;
    m_LastPos = Position() - Vec2{0, 1}; // it starts upright
    UpdateRotation(/*isImmediate*/ true);
    const float gravity = m_RigidBody2D->m_GravityScale * Physics::Gravity().Length();
    // The first term covers the distance in m_TimeFly, the second cancels the fall. With gravity
    // 10, 2 seconds and a target 8 to the right, the velocity is (4, 10): after 2 seconds it has
    // risen 20 and fallen 20.
    m_RigidBody2D->SetVelocity((target - Position()) * (1 / m_TimeFly) + Vec2{0, gravity * m_TimeFly / 2});
    Tween::On(this).Wait(kGrowsIn).Then([this] { UpdateRenderOrder(); });
    // DoBoom kills this tween too, so it can't cut an explosion short.
    Tween::On(this).Wait(kLongestFlight).Then([this] { ForceDestroy(); });
}

void EvilMechRocket::OnTriggerEnter(Collider& other) {
    const std::string& tag = other.GetObject()->Tag();
    const bool isGround = tag == GameTag::GROUND && m_BulletData->m_CollideWithGround;
    if (isGround || (tag == GameTag::HERO_HITBOX && other.m_IsTrigger)) DoBoom();
}

// ---- its end

void EvilMechRocket::DoBoom() {
    RocketController::DoBoom();
    if (m_Warning) Object::Destroy(m_Warning.Get());
    // A second contact stops here, so one flight deals its damage once.
    if (!std::exchange(IS_ALIVE, false)) return;
    m_Collider->SetEnabled(false);
    m_RigidBody2D->SetSimulated(false);
    Tween::KillOn(GetObject());
    m_AnimFly->SetActive(false);
    m_AnimBoom->SetActive(true);
    m_AnimBoom->ClearTracks();
    m_AnimBoom->PlayOnce(m_AnimBoomName).mixSeconds = 0;
    CallLater(&EvilMechRocket::EndMove, kEnds);
    CheckDam();
}

void EvilMechRocket::CheckDam() { AreaDamage::Blast(Position(), m_DamRadius, m_ZombieData->m_Dmg, m_DamInstanceID); }

void EvilMechRocket::ForceDestroy() {
    IS_ALIVE = false;
    m_Collider->SetEnabled(false);
    EndMove();
}

void EvilMechRocket::EndMove() {
    CancelCalls(&EvilMechRocket::EndMove);
    Tween::KillOn(GetObject());
    m_RigidBody2D->SetSimulated(false);
    Pool::Return(GetObject());
}
