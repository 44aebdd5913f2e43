/*
 * Flies at its target, aims its skeleton and fires volleys when the attack animation sends its
 * fire event. Finding a target starts the aim and losing it ends it; a volley also drops the aim
 * and takes it up again afterwards. The direction is settled once before the first bullet, so the
 * whole volley goes the same way. Subclasses swap class, bullet and flash through InitEnemy and
 * LoadPrefabs, and choose how the body vanishes in DoDie.
 */
#include "enemies/kinds/Z_DragonFly.h"

#include "data/models/EnemyKinds.h"
#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/effects/Z_GunFireEffect.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "framework/objects/Show.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(Z_DragonFly, Z_Flyer,
                  FIELDS(m_BulletData, m_CorrectAim, m_BulletsPerShot, m_DeltaTimeBullet, m_DefaultAimTarget,
                         m_PrefBullet, m_PrefGunFire),
                  METHODS())
REFLECT_COMPONENT(Z_FireBat, Z_DragonFly, FIELDS(), METHODS())

using namespace Gunnery;

void Z_DragonFly::OnCreate() {
    Z_Flyer::OnCreate();
    // ResetData clones this through the pointer, so it must exist before the first reset.
    if (!m_BulletData) m_BulletData = std::make_shared<ZombieBulletModel>();
    InitEnemy();
}

void Z_DragonFly::InitEnemy() { SetClass(EnemyClass::Dragonfly); }

void Z_DragonFly::SetClass(EnemyClass kind) {
    m_ZombieData->m_Class = kind;
    // The current copy may not exist yet at creation; where it does, both must name the same
    // class.
    if (m_ZombieDataCurrent) m_ZombieDataCurrent->m_Class = kind;
}

void Z_DragonFly::OnStart() {
    Z_Flyer::OnStart();
    LoadPrefabs();
    InitBones();
}

void Z_DragonFly::InitBones() {
    if (!m_DefaultAimTarget) return;
    // Levels the default target with the root bone and keeps its x.
    m_DefaultAimTarget->SetPosition({m_DefaultAimTarget->Position().x, m_SkeletonAnim->BonePosition("root").y});
}

void Z_DragonFly::LoadPrefabs() {
    Z_Flyer::LoadPrefabs();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZGunnerBullet);
    m_PrefGunFire = ComponentOf<Z_GunFireEffect>(GamePrefabManager::getInstance()->m_PrefZGunFire_Medium);
}

// Fills the pool ahead of use and skips a template that is not set.
void Z_DragonFly::StockOwnShots(int amount) const {
    if (m_PrefBullet) GamePrefabManager::CreateRecyleBin(m_PrefBullet->GetObject(), amount);
    if (m_PrefGunFire) GamePrefabManager::CreateRecyleBin(m_PrefGunFire->GetObject(), amount);
}

void Z_DragonFly::ResetData() {
    Z_Flyer::ResetData();
    // Takes a copy of its own, so later changes to the bullet data stay with this enemy.
    m_BulletData = m_BulletData->Clone();
    m_IsAiming = IS_LOCK_AIM = false;
    m_CurAimTarget = nullptr;
}

// ---- aiming

void Z_DragonFly::OnFixedUpdate() {
    Z_Flyer::OnFixedUpdate();
    if (!IS_PAUSE && IS_APPEAR_FINISH) UpdateAiming();
}

void Z_DragonFly::UpdateFindTargetAttack() {
    Z_Flyer::UpdateFindTargetAttack();
    // The aim ends through a deferred call, which DoStartAim cancels if a target turns up again
    // first.
    if (IS_ALIVE && m_TargetAttack)
        DoStartAim();
    else if (IS_ALIVE && m_IsAiming)
        CallLater(&Z_DragonFly::DoEndAim, 0);
}

void Z_DragonFly::UpdateAiming() {
    if (IsDead() || IS_LOCK_AIM) return;
    if (m_TargetAttack) FaceTarget(*this);
    // May be null when there is no default target; the skeleton then keeps its pose and
    // NormalizeAim leaves the barrel's position in use.
    m_CurAimTarget = m_TargetAttack && m_CorrectAim ? m_TargetAttack->AimPoint() : m_DefaultAimTarget.Get();
    if (m_IsAiming && m_CurAimTarget) AimAt(*m_SkeletonAnim, m_CurAimTarget->Position());
}

