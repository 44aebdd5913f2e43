/*
 * Stands its ground with a gun, aims at its target and fires bursts on the animation's fire event.
 * The fixed update turns the skeleton, and the burst then reads barrel and muzzle from the bones,
 * so its shots follow the pose rather than the target's position. Target search starts and ends
 * the aim. Variants differ in the bullet they load, and one also in its class.
 */
#include "enemies/kinds/Z_Gunner.h"

#include "data/models/EnemyKinds.h"
#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/effects/Z_GunFireEffect.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(Z_Gunner, ZombieController,
                  FIELDS(m_BulletData, m_CorrectAim, m_BulletsPerShot, m_DeltaTimeBullet, m_DefaultAimTarget),
                  METHODS())
REFLECT_COMPONENT(Z_Gunner_B, Z_Gunner, FIELDS(), METHODS())
REFLECT_COMPONENT(Z_Turret, Z_Gunner, FIELDS(), METHODS())

using namespace Gunnery;

namespace {
constexpr int kSmallShot = 1; // its sound
}

void Z_Gunner::OnCreate() {
    if (!m_BulletData) m_BulletData = std::make_shared<ZombieBulletModel>(); // spawners reset it before its start
    ZombieController::OnCreate();
}

void Z_Gunner::OnStart() {
    ZombieController::OnStart();
    LoadPrefabs();
    // Copied before the range is written, so the change stays with this gunner. The bullets then
    // reach as far as its configured attack range.
    m_BulletData = m_BulletData->Clone();
    m_BulletData->m_BulletRange = m_ZombieDataCurrent->m_Range;
}

void Z_Gunner::LoadPrefabs() {
    ZombieController::LoadPrefabs();
    const GamePrefabManager& all = *GamePrefabManager::getInstance();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(all.m_PrefZGunnerBullet);
    m_PrefGunFire = ComponentOf<Z_GunFireEffect>(all.m_PrefZGunFire_Medium);
}
void Z_Gunner_B::LoadPrefabs() {
    // Runs the base first for the flash, then replaces the bullet alone.
    Z_Gunner::LoadPrefabs();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZGunnerBBullet);
}
void Z_Turret::LoadPrefabs() {
    Z_Gunner::LoadPrefabs();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZTurretBullet);
}

void Z_Gunner_B::LoadConfig() {
    // The class has to be in place, on a private copy, before the base loads its configuration.
    m_ZombieData = m_ZombieData->Clone();
    m_ZombieData->m_Class = EnemyClass::GunnerB;
    Z_Gunner::LoadConfig();
}

void Z_Gunner::ResetData() {
    ZombieController::ResetData();
    m_BulletData = m_BulletData->Clone();
    // Clears the flag without calling ShowAim, so the next DoStartAim counts as a change and shows
    // the aim afresh.
    m_IsAiming = false;
}

void Z_Gunner::ActionAppearFinish() {
    ZombieController::ActionAppearFinish();
    m_IsAiming = false;
}

// ---- aiming

void Z_Gunner::OnFixedUpdate() {
    ZombieController::OnFixedUpdate();
    if (!IS_PAUSE && IS_ALIVE && IS_APPEAR_FINISH) UpdateAiming();
}

void Z_Gunner::UpdateFindTargetAttack() {
    ZombieController::UpdateFindTargetAttack();
    if (!IS_ALIVE) return;
    // Losing the target ends the aim through a deferred call; finding one before it runs cancels
    // that call, so the aim does not flicker.
    if (m_TargetAttack)
        DoStartAim();
    else if (m_IsAiming)
        CallLater(&Z_Gunner::DoEndAim, 0);
}

void Z_Gunner::UpdateAiming() {
    // Asleep, blinded or dead, it neither turns nor moves the barrel.
    if (IS_SLEEPING || IS_BLINDING || IsDead()) return;
    if (m_TargetAttack) FaceTarget(*this);
    // Without a target, or with m_CorrectAim off, it aims at the default target, which may be
    // null; the pose is then left as it is.
    m_CurAimTarget = m_TargetAttack && m_CorrectAim ? m_TargetAttack->AimPoint() : m_DefaultAimTarget.Get();
    if (m_IsAiming && m_CurAimTarget) AimAt(*m_SkeletonAnim, m_CurAimTarget->Position());
}

void Z_Gunner::DoStartAim() {
    CancelCalls(&Z_Gunner::DoEndAim);
    // Acts on a change of state only, as the target search calls this again and again.
    if (!std::exchange(m_IsAiming, true)) ShowAim(*m_SkeletonAnim, true);
}
void Z_Gunner::DoEndAim() {
    CancelCalls(&Z_Gunner::DoEndAim);
    if (std::exchange(m_IsAiming, false)) ShowAim(*m_SkeletonAnim, false);
}

// ---- shooting

void Z_Gunner::DoAttack() {
    // An attack that comes due in mid-air is dropped, not queued.
    if (IsOnGround()) ZombieController::DoAttack();
}

void Z_Gunner::OnAnimEvent(const TrackEntry& entry, const Text& event) {
    ZombieController::OnAnimEvent(entry, event);
    if (event == ZombieAnimEvent::Fire) OnFire();
}
// Runs as a routine because the bullets of a burst are spread over time.
void Z_Gunner::OnFire() { StartRoutine(ISpawnBullet()); }

// All bullets of a burst take the same way; the flash ends it.
Routine Z_Gunner::ISpawnBullet() {
    // Count and gap are copied, so a change to the fields during a burst takes effect with the
    // next one.
    const int count = m_BulletsPerShot;
    const float gap = m_DeltaTimeBullet;
    // Both bones are read once, before the first wait; read per bullet, the burst would spread as
    // the skeleton moves.
    m_PosGunDirect = m_SkeletonAnim->BonePosition(kBarrelBone);
    m_PosSpawnPoint = m_SkeletonAnim->BonePosition(kMuzzleBone);
    for (int i = 0; i < count; i++) {
        SpawnBullet(m_PosGunDirect);
        // Also waits after the last bullet: three with a gap of 0.05 s leave at 0, 0.05 and 0.1,
        // and the flash comes at 0.15. A count of zero gives the flash alone.
        co_await Seconds(gap);
    }
    Flash(m_PrefGunFire, m_PosSpawnPoint, m_PosGunDirect - m_PosSpawnPoint);
}

void Z_Gunner::SpawnBullet(Vec2 targetShoot) {
    // Tested for each bullet, so a death in mid-burst stops the remaining ones.
    if (!IsDead()) DoSpawnBullet(targetShoot);
}

void Z_Gunner::DoSpawnBullet(Vec2 targetShoot) {
    // Starts from the stored muzzle position, so ISpawnBullet must have set it before this is
    // called.
    Shoot(m_PrefBullet, *this, *m_BulletData, m_PosSpawnPoint, targetShoot);
    SoundConfig::PlaySoundEnemyShot(kSmallShot);
}
