/*
 * Carries a pooled bomb from its throw to its explosion. Drop resets it and lights the fuse, and
 * ThrowToPos then adds the velocity that is to bring it to its target. The fuse and a landing both
 * lead to DoBoom, where IS_ALIVE lets only the first one count. EndMove returns the bomb to the
 * pool 3 seconds later, ForceDestroy at once and without a blast.
 */
#include "enemies/shots/Z_ThrowerBullet.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(Z_ThrowerBullet, Component,
                  FIELDS(m_DamRadius, m_MaxSpeed, m_MinSpeed, m_ShakeWhenBoom, m_BulletData, m_ZombieData,
                         m_SkeletonHolder, m_AnimFly, m_AnimBoom, m_SmokeEffect, m_RigidBody2D, m_Collider, m_TimeLive,
                         m_TimeWarning, animFlyName, AUTO_ROTATE),
                  METHODS())

namespace {
constexpr int kOrder = 122;
constexpr float kSpeedWithoutArc = 4;
constexpr float kSpin = 240;                     // degrees a second
constexpr float kEarliestWarning = 1, kEnds = 3; // seconds: after the throw, after the explosion

void PlayOnly(Skeleton& figure, const Text& animation, bool isLoop) {
    figure.SetActive(true);
    figure.ClearTracks();
    figure.SetToSetupPose();
    // With the setup pose and no mixing, nothing of the previous animation blends into this one.
    figure.SetAnimation(0, animation, isLoop).mixSeconds = 0;
}
}

void Z_ThrowerBullet::OnCreate() {
    // Its own, also when it is thrown without SetData.
    SetData(m_ZombieData ? *m_ZombieData : ZombieModel(), m_BulletData ? *m_BulletData : ZombieBulletModel());
    if (m_AnimBoom) m_AnimBoomName = m_AnimBoom->m_InitialAnimation;
    UpdateRenderOrder();
    Show(m_SmokeEffect, false);
}

void Z_ThrowerBullet::UpdateRenderOrder() {
    if (m_AnimFly) m_AnimFly->m_SortingOrder = kOrder;
    if (m_AnimBoom) m_AnimBoom->m_SortingOrder = kOrder;
}

void Z_ThrowerBullet::SetData(const ZombieModel& zombieData, const ZombieBulletModel& bulletData) {
    // Copies, so that the bomb doesn't depend on a thrower that may be gone before it lands.
    m_ZombieData = zombieData.Clone();
    m_BulletData = bulletData.Clone();
}

void Z_ThrowerBullet::ResetData() {
    IS_ALIVE = true;
    // CheckDam passes this to the blast. A reused bomb would otherwise come with the number of its
    // last throw.
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    // A return to the pool left over from its last explosion would take the bomb away in flight.
    CancelCalls(&Z_ThrowerBullet::EndMove);
    Tween::KillOn(GetObject());
    m_Collider->SetEnabled(true);
    m_RigidBody2D->SetSimulated(false);
    m_RigidBody2D->SetVelocity({}); // a body that is switched off keeps both
    m_RigidBody2D->SetSpin(0);
    if (m_SmokeEffect) m_SmokeEffect->Clear();
    Show(m_SmokeEffect, false);
}

// ---- flight

void Z_ThrowerBullet::Drop() {
    ResetData();
    DoIdle();
    m_RigidBody2D->SetSimulated(true);
    LightFuse();
}

void Z_ThrowerBullet::ThrowToPos(Vec2 pos, Vec2 moveDirect) {
    // Has to come first: it sets velocity and spin to zero and would undo what follows.
    Drop();
    m_TargetPos = pos;
    m_MoveDirect = moveDirect;
    // This is a factor on moveDirect, which isn't brought to length 1: a direction of (1, 1) and a
    // factor of 5 give a speed of about 7.1. The limits apply to the factor.
    const float speed = std::max(std::min(SpeedToReach(pos - Position(), moveDirect), m_MaxSpeed), m_MinSpeed);
    m_RigidBody2D->SetVelocity(moveDirect * speed);
    if (AUTO_ROTATE) m_RigidBody2D->SetSpin(kSpin);
}

