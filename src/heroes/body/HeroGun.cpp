#include "heroes/body/HeroGun.h"

#include "enemies/body/ZombieController.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Image.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/damage/Target.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(HeroGun, Component, FIELDS(m_ReloadPrg, m_ReloadIcon, m_LbReload),
                  METHODS(DoShoot, DoEndShoot, ShootAgain, LowerWeapon))

namespace {
constexpr float kNearestAim = 4;        // closer than that the barrel itself points the way
constexpr float kStraightAhead = 10000; // times the way along the barrel
constexpr float kBulletLife = 2;        // seconds
constexpr float kFinishingSpeed = 40;   // of the bullets that end a boss
constexpr float kFinishLasts = 5;       // real seconds of slow motion
constexpr float kShortestReload = 0.5f; // seconds
constexpr float kReloadsAfter = 2.5f;   // seconds without a shot
constexpr float kLowersWeapon = 0.5f;   // seconds that a heavy weapon needs to come to rest

constexpr double kSoonestShot = 0.9; // parts of the time between two shots
constexpr float kBurstEndsAfter = 0.8f;
constexpr double kReloadBegins = 0.1; // seconds
constexpr float kReloadBlendsOut = 0.2f;

float SecondsPerShot(const WeaponModel& weapon) { return 1 / (weapon.m_Rate > 0 ? weapon.m_Rate : 1); }
}

// ---- the weapon

void HeroGun::SetWeapon(const WeaponModel& weapon) {
    m_CurrentWeapon = weapon.Clone();
    m_CurrentWeapon->ResetData();
    m_CurSoundWeapon = SoundConfig::GetSoundWeapon(*m_CurrentWeapon);
}

void HeroGun::LoadPrefabs() {
    if (!m_Hero->IS_INGAME || !m_CurrentWeapon) return;
    GamePrefabManager& prefabs = *GamePrefabManager::getInstance();
    const WeaponModel& weapon = *m_CurrentWeapon;
    m_PrefabBullet = prefabs.GetPrefabBullet(weapon);
    if (m_PrefabBullet) m_PrefabBullet->LoadSubPrefabs();
    m_PrefabGunFire = prefabs.GetPrefabBulletFire(weapon);
    m_PrefabCritBullet = prefabs.GetPrefabCritBullet(weapon);
    m_PrefabGunFireSpecial = prefabs.GetPrefabBulletFireSpecial(weapon);
    prefabs.GetPrefabBulletImpact(weapon); // copies of what the bullets leave are made in advance
    prefabs.GetPrefabBulletDam(weapon);
}

void HeroGun::FillMagazine() {
    m_CurrentWeapon->ResetData();
    ShowBullets();
}

void HeroGun::ShowBullets() {
    if (auto& controls = m_Hero->m_HeroControlEventHandler) controls->UpdateWeaponState(*m_CurrentWeapon);
}

// ---- a burst

void HeroGun::UpdateCanShoot() {
    m_CanShoot = !m_Hero->Legs().IsFlying() && !m_IsReloading && !m_Hero->m_Skills.Holds(Hold::Shooting);
}

bool HeroGun::CanStartShoot() const {
    return m_CurrentWeapon && m_CurrentWeapon->m_CurBullets > 0 && m_CanShoot && !m_IsReloading && !m_Hero->IsDead() &&
           !m_Hero->IS_SLEEPING;
}

bool HeroGun::IsEndingShoot() const { return IsCallPending("DoEndShoot"); }

// One that was about to end just goes on; a wind-up that was dropped begins anew.
void HeroGun::ContinueBurst() {
    if (!IsEndingShoot()) return;
    CancelCalls(&HeroGun::DoEndShoot);
    if (!IsCallPending("ShootAgain") && !IsCallPending("LowerWeapon")) DoPrepareShoot();
}

void HeroGun::DoStartShoot() {
    if (m_IsShooting) return ContinueBurst();
    if (!CanStartShoot()) return;
    m_Hero->OnBurstStart();
    m_Hero->DoEndSkill();
    m_Hero->Aim().DoStartAim();
    if (!m_CurrentWeapon->m_IsHitAndRun) m_Hero->Legs().DoIdle();
    m_IsShooting = true;
    m_Hero->m_HeroDataCurrent->m_Dmg = m_Hero->m_HeroData->m_Dmg;
    m_Hero->m_SkeletonAnim->ClearTrack(kWeaponTrack);
    m_Hero->m_SkeletonAnim->SetToSetupPose();
    if (m_CurrentWeapon->m_IsNeedPrepare)
        DoPrepareShoot();
    else
        DoShoot();
    m_OnStartShoot();
}

