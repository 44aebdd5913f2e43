/*
 * Alternates between a timed phase of ordinary shooting and a laser that sweeps up and down in
 * front of the boss. For the bullets it hands control to the behaviour of its kind. For the laser,
 * a tween moves m_LaserAimTarget between two points, and each fixed update turns the gun to it and
 * lays the beam along the same line. The scan points have to be set before the beam goes on,
 * because the tween and the beam's ends are derived from them.
 */
#include "bosses/destroyer/BossDestroyer.h"

#include "bosses/kit/LaserBoss.h"
#include "enemies/body/Gunnery.h"
#include "framework/sound/SoundManager.h"

REFLECT_COMPONENT(BossDestroyer, Z_DragonFly,
                  FIELDS(m_LaserBeam, m_LaserAimTarget, m_TimePhaseBullet, m_TimePhaseLaser, m_TimeWait), METHODS())

namespace {
constexpr int kLaserTrack = 1, kShotsInStock = 10, kSweeps = 3;
constexpr float kLaserLength = 30;
constexpr float kSteepest = 60;                                   // degrees below its default aim
constexpr float kWindsUp = 1, kSweepsOut = 2, kSweepsBack = 2.5f; // seconds
constexpr Vec2 kBelowDefaultAim{0, -1};
}

void BossDestroyer::OnCreate() {
    Boss::OnCreate();
    m_SkillTrack = kLaserTrack;
    AddSkill(AttackPhase::Bullet, &BossDestroyer::DoSkill_Bullet);
    AddSkill(AttackPhase::Laser, &BossDestroyer::DoSkill_Laser);
}

void BossDestroyer::LoadPrefabs() {
    StockOwnShots(kShotsInStock);
    m_Sounds = LaserSounds::Load();
}

void BossDestroyer::LoadConfig() {
    Boss::LoadConfig();
    ReadSkillDamages({{"Laser", m_DamLaser}});
    m_LaserBeam->SetDamDPS(m_DamLaser);
}

// It also aims while it doesn't hunt.
void BossDestroyer::OnFixedUpdate() {
    Boss::OnFixedUpdate();
    if (!IS_PAUSE && IS_APPEAR_FINISH && !IsDead() && m_CurSkill != AttackPhase::Bullet) UpdateAiming();
}

void BossDestroyer::UpdateAiming() {
    // During the laser the inherited aim is bypassed, as it would pull the gun away from the
    // moving sweep target.
    if (m_CurSkill != AttackPhase::Laser) return Z_DragonFly::UpdateAiming();
    Gunnery::AimAt(*m_SkeletonAnim, m_LaserAimTarget->Position());
    UpdateLaserEndPos();
}

// ---- the bullets

Routine BossDestroyer::DoSkill_Bullet() {
    FightAsItsKind();
    DoStartAim();
    co_await Seconds(m_TimePhaseBullet);
    DoEndAim();
    Rest(m_TimeWait);
}

void BossDestroyer::OnFire() {
    // A fire event that still arrives outside the bullet phase is dropped, so no shots leave the
    // gun during the laser or a pause.
    if (m_CurSkill == AttackPhase::Bullet) Z_DragonFly::OnFire();
}

// ---- the laser

Routine BossDestroyer::DoSkill_Laser() {
    // Taken before the wind-up, which thus uses up laser time. With 9 seconds and a wind-up of 1,
    // 8 are left; three sweeps would need 3 * (2 + 2.5) = 13.5, so the beam stops after 8, in the
    // middle of the second sweep.
    const double end = Time::Now() + m_TimePhaseLaser;
    DoPrepareSkillLaser();
    co_await PlayToEnd("attack_boss_laser_start").AtMost(kWindsUp);
    DoStartSkillLaser();
    co_await Seconds(std::min(static_cast<float>(end - Time::Now()), kSweeps * (kSweepsOut + kSweepsBack)));
    DoEndSkillLaser();
}

Vec2 BossDestroyer::Muzzle() const { return m_SkeletonAnim->BonePosition(Gunnery::kMuzzleBone); }

void BossDestroyer::DoPrepareSkillLaser() {
    m_CountPhaseLaser++;
    const Vec2 ahead = m_DefaultAimTarget->Position();
    // The factor m_TowardDirect mirrors the turn, so it leads downward on either side. Facing
    // right, a level aim (1, 0) becomes about (0.5, -0.87), and the sweep starts 15 ahead of the
    // muzzle and 26 below it.
    const Vec2 steep = (ahead - Muzzle()).Rotated(-kSteepest * static_cast<float>(m_TowardDirect));
    m_LaserStartScanPos = Muzzle() + steep.Normalized() * kLaserLength;
    m_LaserEndScanPos = ahead + kBelowDefaultAim;
    m_LaserAimTarget->SetPosition(m_LaserStartScanPos);
    SoundManager::getInstance()->PlaySound(m_Sounds.m_SoundLaserStart);
}

void BossDestroyer::DoStartSkillLaser() {
    Animate("attack_boss_laser", /*isLoop*/ true);
    // Places both ends before the beam goes on; otherwise it would first show where the last sweep
    // left it.
    UpdateLaserEndPos();
    m_LaserBeam->DoOn();
    AtSkillEnd([this] { m_LaserBeam->DoOff(); });
    TweenForSkill(m_LaserAimTarget.Get())
        .Move(m_LaserEndScanPos, kSweepsOut, Ease::Linear)
        .Move(m_LaserStartScanPos, kSweepsBack, Ease::Linear)
        .Loops(kSweeps);
    LoopForSkill(m_Sounds.m_SoundLaserLoop);
}

void BossDestroyer::UpdateLaserEndPos() {
    const Vec2 muzzle = Muzzle();
    m_LaserBeam->m_StartPos->SetPosition(muzzle);
    // Only the direction to the target counts. The beam keeps its length of 30 although the two
    // scan points lie at different distances.
    m_LaserBeam->m_EndPos->SetPosition(muzzle + (m_LaserAimTarget->Position() - muzzle).Normalized() * kLaserLength);
}

void BossDestroyer::DoEndSkillLaser() {
    Rest(m_TimeWait);
    Animate("attack_boss_laser_end");
    SoundManager::getInstance()->PlaySound(m_Sounds.m_SoundLaserEnd);
}
