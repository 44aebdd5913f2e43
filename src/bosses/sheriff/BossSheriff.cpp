/*
 * Drives a gunner's body through three skills drawn by ChooseSkill, and lets it walk as its kind
 * between them. Each skill is a routine that sets its damage, plays its animations and ends in
 * Rest. For the revolvers a step callback moves the marker, animation events start the bullets,
 * and the routine times the volleys; they work together through IS_LOCK_AIM and m_IsAiming.
 * Gravity, scale and marker are also put back through AtSkillEnd, for a skill that ends before its
 * routine does.
 */
#include "bosses/sheriff/BossSheriff.h"

#include "bosses/shots/WarningBomb.h"
#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/ZombieBomb.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/objects/Show.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(BossSheriff, Z_Gunner,
                  FIELDS(m_DamBox, m_WoodPickingMoveSpeed, numberRulo6, m_FirePoint1, m_FirePoint2, m_BombSpawnPoint,
                         m_AimingLine, m_AnimLockTarget, m_PrefBullet, m_PrefEgg, m_PrefabWarningBomb, m_WarningRulo6,
                         m_ParticleDieFX),
                  METHODS())

namespace {
constexpr int kBlowTrack = 1, kShineTrack = 3;
constexpr float kLeapGravity = 1.1f; // his eggs have the same; with more he would leap out of the view
constexpr int kBulletsInStock = 6, kEggsInStock = 12;
constexpr float kAhead = 10, kSmallAtTakeOff = 0.6f;
// Seconds:
constexpr float kLooksAgain = 0.5f, kShinesEvery = 3, kRests = 0.8f, kExplodesAfter = 1;
constexpr float kPoises = 0.5f, kRestsAfterDashes = 0.2f;
constexpr float kVolleysEvery = 1.2f, kLockedFor = 0.75f, kLastVolley = 1;
constexpr float kLeap = 2, kGrowsIn = 0.5f, kFirstEgg = 0.1f, kEggsEvery = 0.25f, kSignShows = 1, kBetweenLeaps = 1;
}

void BossSheriff::OnCreate() {
    Boss::OnCreate();
    m_WaitsForTarget = kLooksAgain;
    Show(m_WarningRulo6, false);
    AddSkill(Skill::WoodPicking, &BossSheriff::DoSkill_WoodPicking);
    AddSkill(Skill::Rulo6, &BossSheriff::DoSkill_Rulo6);
    AddSkill(Skill::FireInTheEgg, &BossSheriff::DoSkill_FireInTheEgg);
}

void BossSheriff::LoadPrefabs() {
    Stock(m_PrefBullet, kBulletsInStock);
    Stock(m_PrefEgg, kEggsInStock);
    Stock(m_PrefabWarningBomb, kEggsInStock);
}

void BossSheriff::LoadConfig() {
    Boss::LoadConfig();
    ReadSkillDamages({{"Rulo6", m_DamRulo6}, {"WoodPicking", m_DamWoodPicking}, {"FireInTheEgg", m_DamFireInTheEgg}});
}

void BossSheriff::StartFight() {
    StartRoutine(IShine());
    Rest(kLooksAgain);
}

// Between two skills he walks up to a hero who is out of his range.
void BossSheriff::OnFixedUpdate() {
    Boss::OnFixedUpdate();
    if (m_CurSkill == Skill::None) Z_Gunner::OnFixedUpdate();
}

BossSkill BossSheriff::ChooseSkill() {
    DoEndAim();
    Idle();
    return DrawSkill();
}

// Has a track of its own, so the shine plays over whatever the body is doing.
Routine BossSheriff::IShine() {
    while (true) {
        co_await Seconds(kShinesEvery);
        Play(kShineTrack, "shine", /*isLoop*/ false);
    }
}

void BossSheriff::ShowIdle(bool isForce) {
    Boss::ShowIdle(isForce);
    if (m_TargetAttack && !IsDead()) Gunnery::FaceTarget(*this);
}

