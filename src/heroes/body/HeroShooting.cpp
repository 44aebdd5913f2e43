// How a hero fires bursts and reloads.
#include "enemies/body/ZombieController.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Image.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/AimTargetController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/effects/GunEffect.h"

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

// A rate of 5 gives 0.2 seconds. A rate of zero or less counts as 1, which avoids a division by
// zero.
float SecondsPerShot(const WeaponModel& weapon) { return 1 / (weapon.m_Rate > 0 ? weapon.m_Rate : 1); }
}

// ---- a burst

bool HeroController::CanStartShoot() {
    // More than a question: a new press during the delayed end keeps the old burst alive.
    // m_IsShooting is then still set, so the answer is no and DoStartShoot begins nothing new.
    if (!m_CanStartShoot) ContinueBurst();
    if (!m_CurrentWeapon || IsDead() || !m_CanShoot) return false;
    if (IS_SLEEPING || m_IsReloading || m_IsShooting || m_CurrentWeapon->m_CurBullets <= 0) return false;
    return m_CanStartShoot;
}

// One that was about to end just goes on; a wind-up that was dropped begins anew.
void HeroController::ContinueBurst() {
    // No pending end means that there is nothing to rescue.
    if (!IsCallPending("DoEndShoot")) return;
    CancelCalls(&HeroController::DoEndShoot);
    if (!IsCallPending("ShootAgain") && !IsCallPending("LowerWeapon")) DoPrepareShoot();
}

void HeroController::DoStartShoot() {
    if (!CanStartShoot()) return;
    DoEndSkill();
    DoStartAim();
    // Both flags are set before the first shot, because DoShoot and ShootAgain do nothing while
    // m_IsShooting is false. The shots themselves then follow from timers and the attack
    // animation, not from this method.
    m_CanStartShoot = false;
    // A weapon that can't be fired on the run makes the hero stop first.
    if (!m_CurrentWeapon->m_IsHitAndRun) DoIdle();
    m_IsShooting = true;
    m_HeroDataCurrent->m_Dmg = m_HeroData->m_Dmg;
    m_SkeletonAnim->ClearTrack(kWeaponTrack);
    m_SkeletonAnim->SetToSetupPose();
    if (m_CurrentWeapon->m_IsNeedPrepare)
        DoPrepareShoot();
    else
        DoShoot();
    m_OnStartShoot();
}

// A trigger that is still down fires as soon as it can again: after a skill, a fall, or at the next enemy.
void HeroController::UpdateHeldFire() {
    // Safe to call at each update, as a burst in progress ends it here and CanStartShoot checks
    // the rest.
    if (!m_CanControl || m_IsShooting || !m_HeroControlEventHandler) return;
    if (m_HeroControlEventHandler->IsHoldingFire() && (HasTarget() || !AimsByItself())) DoStartShoot();
}

void HeroController::DoPrepareShoot() {
    m_SkeletonAnim->SetAnimation(kWeaponTrack, GetAnimNameByWeaponPose("prepare"), false);
    // A wind-up that begins anew must wait its full time, so the earlier shot is taken back.
    CancelCalls(&HeroController::DoShoot);
    CallLater(&HeroController::DoShoot, m_CurrentWeapon->m_TimePrepare);
}

void HeroController::DoShoot() {
    if (IsDead() || !m_CanShoot || !m_IsShooting) return;
    CancelCalls(&HeroController::DoEndShoot);
    ShootAgain();
}

void HeroController::ShootAgain() {
    // Keeps a single chain of calls; two would double the rate.
    CancelCalls(&HeroController::ShootAgain);
    if (!m_IsShooting) return;
    // At a rate of 5 the gap is 0.2. If 0.21 seconds have passed in a frame of 0.016, late is
    // 0.01: the shot is dated back by it and the next comes after 0.19. After a pause of 3 seconds
    // the excess is longer than a frame, so nothing is made up for.
    const double since = Time::Now() - m_TimeShoot, gap = SecondsPerShot(*m_CurrentWeapon);
    // The wait for this frame is made up for: the rate is the same on every screen.
    const double late = since > gap && since - gap <= Time::Delta() ? since - gap : 0;
    // A call that comes too early, below 0.18 seconds at that rate, fires nothing but still plans
    // the next one.
    if (since >= kSoonestShot * gap) {
        m_TimeShoot = Time::Now() - late;
        if (!IsAiming()) DoStartAim();
        AnimAttack();
        if (m_AimTarget) m_AimTarget->DoShoot();
    }
    CallLater(&HeroController::ShootAgain, SecondsPerShot(*m_CurrentWeapon) - late); // a knife has changed the rate
}

