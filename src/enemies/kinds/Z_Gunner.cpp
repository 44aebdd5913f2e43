#include "enemies/kinds/Z_Gunner.h"

#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/effects/Z_GunFireEffect.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(Z_Gunner, ZombieController,
                  FIELDS(m_BulletData, m_CorrectAim, m_BulletsPerShot, m_DeltaTimeBullet, m_DefaultAimTarget),
                  METHODS())
REFLECT_COMPONENT(Z_Gunner_B, Z_Gunner, FIELDS(), METHODS())
REFLECT_COMPONENT(Z_Turret, Z_Gunner, FIELDS(), METHODS())

namespace {
constexpr int kAimTrack = 4;
constexpr char kAimTarget[] = "Aim_target", kMuzzle[] = "fire_point", kAlongBarrel[] = "gun_direct";
constexpr int kSmallShot = 1; // its sound

template <class T>
T* ComponentOf(const Ref<Object>& original) {
    return original ? original->GetComponent<T>() : nullptr;
}
}

void Z_Gunner::OnCreate() {
    if (!m_BulletData) m_BulletData = std::make_shared<ZombieBulletModel>(); // spawners reset it before its start
    ZombieController::OnCreate();
}

void Z_Gunner::OnStart() {
    ZombieController::OnStart();
    LoadPrefabs();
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
    Z_Gunner::LoadPrefabs();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZGunnerBBullet);
}
void Z_Turret::LoadPrefabs() {
    Z_Gunner::LoadPrefabs();
    m_PrefBullet = ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZTurretBullet);
}

void Z_Gunner_B::LoadConfig() {
    m_ZombieData = m_ZombieData->Clone();
    m_ZombieData->m_Class = EnemyClass::GunnerB;
    Z_Gunner::LoadConfig();
}

void Z_Gunner::ResetData() {
    ZombieController::ResetData();
    m_BulletData = m_BulletData->Clone();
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
    if (m_TargetAttack)
        DoStartAim();
    else if (m_IsAiming)
        CallLater(&Z_Gunner::DoEndAim, 0);
}

void Z_Gunner::UpdateAiming() {
    if (IS_SLEEPING || IS_BLINDING || IsDead()) return;
    m_CurAimTarget = m_DefaultAimTarget;
    if (m_TargetAttack) {
        SetDirectToward(m_TargetAttack->Position().x >= Position().x ? MoveDirect::Right : MoveDirect::Left,
                        /*force*/ true);
        const auto* hero = m_TargetAttack->GetComponentInParent<HeroController>();
        if (m_CorrectAim)
            m_CurAimTarget = hero && hero->m_HitBox ? hero->m_HitBox->GetObject() : m_TargetAttack->GetObject();
    }
    if (!m_IsAiming || !m_CurAimTarget) return;
    // Idling clears all tracks.
    if (m_SkeletonAnim->CurrentAnimation(kAimTrack) != "aim_on") Play(kAimTrack, "aim_on", /*isLoop*/ false);
    m_SkeletonAnim->SetBonePosition(kAimTarget, m_CurAimTarget->Position());
}

void Z_Gunner::DoStartAim() {
    CancelCalls(&Z_Gunner::DoEndAim);
    if (std::exchange(m_IsAiming, true)) return;
    Play(kAimTrack, "aim_on", /*isLoop*/ false);
}
void Z_Gunner::DoEndAim() {
    CancelCalls(&Z_Gunner::DoEndAim);
    if (!std::exchange(m_IsAiming, false)) return;
    Play(kAimTrack, "aim_off", /*isLoop*/ false);
}

// ---- shooting

void Z_Gunner::DoAttack() {
    if (IsOnGround()) ZombieController::DoAttack();
}

void Z_Gunner::OnAnimEvent(const TrackEntry& entry, const Text& event) {
    ZombieController::OnAnimEvent(entry, event);
    if (event == ZombieAnimEvent::Fire) OnFire();
}
void Z_Gunner::OnFire() { StartRoutine(ISpawnBullet()); }

// All bullets of a burst take the same way; the flash ends it.
Routine Z_Gunner::ISpawnBullet() {
    const int count = m_BulletsPerShot;
    const float gap = m_DeltaTimeBullet;
    m_PosGunDirect = m_SkeletonAnim->BonePosition(kAlongBarrel);
    m_PosSpawnPoint = m_SkeletonAnim->BonePosition(kMuzzle);
    for (int i = 0; i < count; i++) {
        SpawnBullet(m_PosGunDirect);
        co_await Seconds(gap);
    }
    if (!m_PrefGunFire) co_return;
    Z_GunFireEffect* flash = Pool::Spawn(m_PrefGunFire, m_PosSpawnPoint);
    flash->StartEffect(m_PosGunDirect - m_PosSpawnPoint, /*isLoop*/ false);
}

void Z_Gunner::SpawnBullet(Vec2 targetShoot) {
    if (!IsDead()) DoSpawnBullet(targetShoot);
}

void Z_Gunner::DoSpawnBullet(Vec2 targetShoot) {
    if (!m_PrefBullet) return;
    Z_GunnerBullet* bullet = Pool::Spawn(m_PrefBullet, m_PosSpawnPoint);
    bullet->SetData(*m_ZombieDataCurrent, *m_BulletData);
    bullet->StartMove(targetShoot);
    SoundConfig::PlaySoundEnemyShot(kSmallShot);
}
