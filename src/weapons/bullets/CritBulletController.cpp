/*
 * An explosion that stays where it was spawned and hurts what enters its collider. It replaces the
 * flight of the base: StartMove resets, turns it, plays its animation once and sets its end,
 * without ever making it active.
 */
#include "weapons/bullets/CritBulletController.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(CritBulletController, BulletController, FIELDS(), METHODS())

constexpr float kExplosionLasts = 1; // seconds

void CritBulletController::StartMove(Vec2 target, int, float, bool) {
    ResetData();
    m_WeaponData->m_IsAura = true;
    m_MoveDirect = target - Position();
    GetObject()->SetRotation(m_MoveDirect.Angle());
    // Whichever comes first ends it, this second or m_TimeLife.
    CallLater(&BulletController::EndMove, kExplosionLasts);
    StartRoutine(IEndMove());
    DoBoom();
}

void CritBulletController::DoBoom() {
    if (!m_SkeletonAnim) return;
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->PlayOnce(m_CurAnimName).mixSeconds = 0;
}

void CritBulletController::OnTriggerEnter(Collider& other) {
    const Target target = Targets::FoeOrThingOf(m_Hero.Get(), other);
    // Goes past Strike, so no hit weakens it or uses it up.
    target.HitBy(m_Hero.Get(), {.m_Dam = m_Dmg,
                                .m_InstanceID = m_DamInstanceID,
                                .m_ImpactDirect = m_MoveDirect.Normalized(),
                                .m_IsCrit = true});
}

void CritBulletController::EndMove() {
    // The base leaves the collider on, and it would still hurt during the short wait for the pool.
    if (m_Collider) m_Collider->SetEnabled(false);
    BulletController::EndMove();
}