void HeroGun::UpdateHeldFire() {
    if (!m_Hero->CanControl() || m_IsShooting || !m_Hero->m_HeroControlEventHandler) return;
    const bool hasAim = m_Hero->Aim().HasTarget() || !m_Hero->Aim().AimsByItself();
    if (m_Hero->m_HeroControlEventHandler->IsHoldingFire() && hasAim) DoStartShoot();
}

void HeroGun::DoPrepareShoot() {
    m_Hero->m_SkeletonAnim->SetAnimation(kWeaponTrack, m_Hero->GetAnimNameByWeaponPose("prepare"), false);
    CancelCalls(&HeroGun::DoShoot);
    CallLater(&HeroGun::DoShoot, m_CurrentWeapon->m_TimePrepare);
}

void HeroGun::DoShoot() {
    if (m_Hero->IsDead() || !m_CanShoot || !m_IsShooting) return;
    CancelCalls(&HeroGun::DoEndShoot);
    ShootAgain();
}

void HeroGun::ShootAgain() {
    CancelCalls(&HeroGun::ShootAgain);
    if (!m_IsShooting) return;
    const double since = Time::Now() - m_TimeShoot, gap = SecondsPerShot(*m_CurrentWeapon);
    // The wait for this frame is made up for: the rate is the same on every screen.
    const double late = since > gap && since - gap <= Time::Delta() ? since - gap : 0;
    if (since >= kSoonestShot * gap) {
        m_TimeShoot = Time::Now() - late;
        if (!m_Hero->Aim().IsAiming()) m_Hero->Aim().DoStartAim();
        AnimAttack();
        m_Hero->Aim().ShowShot();
    }
    CallLater(&HeroGun::ShootAgain, SecondsPerShot(*m_CurrentWeapon) - late); // a knife has changed the rate
}

// The animation's "fire" lets the bullets go.
void HeroGun::AnimAttack() {
    m_CountShoot++;
    const int track = m_Hero->GetAttackTrack();
    m_Hero->PlayAtOnce(track, m_Hero->GetAnimAttack());
}

void HeroGun::ControlEndShoot() {
    if (m_IsReloading || !m_CurrentWeapon || m_CurrentWeapon->m_CurBullets <= 0) return;
    CancelCalls(&HeroGun::DoEndShoot);
    CallLater(&HeroGun::DoEndShoot, kBurstEndsAfter * SecondsPerShot(*m_CurrentWeapon));
    CancelCalls(&HeroGun::DoShoot);
}

void HeroGun::DoEndShoot() {
    if (m_Hero->IsDead()) return;
    m_OnEndShoot();
    CancelCalls(&HeroGun::ShootAgain);
    if (m_IsShooting && m_CurrentWeapon->m_IsNeedPrepare)
        CallLater(&HeroGun::LowerWeapon, kLowersWeapon);
    else
        m_IsShooting = false;
    m_Hero->OnBurstEnd();
}

void HeroGun::LowerWeapon() {
    CancelCalls(&HeroGun::LowerWeapon);
    m_IsShooting = false;
    if (m_Hero->IsOver()) return;
    m_Hero->m_CurrentState = HeroState::None;
    m_Hero->Legs().DoIdle();
}

void HeroGun::DoEndShootImmediate() {
    if (!m_CurrentWeapon || m_Hero->IsDead()) return;
    m_Hero->DoEndSkill();
    DoEndShoot();
}

void HeroGun::Interrupt() {
    m_Volleys++;
    StopReload();
}

// A heavy weapon would still be coming to rest.
void HeroGun::DropAll() {
    StopAllRoutines();
    CancelCalls();
    m_IsShooting = false;
}

// ---- bullets

void HeroGun::FireVolley() {
    if (m_IsShooting) StartRoutine(IFireVolley());
}

Routine HeroGun::IFireVolley() {
    SpawnGunFireEffect(m_Hero->GetFireDirect(), m_PrefabGunFire);
    (m_Hero->Aim().AimsByItself() ? m_OnShoot : m_OnAimShoot)();
    const bool isKillBoss = DoCanKillBossEffect(m_Hero->m_HeroDataCurrent->m_Dmg);
    if (isKillBoss) {
        m_Hero->Health().SetCanHitted(false);
        m_IsFinishingBoss = true;
    }
    const int volleys = m_Volleys, count = m_CurrentWeapon->m_BulletsPerShot;
    const float gap = m_CurrentWeapon->m_DeltaTimeBullet;
    for (int i = 0; i < count; i++) {
        if (i > 0 && gap > 0) {
            co_await Seconds(gap);
            if (volleys != m_Volleys) co_return;
        }
        FireBullet(i, isKillBoss);
        if (i == 0 || gap > 0) SoundManager::getInstance()->PlaySound(m_CurSoundWeapon);
    }
}