// The animation's "fire" lets the bullets go.
void HeroController::AnimAttack() {
    m_CountShoot++;
    m_SkeletonAnim->ClearTrack(kWeaponTrack);
    // No blending, so that quick shots each begin with the attack pose.
    m_SkeletonAnim->SetAnimation(kWeaponTrack, GetAnimAttack(), false).mixSeconds = 0;
}

void HeroController::ControlEndShoot() {
    if (m_IsReloading || !m_CurrentWeapon || m_CurrentWeapon->m_CurBullets <= 0) return;
    CancelCalls(&HeroController::DoEndShoot);
    // Shorter than the time between two shots, so quick presses join into one burst: at a rate of
    // 5 the end comes after 0.16 seconds.
    CallLater(&HeroController::DoEndShoot, kBurstEndsAfter * SecondsPerShot(*m_CurrentWeapon));
    // Letting go during the wind-up drops the shot; ContinueBurst can begin it again.
    CancelCalls(&HeroController::DoShoot);
}

void HeroController::DoEndShoot() {
    if (IsDead()) return;
    m_OnEndShoot();
    CancelCalls(&HeroController::ShootAgain);
    // m_IsShooting stays set until LowerWeapon runs, which keeps a new burst from starting while
    // the weapon comes down.
    if (m_IsShooting && m_CurrentWeapon->m_IsNeedPrepare) return CallLater(&HeroController::LowerWeapon, kLowersWeapon);
    m_IsShooting = false;
    m_CanStartShoot = true;
}

void HeroController::LowerWeapon() {
    CancelCalls(&HeroController::LowerWeapon);
    // The flags are released before the check for the end of the run, so they don't stay stuck
    // after it.
    m_IsShooting = false;
    m_CanStartShoot = true;
    if (IsOver()) return;
    m_CurrentState = HeroState::None;
    DoIdle();
}

// Skips the delay of ControlEndShoot, but a weapon with a wind-up still takes its time in
// DoEndShoot to come down.
void HeroController::DoEndShootImmediate() {
    if (!m_CurrentWeapon || IsDead()) return;
    DoEndSkill();
    DoEndShoot();
}

// ---- bullets

void HeroController::FireVolley(WeaponHandSide side) { StartRoutine(IFireVolley(side)); }
// A running volley remembers the number it began with and leaves when it finds another after a
// pause. One without gaps fires in a single go and can't be stopped midway.
void HeroController::StopVolleys() { m_Volleys++; }

Routine HeroController::IFireVolley(WeaponHandSide side) {
    SpawnGunFireEffect(GetFireDirect(side), m_PrefabGunFire);
    (AimsByItself() ? m_OnShoot : m_OnAimShoot)();
    // Decided once, before the first bullet, so the whole volley shares the answer.
    const bool isKillBoss = DoCanKillBossEffect(m_HeroDataCurrent->m_Dmg);
    if (isKillBoss) {
        m_CanHitted = false;
        m_IsFinishingBoss = true;
    }
    // Copied, because the weapon may be another one after a pause.
    const int volleys = m_Volleys, count = m_CurrentWeapon->m_BulletsPerShot;
    const float gap = m_CurrentWeapon->m_DeltaTimeBullet;
    for (int i = 0; i < count; i++) {
        if (i > 0 && gap > 0) {
            co_await Seconds(gap);
            if (volleys != m_Volleys) co_return;
        }
        FireBullet(i, side, isKillBoss);
        // Bullets that leave together share one sound; those with gaps have their own.
        if (i == 0 || gap > 0) SoundManager::getInstance()->PlaySound(m_CurSoundWeapon);
    }
}

void HeroController::FireBullet(int index, WeaponHandSide side, bool isKillBoss) {
    const int every = m_CurrentWeapon->m_CountSpecialBullet;
    m_CountBulletShoot++;
    // With 5 the bullets 5, 10, 15 and so on are special. Zero turns this off and must be tested
    // first, or the remainder would divide by zero.
    const bool isSpecial = every > 0 && m_CountBulletShoot % every == 0;
    if (!isSpecial) {
        SpawnBullet(index, m_PrefabBullet, side, /*isSpecial*/ false, isKillBoss);
    } else if (m_PrefabBullet && m_PrefabBullet->m_PrefabCritBullet) {
        // Holds for one bullet: SpawnBullet takes the flag away when it reads it.
        m_IsForceCrit = true;
        SpawnBullet(index, m_PrefabBullet->m_PrefabCritBullet, side, /*isSpecial*/ true, isKillBoss);
        SpawnGunFireEffectSpecial(side);
    }
}

FireDirect HeroController::GetFireDirect(WeaponHandSide) const {
    // Read from the bones at the moment of the call, so later bullets of a volley follow the
    // moving weapon.
    return {m_SkeletonAnim->BonePosition(kBoneFirePoint), m_SkeletonAnim->BonePosition(kBoneGunDirect)};
}