void BossSheriff::OnDeath() {
    m_RigidBody->SetSimulated(true);
    ShowParticleDieFXIn(kExplodesAfter);
}

// ---- the dashes

Routine BossSheriff::DoSkill_WoodPicking() {
    SetDamage(m_DamWoodPicking);
    ChooseDash();
    co_await Seconds(kPoises);
    co_await PlayToEnd("skill_Woodpicking_start");
    for (int countWoodPicking = 1;; countWoodPicking++) {
        m_DamBox->RefreshDamBox();
        Animate("skill_Woodpicking", /*isLoop*/ true);
        co_await Seconds(kPoises);
        co_await StartDash(m_WoodPickingMoveSpeed);
        StopDash();
        // Tested after the dash, so he makes two at least and five at most. Leaving before
        // ChooseDash keeps m_Dash on the last dash, whose Back is used below.
        if (countWoodPicking >= Random::Range(2, 5)) break;
        ChooseDash();
    }
    co_await PlayToEnd("skill_Woodpicking_end");
    SetDirectToward(m_Dash.Back(), /*force*/ false);
    Rest(kRestsAfterDashes);
}

// ---- the revolvers

Routine BossSheriff::DoSkill_Rulo6() {
    ChooseDash();
    DoStartAim();
    DoFollowTarget();
    EachStep([this] { UpdateAimTarget(); });
    AtSkillEnd([this] { ShowAimLockTarget(false); });
    When("fire_1", [this] { Meanwhile(OnRulo6Fire(m_FirePoint1)); });
    When("fire_2", [this] {
        // Starts ahead of the aim; the other way round its first bullet would fly at the marker as
        // well.
        Meanwhile(OnRulo6Fire(m_FirePoint2));
        DoStartAim();
    });
    co_await PlayToEnd("skill_Rulo6_start");
    SetDamage(m_DamRulo6);
    Animate("skill_Rulo6_hold", /*isLoop*/ true);
    co_await Seconds(kVolleysEvery);
    // A round lasts 1.2 s: 0.75 s with the marker fixed, then 0.45 s in which it follows its
    // target again.
    for (int countRulo6 = 0; countRulo6 < numberRulo6; countRulo6++) {
        DoRulo6Fire();
        co_await Seconds(kLockedFor);
        DoFollowTarget();
        co_await Seconds(kVolleysEvery - kLockedFor);
    }
    DoRulo6Fire();
    co_await Seconds(kLastVolley);
    // Must go before the marker is hidden, or the next step's UpdateAimTarget would show it again.
    EachStep(nullptr);
    ShowAimLockTarget(false);
    Show(m_WarningRulo6, false);
    DoEndAim();
    co_await PlayToEnd("skill_Rulo6_end");
    Rest(kRests);
}

void BossSheriff::UpdateAimTarget() {
    if (!IS_LOCK_AIM) {
        UpdateAiming();
        // While locked, or with no target, m_PosGunDirect keeps its last value, so bullets still
        // have a point to fly at.
        if (m_CurAimTarget) m_PosGunDirect = m_CurAimTarget->Position();
    }
    m_AnimLockTarget->SetPosition(m_PosGunDirect);
    ShowAimLockTarget(m_CurAimTarget && IsOnScreen());
}

void BossSheriff::ShowAimLockTarget(bool isShow) const {
    Show(m_AnimLockTarget, isShow);
    Show(m_AimingLine, isShow);
}

void BossSheriff::DoFollowTarget() {
    IS_LOCK_AIM = false;
    m_AnimLockTarget->ClearTracks();
    m_AnimLockTarget->SetAnimation(0, "idle", true);
}

void BossSheriff::DoRulo6Fire() {
    DoEndAim();
    IS_LOCK_AIM = true;
    m_AnimLockTarget->SetAnimation(1, "focus", false);
    Play(kBlowTrack, "skill_Rulo6_loop", /*isLoop*/ false);
}

