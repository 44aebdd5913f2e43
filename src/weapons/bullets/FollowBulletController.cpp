/*
 * Steers a bullet to one target with the help of Homing. StartMove aims it and takes the first
 * step at once; fixed steps repeat that until Homing reports arrival, which deals the hit and then
 * the explosion. If the target or the hero is gone on the way, it explodes where it is.
 */
#include "weapons/bullets/FollowBulletController.h"

#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(FollowBulletController, BulletController, FIELDS(UPDATE_ROTATION), METHODS())
REFLECT_COMPONENT(HawkeyeBulletController, FollowBulletController, FIELDS(), METHODS())

void FollowBulletController::ResetData() {
    BulletController::ResetData();
    // A reused bullet that is started the base class's way must fly the base class's way.
    m_IsFollowing = false;
}

void FollowBulletController::StartMove(HeroController* hero, const Target& target) {
    ResetData();
    DoIdle();
    m_Hero = hero;
    m_Target = target;
    IS_ACTIVE = true;
    m_Homing.AimAt(target.Middle() - Position());
    m_MoveDirect = m_Homing.Direction();
    GetObject()->SetRotation(m_MoveDirect.Angle());
    StartFollow();
}

void FollowBulletController::StartFollow() {
    m_IsFollowing = true;
    UpdateFollowTarget();
}

void FollowBulletController::OnFixedUpdate() {
    m_IsFollowing ? UpdateFollowTarget() : BulletController::OnFixedUpdate();
}

void FollowBulletController::UpdateFollowTarget() {
    if (!IS_ACTIVE) return;
    if (!m_Target || !m_Hero) return DoBoomWithEnemy();
    const auto step = m_Homing.Step(m_Target.Middle() - Position(), m_WeaponData->m_BulletSpeed);
    if (!step) {
        // Moved onto the target first, so that hit and explosion happen there and not up to a step
        // short.
        SetPosition(m_Target.Middle());
        DoCollideWithFoe(m_Target);
        return DoBoomWithEnemy();
    }
    m_MoveDirect = m_Homing.Direction();
    SetPosition(Position() + *step);
    if (UPDATE_ROTATION) GetObject()->SetRotation(m_MoveDirect.Angle());
}