Vec2 HeroController::GetBulletTarget(const FireDirect& barrel) const {
    if (HasTarget() && Vec2::Distance(m_AimTarget->Position(), barrel.m_FirePoint) >= kNearestAim)
        return m_AimTarget->Position();
    // A far point on the line of the barrel: from (1, 1) through (2, 1) it is (10001, 1).
    return barrel.m_FirePoint + (barrel.m_GunDirect - barrel.m_FirePoint) * kStraightAhead;
}

BulletController* HeroController::SpawnBullet(int bulletIndex, const Ref<BulletController>& original,
                                              WeaponHandSide side, bool isSpecial, bool isKillBoss) {
    if (IsDead() || !original) return nullptr;
    const FireDirect barrel = GetFireDirect(side);
    m_OnAttack();
    // A shot restarts the pause after which UpdateCountTime fills up the magazine.
    m_CountTimeIdle = 0;
    if (!m_BulletParent) m_BulletParent = Object::Find("Bullets");
    const WeaponModel* settings = isSpecial ? nullptr : m_CurrentWeapon.get(); // else the template's own
    BulletController* bullet =
        BulletController::Spawn(*original, barrel.m_FirePoint, this, settings, m_BulletParent.Get());
    if (m_CurrentWeapon->m_IsBoomAtShoot || m_CurrentWeapon->m_IsBoomAtImpact)
        bullet->m_PrefabCritBullet = m_PrefabCritBullet;
    bullet->m_Dmg = GetDamBullet(isSpecial);
    bullet->m_CritValue = m_HeroDataCurrent->m_Crit;
    if (isKillBoss) {
        m_IsForceCrit = bullet->IS_KILLBOSS_BULLET = true;
        bullet->m_WeaponData->m_BulletSpeed = kFinishingSpeed;
    }
    bullet->m_CritChance = std::exchange(m_IsForceCrit, false) ? 1 : m_HeroDataCurrent->m_CritChance;
    bullet->StartMove(GetBulletTarget(barrel), bulletIndex, kBulletLife, /*isScale*/ true);
    // Comes last, because the final bullet ends the burst and starts the reload. A bullet that
    // wasn't spawned costs nothing.
    TakeBullet();
    return bullet;
}

void HeroController::TakeBullet() {
    m_CurrentWeapon->AddBullet(-1);
    ShowBullets();
    // The rest of a volley may still fire into a reload, which must not be started twice.
    if (m_CurrentWeapon->m_CurBullets <= 0 && !m_IsReloading) {
        DoEndShootImmediate();
        ReloadBullet(/*isForced*/ false);
    }
    m_OnUpdateCurrentWeaponStats(*m_CurrentWeapon);
}

float HeroController::GetDamBullet(bool /*isSpecial*/) { return m_HeroDataCurrent->m_Dmg; }

void HeroController::SpawnGunFireEffect(const FireDirect& barrel, const Ref<GunFireEffect>& original) {
    if (!original || !CheckCanSpawnGunFire()) return;
    GunFireEffect* effect = Pool::Spawn(original, barrel.m_FirePoint, GetObject());
    effect->StartEffect(barrel.m_GunDirect - barrel.m_FirePoint, m_CurrentWeapon->m_BulletColor, /*isLoop*/ false);
    effect->SetPosition(barrel.m_FirePoint);
    // The effect comes from the pool and hangs on the hero, so its scale is set anew.
    effect->GetObject()->SetLocalScale(1);
}
void HeroController::SpawnGunFireEffectSpecial(WeaponHandSide side) {
    SpawnGunFireEffect(GetFireDirect(side), m_PrefabGunFireSpecial);
}

// ---- the last hit on a boss

bool HeroController::CheckCanKillBoss(float damage) const {
    // The boss must be the last enemy and a single bullet's plain damage must be enough; a
    // critical hit isn't counted in.
    return m_Boss && m_ListEnemies.size() <= 1 && m_Boss->CanHitted() && damage >= m_Boss->m_ZombieDataCurrent->m_HP;
}

// Not just a question: a yes also starts the slow motion, so it should be asked once per volley.
bool HeroController::DoCanKillBossEffect(float damage) const {
    if (!CheckCanKillBoss(damage)) return false;
    InGameManager::DoSlowMotionStart();
    InGameManager::DoSlowMotionEndAfter(kFinishLasts);
    return true;
}

// It can't be hurt meanwhile. When the shot missed, it can again.
void HeroController::UpdateFinishingBoss() {
    if (!m_IsFinishingBoss || InGameManager::IsSlowMotion()) return;
    m_IsFinishingBoss = false;
    if (m_Boss && m_Boss->IS_ALIVE && m_CanControl) m_CanHitted = true;
}

