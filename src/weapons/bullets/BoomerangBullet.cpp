/*
 * Flies out as a plain bullet and, once a hit or the ground would end it, homes in on its
 * shooter's hit box until there is no further step to take. m_CurPhase decides which movement runs
 * and whether ForceDestroy turns it round or really ends it. Each foe touched and the turn itself
 * bring a new damage id, so the same foe can be hurt again.
 */
#include "weapons/bullets/BoomerangBullet.h"

#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(BoomerangBullet, BulletController, FIELDS(m_IsMoveBackByEnemy), METHODS())

namespace {
constexpr int kBodyOrder = 123, kTrailOrder = 122;
constexpr float kReturnDamage = 1.5f;

int NewDamID() { return InGameManager::getInstance()->GenDamInstanceID(); }
}

void BoomerangBullet::UpdateRenderOrder() {
    if (m_SkeletonAnim) m_SkeletonAnim->m_SortingOrder = kBodyOrder;
    if (m_Trail) m_Trail->m_SortingOrder = kTrailOrder;
}

void BoomerangBullet::StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale) {
    m_CurPhase = BoomerangPhase::MoveForward;
    BulletController::StartMove(target, bulletIndex, timeLife, isScale);
    GetObject()->SetRotation(0);
    // Kept because the base lowers m_Dmg after each hit.
    m_DamCache = m_Dmg;
}

// Worked out from the cache each time, so losses don't add up: 100 is 100 again at the next foe on
// the way out, and 150 on the way back.
void BoomerangBullet::UpdateDam() { m_Dmg = m_DamCache * (IsReturning() ? kReturnDamage : 1); }

bool BoomerangBullet::DoCollideWithFoe(const Target& foe) {
    if (!foe) return false;
    UpdateDam();
    const bool counts = BulletController::DoCollideWithFoe(foe);
    m_DamInstanceID = NewDamID();
    if (counts && m_IsMoveBackByEnemy) DoMoveBackward();
    return counts;
}

void BoomerangBullet::DoBoomWithGround() {
    if (IS_KILLBOSS_BULLET) return;
    m_DamInstanceID = NewDamID();
    DoMoveBackward();
}

void BoomerangBullet::ForceDestroy() { IsReturning() ? BulletController::ForceDestroy() : DoMoveBackward(); }

void BoomerangBullet::DoMoveBackward() {
    // The base may already have turned it during the same hit; a second call must not start the
    // return over.
    if (IsReturning() || !IS_ACTIVE) return;
    StopFlying();
    // Comes before UpdateDam, which reads the phase.
    m_CurPhase = BoomerangPhase::MoveBackward;
    m_DamInstanceID = NewDamID();
    UpdateDam();
    if (m_Hero) m_WayHome.AimAt(m_Hero->m_HitBox->Position() - Position());
}

void BoomerangBullet::OnFixedUpdate() { IsReturning() ? UpdateBoomerangMovement() : BulletController::OnFixedUpdate(); }

void BoomerangBullet::UpdateBoomerangMovement() {
    if (!IS_ACTIVE) return;
    const auto step =
        m_Hero ? m_WayHome.Step(m_Hero->m_HitBox->Position() - Position(), m_WeaponData->m_BulletSpeed) : std::nullopt;
    // Without a shooter there is no step either, and the bullet goes at once.
    if (!step) {
        IS_ACTIVE = false;
        return DoDisappear();
    }
    m_MoveDirect = m_WayHome.Direction();
    SetPosition(Position() + *step);
}
