/*
 * Moves straight toward the target without gravity, and without a physics collider once it has
 * appeared. Velocity is renewed on each UpdateMove, while the running animation starts only when
 * movement begins.
 */
#include "enemies/kinds/Z_Flyer.h"

#include "enemies/body/ZombieTargetAttack.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "framework/objects/Show.h"

REFLECT_COMPONENT(Z_Flyer, ZombieController, FIELDS(), METHODS())
REFLECT_COMPONENT(Z_Bat, Z_Flyer, FIELDS(), METHODS())

void Z_Flyer::OnCreate() {
    ZombieController::OnCreate();
    // Both are cleared: the field for code that computes with it, the body for the physics already
    // set up.
    m_GravityScale = 0;
    m_RigidBody->SetGravityScale(0);
}

void Z_Flyer::ActionAppearFinish() {
    ZombieController::ActionAppearFinish();
    DisablePhysicsCollider();
}

void Z_Flyer::UpdateMove(MoveDirect) {
    if (IsDead() || !CAN_MOVE || !IS_DETECT_ENEMY || !m_TargetAttack) return;
    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetVelocity((m_TargetAttack->Position() - Position()).Normalized() * m_ZombieData->m_RunSpeed);
    // Returns if it was already moving, or the animation would restart on each call.
    if (std::exchange(IS_MOVING, true)) return;
    m_CurrentState = ZombieState::Run;
    m_SkeletonAnim->ClearTrack(1);
    DoAnimMove();
}

void Z_Flyer::HangInAir() {
    DisablePhysicsCollider();
    // Gravity and simulation are switched off again in case dying turned them on.
    m_RigidBody->SetGravityScale(0);
    m_RigidBody->SetSimulated(false);
}

void Z_Bat::DoDie(float dam, DamType damType, bool animDie) {
    Z_Flyer::DoDie(dam, damType, animDie);
    if (IsDead()) Show(m_SkeletonHolder, false);
}