// His aim comes back with the second revolver's first bullet: only those after it fly at the marker.
Routine BossSheriff::OnRulo6Fire(Ref<Object> muzzle) {
    for (int left = m_BulletsPerShot; left > 0; left--) {
        const Vec2 from = muzzle->Position(), ahead = from + Vec2{kAhead * static_cast<float>(m_TowardDirect), 0};
        // m_IsAiming is read afresh for each bullet, so one burst can change from straight ahead
        // to the marker.
        Gunnery::Shoot(m_PrefBullet, *this, *m_BulletData, from, m_IsAiming ? m_PosGunDirect : ahead);
        PlayOwnSound("sheriff/revolver");
        co_await Seconds(m_DeltaTimeBullet);
    }
}

// ---- the leaps

Routine BossSheriff::DoSkill_FireInTheEgg() {
    SetDamage(m_DamFireInTheEgg);
    AtSkillEnd([this] {
        m_RigidBody->SetGravityScale(m_GravityScale);
        m_SkeletonAnim->GetObject()->SetLocalScale(1);
    });
    for (int countFireInTheEgg = 0;; countFireInTheEgg++) {
        ChooseDash();
        co_await PlayToEnd("skill_Egginthehole_start");
        Animate("skill_Egginthehole_hold", /*isLoop*/ true);
        JumpToPos(m_Dash.m_EndPos);
        co_await Seconds(kFirstEgg);
        const RoutineId eggs = Meanwhile(DoFireInTheEggDropBomb());
        // At take-off he may still touch the ground, so a landing also needs a speed that isn't
        // upward. During a pause the wait goes on.
        co_await [this] { return IsOnGround() && !IS_PAUSE && m_RigidBody->Velocity().y <= 0; };
        // DoFireInTheEggDropBomb never ends by itself; running on, it would drop eggs from the
        // ground.
        StopRoutine(eggs);
        m_RigidBody->SetGravityScale(m_GravityScale);
        Idle();
        co_await Seconds(kBetweenLeaps);
        if (countFireInTheEgg >= Random::Range(1, 3)) break;
    }
    Rest(kRests);
}

void BossSheriff::JumpToPos(Vec2 target) {
    const float width = m_Arena.m_RightPos.x - m_Arena.m_LeftPos.x;
    // Without a locked camera he leaps one arena's width from where he stands: with edges at 0 and
    // 20, from 5 rightwards to 25.
    if (!m_Arena.m_IsLockCam) target.x = Position().x + width * static_cast<float>(m_Dash.m_Direct);
    HideShadow();
    m_SkeletonAnim->GetObject()->SetLocalScale(kSmallAtTakeOff);
    TweenForSkill(m_SkeletonAnim->GetObject()).Scale(1, kGrowsIn);
    m_RigidBody->SetGravityScale(kLeapGravity);
    // Solves the throw for landing after 2 s. For 12 units along level ground and gravity (0,
    // -10), scaled to -11, the velocity is (6, 0) + (0, 11) = (6, 11), and 11 * 2 - 11 * 4 / 2 = 0
    // brings him back to his height.
    m_RigidBody->SetVelocity((target - Position()) / kLeap - Physics::Gravity() * (kLeapGravity * kLeap / 2));
}

Routine BossSheriff::DoFireInTheEggDropBomb() {
    while (true) {
        if (!IS_PAUSE) OnDropBomb();
        co_await Seconds(kEggsEvery);
    }
}

void BossSheriff::OnDropBomb() {
    Play(kBlowTrack, "skill_Egginthehole_loop", /*isLoop*/ false);
    // The sign goes straight below the egg at the arena's height, not at his, as he is in the air.
    const Vec2 from = m_BombSpawnPoint->Position(), below{from.x, m_Arena.m_FirstPos.y};
    ZombieBomb* egg = Pool::Spawn(m_PrefEgg, from);
    egg->SetData(*m_ZombieDataCurrent);
    egg->DoDrop(from);
    egg->SHAKE_WHEN_BOOM = true;
    Pool::Spawn(m_PrefabWarningBomb, below)->ShowWarning(below.x, below.y, kSignShows, /*loop*/ true);
}