// No arc leads to what lies on or above the line of the throw.
float Z_ThrowerBullet::SpeedToReach(Vec2 way, Vec2 direction) const {
    // Solves the arc for the factor. With a gravity of 10, a way of (4, 0) and a direction of (1,
    // 1), fall is 160 and belowLine 8, which gives sqrt(20), about 4.5.
    const float fall = m_RigidBody2D->m_GravityScale * Physics::Gravity().Length() * way.x * way.x;
    const float belowLine = 2 * direction.x * (direction.y * way.x - direction.x * way.y);
    return fall * belowLine > 0 ? std::sqrt(fall / belowLine) : kSpeedWithoutArc;
}

void Z_ThrowerBullet::LightFuse() {
    // A life of 4 seconds with a warning of 1 warns after 3 and explodes after 4. A life of 1.5
    // still warns no earlier than after 1, so it explodes after 2.
    Tween::On(this)
        .Wait(std::max(m_TimeLive - m_TimeWarning, kEarliestWarning))
        .Then([this] { DoPrepareBoom(); })
        .Wait(m_TimeWarning)
        .Then([this] { DoBoom(); });
    Show(m_SmokeEffect, true);
    if (m_SmokeEffect) m_SmokeEffect->Play();
}

void Z_ThrowerBullet::DoIdle() {
    if (m_AnimFly) PlayOnly(*m_AnimFly, animFlyName, /*isLoop*/ true);
    Show(m_AnimBoom, false);
}

void Z_ThrowerBullet::DoPrepareBoom() {
    if (m_AnimFly) PlayOnly(*m_AnimFly, "warning", /*isLoop*/ true);
    SoundConfig::PlaySoundEnemyBoomWarning();
}

void Z_ThrowerBullet::OnTriggerEnter(Collider& other) {
    const std::string& tag = other.GetObject()->Tag();
    // A rising bomb passes through platforms and lands on them only when it no longer rises.
    // Without m_CollideWithGround neither kind of floor sets it off.
    const bool lands = tag == GameTag::GROUND || (tag == GameTag::PLATFORM && m_RigidBody2D->Velocity().y <= 0);
    if (lands && m_BulletData->m_CollideWithGround)
        DoBoom();
    else if (tag == GameTag::HERO_HITBOX && other.m_IsTrigger)
        DoBoomWithHero(other);
}

// ---- its end

void Z_ThrowerBullet::DoBoom() {
    if (!std::exchange(IS_ALIVE, false)) return;
    // After a landing the fuse is still burning and has to be put out.
    Tween::KillOn(GetObject());
    m_RigidBody2D->SetSimulated(false);
    m_Collider->SetEnabled(false);
    CallLater(&Z_ThrowerBullet::EndMove, kEnds);
    // Stopped but not hidden; ResetData clears and hides it before the next throw.
    if (m_SmokeEffect) m_SmokeEffect->Stop();
    Show(m_AnimFly, false);
    GetObject()->SetRotation(0); // smoke rises, however it has spun
    if (m_AnimBoom) PlayOnly(*m_AnimBoom, m_AnimBoomName, /*isLoop*/ false);
    CheckDam();
    PlaySoundBoom();
    if (m_ShakeWhenBoom) InGameManager::ShakeCamBig();
}

void Z_ThrowerBullet::PlaySoundBoom() { SoundConfig::PlaySoundEnemyBoom(); }

void Z_ThrowerBullet::CheckDam() { AreaDamage::Blast(Position(), m_DamRadius, m_ZombieData->m_Dmg, m_DamInstanceID); }

void Z_ThrowerBullet::EndMove() {
    m_RigidBody2D->SetSimulated(false);
    Tween::KillOn(GetObject());
    Pool::Return(GetObject());
}

void Z_ThrowerBullet::ForceDestroy() {
    IS_ALIVE = false;
    m_Collider->SetEnabled(false);
    // EndMove may still be pending from an explosion and would return the bomb to the pool a
    // second time.
    CancelCalls(&Z_ThrowerBullet::EndMove);
    EndMove();
}