void HeroGun::FireBullet(int index, bool isKillBoss) {
    const int every = m_CurrentWeapon->m_CountSpecialBullet;
    m_CountBulletShoot++;
    const bool isSpecial = every > 0 && m_CountBulletShoot % every == 0;
    if (!isSpecial) {
        SpawnBullet(index, m_PrefabBullet, /*isSpecial*/ false, isKillBoss);
    } else if (m_PrefabBullet && m_PrefabBullet->m_PrefabCritBullet) {
        m_IsForceCrit = true;
        SpawnBullet(index, m_PrefabBullet->m_PrefabCritBullet, /*isSpecial*/ true, isKillBoss);
        SpawnGunFireEffect(m_Hero->GetFireDirect(), m_PrefabGunFireSpecial);
    }
}

Vec2 HeroGun::GetBulletTarget(const FireDirect& barrel) const {
    const Vec2 ahead = barrel.m_FirePoint + (barrel.m_GunDirect - barrel.m_FirePoint) * kStraightAhead;
    if (!m_Hero->Aim().HasTarget()) return ahead;
    const Vec2 aim = m_Hero->Aim().Point();
    return Vec2::Distance(aim, barrel.m_FirePoint) >= kNearestAim ? aim : ahead;
}

// A foe between the hero and the muzzle would never be hit.
Vec2 HeroGun::BulletStart(Vec2 muzzle) const {
    const Vec2 shoulder = m_Hero->m_SkeletonAnim->BonePosition(kBoneAimRoot), barrel = muzzle - shoulder;
    const auto passed = Physics::RayCastAll(shoulder, barrel, barrel.Length());
    const bool isPastFoe = std::ranges::any_of(passed, [&](const PhysicsHit& hit) {
        return Targets::FoeOf(m_Hero, *hit.collider) && !hit.collider->Contains(muzzle);
    });
    return isPastFoe ? shoulder : muzzle;
}

void HeroGun::SpawnBullet(int index, const Ref<BulletController>& original, bool isSpecial, bool isKillBoss) {
    if (m_Hero->IsDead() || !original) return;
    const FireDirect barrel = m_Hero->GetFireDirect();
    m_OnAttack();
    m_CountTimeIdle = 0;
    if (!m_BulletParent) m_BulletParent = Object::Find("Bullets");
    const WeaponModel* settings = isSpecial ? nullptr : m_CurrentWeapon.get(); // else the template's own
    BulletController* bullet =
        BulletController::Spawn(*original, BulletStart(barrel.m_FirePoint), m_Hero, settings, m_BulletParent.Get());
    if (m_CurrentWeapon->m_IsBoomAtShoot || m_CurrentWeapon->m_IsBoomAtImpact)
        bullet->m_PrefabCritBullet = m_PrefabCritBullet;
    bullet->m_Dmg = m_Hero->GetDamBullet(isSpecial);
    bullet->m_CritValue = m_Hero->m_HeroDataCurrent->m_Crit;
    if (isKillBoss) {
        m_IsForceCrit = bullet->IS_KILLBOSS_BULLET = true;
        bullet->m_WeaponData->m_BulletSpeed = kFinishingSpeed;
    }
    bullet->m_CritChance = TakeCritChance();
    bullet->StartMove(GetBulletTarget(barrel), index, kBulletLife, /*isScale*/ true);
    TakeBullet();
    m_OnUpdateCurrentWeaponStats(*m_CurrentWeapon);
    m_Hero->OnBulletFired(*bullet);
}

float HeroGun::TakeCritChance() {
    return std::exchange(m_IsForceCrit, false) ? 1 : m_Hero->m_HeroDataCurrent->m_CritChance;
}

void HeroGun::TakeBullet() {
    m_CurrentWeapon->AddBullet(-1);
    ShowBullets();
    if (m_CurrentWeapon->m_CurBullets > 0 || m_IsReloading) return;
    DoEndShootImmediate();
    ReloadBullet(/*isForced*/ false);
}

void HeroGun::SpawnGunFireEffect(const FireDirect& barrel, const Ref<GunFireEffect>& original) {
    if (!original || !m_Hero->CheckCanSpawnGunFire()) return;
    GunFireEffect* effect = Pool::Spawn(original, barrel.m_FirePoint, GetObject());
    effect->StartEffect(barrel.m_GunDirect - barrel.m_FirePoint, m_CurrentWeapon->m_BulletColor, /*isLoop*/ false);
    effect->SetPosition(barrel.m_FirePoint);
    effect->GetObject()->SetLocalScale(1);
}

// ---- the last hit on a boss

bool HeroGun::CheckCanKillBoss(float damage) const {
    const auto& boss = m_Hero->m_Boss;
    return boss && m_Hero->Aim().ListEnemies().size() <= 1 && boss->CanHitted() &&
           damage >= boss->m_ZombieDataCurrent->m_HP;
}