void Z_DragonFly::DoStartAim() {
    CancelCalls(&Z_DragonFly::DoEndAim);
    // The exchange makes ShowAim run only when the state changes, so repeated calls from the
    // target search don't restart it.
    if (!std::exchange(m_IsAiming, true)) ShowAim(*m_SkeletonAnim, true);
}
void Z_DragonFly::DoEndAim() {
    CancelCalls(&Z_DragonFly::DoEndAim);
    if (std::exchange(m_IsAiming, false)) ShowAim(*m_SkeletonAnim, false);
}

// ---- shooting

void Z_DragonFly::DoAttack() {
    DoEndAim();
    Z_Flyer::DoAttack();
}

void Z_DragonFly::OnAttackFinish() {
    Z_Flyer::OnAttackFinish();
    if (!IsDead()) DoStartAim();
}

void Z_DragonFly::OnAnimEvent(const TrackEntry& entry, const Text& event) {
    Z_Flyer::OnAnimEvent(entry, event);
    if (event == ZombieAnimEvent::Fire) OnFire();
}

void Z_DragonFly::OnFire() {
    // The fallback direction; NormalizeAim replaces it when there is a target to aim at and the
    // aim is not locked.
    m_PosGunDirect = m_SkeletonAnim->BonePosition(kBarrelBone);
    m_PosSpawnPoint = m_SkeletonAnim->BonePosition(kMuzzleBone);
    StartRoutine(ISpawnBullet(m_PosSpawnPoint));
}

void Z_DragonFly::NormalizeAim() {
    if (m_CurAimTarget && !IS_LOCK_AIM) m_PosGunDirect = m_CurAimTarget->Position();
}

Routine Z_DragonFly::ISpawnBullet(Vec2 posSpawn) {
    if (IsDead()) co_return;
    DoEndAim();
    // Must come before the flash and the bullets, since both take their direction from
    // m_PosGunDirect.
    NormalizeAim();
    Flash(m_PrefGunFire, m_PosSpawnPoint, m_PosGunDirect - posSpawn);
    for (int left = m_BulletsPerShot; left > 0; left--) {
        SpawnBullet(posSpawn);
        // The wait follows the last bullet too: three bullets at 0.05 s leave at 0, 0.05 and 0.1,
        // and the aim resumes at 0.15.
        co_await Seconds(m_DeltaTimeBullet);
    }
    DoStartAim();
}

void Z_DragonFly::SpawnBullet(Vec2 posSpawn) {
    // Checked for each bullet, because it may die while the volley is waiting.
    if (!IsDead()) DoSpawnBullet(posSpawn);
}
void Z_DragonFly::DoSpawnBullet(Vec2 posSpawn) {
    if (!IsDead()) Shoot(m_PrefBullet, *this, *m_BulletData, posSpawn, m_PosGunDirect);
}

// ---- death

void Z_DragonFly::DieOrigin(float dam, DamType damType, bool animDie) { Z_Flyer::DoDie(dam, damType, animDie); }

void Z_DragonFly::DoDie(float dam, DamType damType, bool animDie) {
    DieOrigin(dam, damType, animDie);
    if (IsDead()) HangInAir();
}

// ---- the fire bat

void Z_FireBat::InitEnemy() { SetClass(EnemyClass::FireBat); }

void Z_FireBat::LoadPrefabs() {
    // The base sets its own bullet and flash first, so the replacements have to come after it.
    Z_DragonFly::LoadPrefabs();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZFireBatBullet);
    m_PrefGunFire = ComponentOf<Z_GunFireEffect>(GamePrefabManager::getInstance()->m_PrefZGunFire_FireBat);
}

void Z_FireBat::DoDie(float dam, DamType damType, bool animDie) {
    // Calls DieOrigin rather than the parent's DoDie, which would leave the body hanging in the
    // air.
    DieOrigin(dam, damType, animDie);
    if (IsDead()) Show(m_SkeletonHolder, false);
}
