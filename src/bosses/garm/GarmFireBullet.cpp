/*
 * Throws a gob on a path that gravity alone bends, and turns its picture to follow. ThrowToPos
 * stores the target and starts the flight at once, and each fixed step then compares the position
 * with the last one.
 */
#include "bosses/garm/GarmFireBullet.h"

#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"

REFLECT_COMPONENT(GarmFireBullet, Z_ThrowerBullet, FIELDS(m_FXFire, m_FXBoom, m_Root, m_TimeFly), METHODS())

namespace {
constexpr float kLostAfter = 8; // seconds
constexpr float kTurns = 10;    // degrees a step, at most
}

void GarmFireBullet::OnCreate() {
    Z_ThrowerBullet::OnCreate();
    m_SoundBoom = GameUtils::LoadAudio("smash_storm_1", "Audio/Character/enemy/smash_storm_1");
}

void GarmFireBullet::ThrowToPos(Vec2 pos, Vec2 moveDirect) {
    m_FXFire->Play();
    m_TargetPos = pos;
    m_MoveDirect = moveDirect;
    DoThrow();
}

void GarmFireBullet::DoThrow() {
    ResetData();
    DoIdle();
    const float gravity = m_RigidBody2D->m_GravityScale * Physics::Gravity().Length();
    // The upward part makes up for the fall. With gravity 20, 2 seconds and a level target 24 away
    // the velocity is (12, 20), and 20 * 2 - 20 * 4 / 2 = 0 brings it back to its height.
    const Vec2 velocity = (m_TargetPos - Position()) / m_TimeFly + Vec2{0, m_TimeFly * gravity / 2};
    m_RigidBody2D->SetSimulated(true);
    m_RigidBody2D->SetVelocity(velocity);
    m_Root->SetRotation(velocity.Angle());
    m_LastPos = Position();
    Tween::On(this).Wait(kLostAfter).Then([this] { ForceDestroy(); });
}

void GarmFireBullet::OnFixedUpdate() {
    if (IS_ALIVE) UpdateRotation();
}

void GarmFireBullet::UpdateRotation() {
    const Vec2 way = Position() - std::exchange(m_LastPos, Position());
    // A step without movement has no direction to turn to.
    if (way == Vec2{}) return;
    const float now = m_Root->Rotation();
    // From 60 degrees toward 35 it turns by 10 at most, to 50.
    m_Root->SetRotation(now + std::clamp(DeltaAngle(now, way.Angle()), -kTurns, kTurns));
}

void GarmFireBullet::DoBoom() {
    if (!IS_ALIVE) return;
    Z_ThrowerBullet::DoBoom();
    m_FXFire->Stop();
    m_FXBoom->Play();
}

void GarmFireBullet::PlaySoundBoom() { SoundManager::getInstance()->PlaySound(m_SoundBoom); }