bool HeroGun::DoCanKillBossEffect(float damage) const {
    if (!CheckCanKillBoss(damage)) return false;
    InGameManager::DoSlowMotionStart();
    InGameManager::DoSlowMotionEndAfter(kFinishLasts);
    return true;
}

// The hero can't be hurt meanwhile. When the shot missed, he can again.
void HeroGun::UpdateFinishingBoss() {
    if (!m_IsFinishingBoss || InGameManager::IsSlowMotion()) return;
    m_IsFinishingBoss = false;
    if (m_Hero->m_Boss && m_Hero->m_Boss->IS_ALIVE && m_Hero->CanControl()) m_Hero->Health().SetCanHitted(true);
}

// ---- reloading

void HeroGun::Update() {
    UpdateFinishingBoss();
    UpdateCountTime();
}

void HeroGun::UpdateCountTime() {
    if (!m_Hero->CanResetPose()) return;
    ReloadBullet(/*isForced*/ false); // a pause, a fall or a death may have left it empty
    m_CountTimeIdle += Time::Delta();
    if (m_CountTimeIdle < kReloadsAfter) return;
    m_CountTimeIdle = 0;
    ReloadBullet(/*isForced*/ true);
}

void HeroGun::ReloadBullet(bool isForced) {
    if (!m_CurrentWeapon || m_IsReloading || !m_Hero->CanControl() || m_Hero->IsOver()) return;
    const WeaponModel& weapon = *m_CurrentWeapon;
    const bool isFull = weapon.m_CurBullets >= static_cast<float>(weapon.m_Bullets);
    if (isFull || (!isForced && weapon.m_CurBullets > 0)) return;
    m_CountTimeIdle = 0;
    m_IsReloading = true;
    m_Reload = StartRoutine(IReload());
}

Routine HeroGun::IReload() {
    co_await Seconds(kReloadBegins);
    SoundConfig::PlaySoundReloadBullet();
    DoEndShootImmediate();
    UpdateCanShoot();
    if (!m_Hero->Legs().IsRunning() && !m_IsShooting && m_Hero->CanResetPose() && !m_Hero->IsDead())
        m_Hero->m_SkeletonAnim->SetAnimation(kWeaponTrack, m_Hero->GetAnimNameByWeaponPose("reload"), true);
    ShowReload(true);
    const auto size = [this] { return static_cast<float>(m_CurrentWeapon->m_Bullets); }; // a rage may end meanwhile
    const float seconds =
        std::max(kShortestReload, m_CurrentWeapon->m_Reload * (1 - m_Hero->m_HeroDataCurrent->m_ReloadReduce));
    for (float passed = 0; passed < kShortestReload || m_CurrentWeapon->m_CurBullets < size();
         passed += Time::Delta()) {
        m_CurrentWeapon->AddBullet(Time::Delta() * size() / seconds);
        ShowBullets();
        m_OnUpdateCurrentWeaponStats(*m_CurrentWeapon);
        ShowReloadProgress(size() > 0 ? m_CurrentWeapon->m_CurBullets / size() : 1);
        co_await NextFrame();
    }
    EndReload();
}

void HeroGun::StopReload() {
    StopRoutine(m_Reload);
    if (!std::exchange(m_IsReloading, false)) return;
    UpdateCanShoot();
    ShowReload(false);
    m_Hero->m_SkeletonAnim->SetEmptyAnimation(kWeaponTrack, kReloadBlendsOut);
}

void HeroGun::EndReload() {
    StopReload();
    UpdateCanShoot();
    m_Hero->Aim().DoStartAim(/*isForced*/ true);
    if (!m_Hero->CanControl()) return;
    const auto& controls = m_Hero->m_HeroControlEventHandler;
    const bool isHeld = controls && controls->IsHoldingFire();
    const HeroAim& aim = m_Hero->Aim();
    if (isHeld || (m_Hero->IS_AUTO_SHOOT && aim.AimsByItself() && aim.HasTarget())) DoStartShoot();
}

void HeroGun::ShowReload(bool on) {
    Show(m_ReloadPrg, on);
    Show(m_LbReload, on);
    Show(m_ReloadIcon, on);
    m_Hero->Aim().ShowOutOfRange(false);
}

void HeroGun::ShowReloadProgress(float part) {
    const Color color = Color::Lerp({1, 0, 0, 1}, {1, 0.92f, 0.016f, 1}, part);
    if (m_ReloadPrg) m_ReloadPrg->SetFill(part);
    for (Graphic* sign : std::initializer_list<Graphic*>{m_ReloadPrg.Get(), m_LbReload.Get(), m_ReloadIcon.Get()})
        if (sign) sign->SetColor(color);
}