// ---- reloading

void HeroController::UpdateCountTime() {
    // Time doesn't count while the pose is locked, and no reload starts from here then.
    if (!m_CanResetPose) return;
    ReloadBullet(/*isForced*/ false); // a pause, a fall or a death may have left it empty
    m_CountTimeIdle += Time::Delta();
    if (m_CountTimeIdle < kReloadsAfter) return;
    m_CountTimeIdle = 0;
    ReloadBullet(/*isForced*/ true);
}

void HeroController::ReloadBullet(bool isForced) {
    if (!m_CurrentWeapon || m_IsReloading || !m_CanControl || IsOver()) return;
    const WeaponModel& weapon = *m_CurrentWeapon;
    const bool isFull = weapon.m_CurBullets >= static_cast<float>(weapon.m_Bullets);
    // Unforced, it waits for an empty magazine; forced, it also fills up one that is partly used.
    // A full one is left alone both ways.
    if (isFull || (!isForced && weapon.m_CurBullets > 0)) return;
    m_CountTimeIdle = 0;
    // Set before the routine starts, so that calls during its first wait are refused.
    m_IsReloading = true;
    m_Reload = StartRoutine(IReload());
}

Routine HeroController::IReload() {
    co_await Seconds(kReloadBegins);
    SoundConfig::PlaySoundReloadBullet();
    DoEndShootImmediate();
    UpdatePermissions();
    if (!m_IsRunning && !m_IsShooting && m_CanResetPose && !IsDead())
        m_SkeletonAnim->SetAnimation(kWeaponTrack, GetAnimNameByWeaponPose("reload"), true);
    ShowReload(true);
    const auto size = [this] { return static_cast<float>(m_CurrentWeapon->m_Bullets); }; // a rage may end meanwhile
    // A reload of 2 seconds with a reduction of 0.25 takes 1.5, and no reduction brings it below
    // 0.5. This is the time for a whole magazine.
    const float seconds =
        std::max(kShortestReload, m_CurrentWeapon->m_Reload * (1 - m_HeroDataCurrent->m_ReloadReduce));
    // Fills bit by bit, which is why bullets are fractions: 30 in 1.5 seconds are 0.4 in a frame
    // of 0.02. Half a magazine is ready after 0.75 seconds, but a nearly full one still takes the
    // shortest time.
    for (float passed = 0; passed < kShortestReload || m_CurrentWeapon->m_CurBullets < size();
         passed += Time::Delta()) {
        m_CurrentWeapon->AddBullet(Time::Delta() * size() / seconds);
        ShowBullets();
        // A magazine of size zero shows as full instead of dividing by zero.
        ShowReloadProgress(size() > 0 ? m_CurrentWeapon->m_CurBullets / size() : 1);
        m_OnUpdateCurrentWeaponStats(*m_CurrentWeapon);
        co_await NextFrame();
    }
    // Must stay the last step, as it stops m_Reload, which is this very routine.
    EndReload();
}

void HeroController::StopReload() {
    StopRoutine(m_Reload);
    // The routine is stopped in either case, but display and animation are touched only if a
    // reload was going on. Bullets already filled in are kept.
    if (!std::exchange(m_IsReloading, false)) return;
    UpdatePermissions();
    ShowReload(false);
    m_SkeletonAnim->SetEmptyAnimation(kWeaponTrack, kReloadBlendsOut);
}

void HeroController::EndReload() {
    // Has to come before DoStartShoot, since CanStartShoot refuses during a reload.
    StopReload();
    UpdatePermissions();
    DoStartAim(/*isForced*/ true);
    if (!m_CanControl) return;
    const bool isHeld = m_HeroControlEventHandler && m_HeroControlEventHandler->IsHoldingFire();
    // Firing resumes without a new press when the trigger is held, or by itself in automatic mode
    // if there is a target.
    if (isHeld || (IS_AUTO_SHOOT && HasTarget())) DoStartShoot();
}

void HeroController::ShowReload(bool on) {
    Show(m_ReloadPrg, on);
    Show(m_LbReload, on);
    Show(m_ReloadIcon, on);
    ShowOutOfRange(false);
}

void HeroController::ShowReloadProgress(float part) {
    // From red when empty to yellow when full; at one half the colour is (1, 0.46, 0.008).
    const Color color = Color::Lerp({1, 0, 0, 1}, {1, 0.92f, 0.016f, 1}, part);
    if (m_ReloadPrg) m_ReloadPrg->SetFill(part);
    for (Graphic* sign : std::initializer_list<Graphic*>{m_ReloadPrg.Get(), m_LbReload.Get(), m_ReloadIcon.Get()})
        if (sign) sign->SetColor(color);
}
