/*
 * Holds two bullets that each change one thing about the base class: how long it lives, and what
 * the ground does to it.
 */
#include "weapons/bullets/SkillBullets.h"

#include "engine/pool/Pool.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(SplitShotBulletController, BulletController, FIELDS(), METHODS())
REFLECT_COMPONENT(TrickKnifeController, BulletController, FIELDS(m_PrefabImpact), METHODS())

void SplitShotBulletController::StartMove(Vec2 target, int bulletIndex, float, bool isScale) {
    // Hands on its own life time in place of the caller's, which is ignored.
    BulletController::StartMove(target, bulletIndex, m_TimeLife, isScale);
}

void TrickKnifeController::DoBoomWithGround() {
    // Returning here skips ForceDestroy too, so the knife goes on.
    if (!m_PrefabImpact || IS_KILLBOSS_BULLET) return;
    Pool::Spawn(m_PrefabImpact, Position())->StartEffect(m_MoveDirect, m_WeaponData->m_BulletColor, /*isLoop*/ false);
    ForceDestroy();
}
