/*
 * Takes a gunner through a timed cycle: open, three announced shots, close, open again. Most steps
 * schedule the next with CallLater, while the shots begin when the "open" animation completes.
 * m_ShielderState decides whether it may walk, which animations it uses and whether hits do
 * damage. IS_LOCK_AIM holds its aim and facing from the warning until the shot is over, and the
 * inherited gunner does the aiming and firing.
 */
#include "enemies/kinds/Z_Shielder.h"

#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "framework/objects/Show.h"
#include "heroes/run/GamePrefabManager.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(Z_Shielder, Z_Gunner, FIELDS(m_AnimShield, m_AimingLine), METHODS())

namespace {
constexpr int kShots = 3;
// With a target at hand, one NextShoot follows another after 0.65 + 0.65 + 1.25 = 2.55 seconds.
constexpr float kFirstOpens = 1, kAims = 0.65f, kLocked = 0.65f, kAfterShot = 1.25f, kLooksAgain = 1; // seconds
constexpr float kClosesAfter = 0.4f, kOpensAgain = 5;
constexpr int kShieldOrder = 103, kDeadOrder = 99;
constexpr float kAimingWidth = 0.03f, kLockedWidth = 0.045f;
constexpr float kLineFadesIn = 0.2f, kHalfBlink = 0.15f;
constexpr int kBlinks = 3;
}

void Z_Shielder::LoadPrefabs() {
    Z_Gunner::LoadPrefabs();
    m_PrefBullet = Gunnery::ComponentOf<Z_GunnerBullet>(GamePrefabManager::getInstance()->m_PrefZShielderBullet);
}

void Z_Shielder::ResetData() {
    // Set before the inherited reset, so that overrides reached from there already find it closed
    // and unlocked.
    m_ShielderState = ShielderState::Close;
    IS_LOCK_AIM = false;
    Z_Gunner::ResetData();
    Show(m_AnimShield, false);
    Show(m_AimingLine, false);
}

void Z_Shielder::UpdateRenderOrder() {
    Z_Gunner::UpdateRenderOrder();
    m_AnimShield->m_SortingOrder = IsDead() ? kDeadOrder : kShieldOrder;
    m_AimingLine->m_Line->m_SortingOrder = kShieldOrder;
}

void Z_Shielder::ActionAppearFinish() {
    // Once it has appeared, a further call must not schedule a second cycle beside the first.
    if (IsDead() || IS_APPEAR_FINISH) return;
    Z_Gunner::ActionAppearFinish();
    CallLater(&Z_Shielder::DoOpen, kFirstOpens);
}

// ---- its cycle; death cancels the next step

void Z_Shielder::DoOpen() {
    DoActive();
    IS_LOCK_AIM = false;
    MoveShield("open");
    m_AnimShield->ClearTracks();
    m_AnimShield->PlayOnce("shield_off");
    Show(m_AnimShield, false);
}

void Z_Shielder::OnOpenFinish() {
    // Both states have to be set before DoIdle, which does nothing while it already idles or the
    // shield is moving, and which picks "idle_open" only for an open shielder.
    m_CurrentState = ZombieState::None;
    m_ShielderState = ShielderState::Open;
    DoIdle();
    m_NumberShoot = kShots;
    NextShoot();
}

void Z_Shielder::NextShoot() {
    // Counts down before the shot: three calls bring it from 3 to 2, 1 and 0 and go on to shoot,
    // the fourth reaches -1 and closes.
    if (--m_NumberShoot < 0) return CallLater(&Z_Shielder::DoClose, kClosesAfter);
    DoStartAim();
    UpdateAimLine(/*readyShoot*/ false);
    CallLater(&Z_Shielder::DoShielderAttack, kAims);
}

void Z_Shielder::DoShielderAttack() {
    // A shot without a target in reach isn't used up. It waits, still unlocked, and looks again a
    // second later.
    if (!m_TargetAttack || !m_TargetAttack->CAN_ATTACK) return CallLater(&Z_Shielder::DoShielderAttack, kLooksAgain);
    DoIdle(); // no fixed step would stop it
    DoEndAim();
    IS_LOCK_AIM = true;
    UpdateAimLine(/*readyShoot*/ true);
    CallLater(&Z_Shielder::DoFire, kLocked);
}

void Z_Shielder::DoFire() {
    // Names the inherited attack because the override in this class is empty: an attack asked for
    // outside the cycle does nothing.
    Z_Gunner::DoAttack();
    if (CAN_MOVE && IsOnGround()) Unlock(); // out of sight it holds its fire, and must walk on
    // Counted from the start of the attack, not from the end of its animation.
    CallLater(&Z_Shielder::NextShoot, kAfterShot);
}

void Z_Shielder::OnAttackFinish() {
    if (IsDead()) return;
    Z_Gunner::OnAttackFinish();
    Unlock();
}

void Z_Shielder::Unlock() {
    IS_LOCK_AIM = false;
    DoStartAim();
    // An attack can end after closing has begun. The state is then no longer Open, so the line
    // stays hidden and DoStartAim does nothing either.
    if (IsOpen()) UpdateAimLine(/*readyShoot*/ false);
}

void Z_Shielder::DoClose() {
    DoEndAim();
    Show(m_AimingLine, false);
    MoveShield("close");
    // Counted from the start of closing, so the "close" animation takes its share of the five
    // seconds.
    CallLater(&Z_Shielder::DoOpen, kOpensAgain);
}

void Z_Shielder::OnCloseFinish() {
    m_ShielderState = ShielderState::Close;
    Z_Gunner::OnAttackFinish();
    m_AnimShield->ClearTracks();
    m_AnimShield->PlayOnce("shield_on");
    m_AnimShield->AddAnimation(0, "idle", true);
}

void Z_Shielder::MoveShield(const Text& animation) {
    m_ShielderState = ShielderState::None;
    m_CurrentState = ZombieState::None;
    // From here on UpdateMove is refused, so whatever speed it still has must be taken away now.
    Halt();
    PlayAlone(animation, /*isLoop*/ false);
}

void Z_Shielder::OnAnimComplete(const TrackEntry& entry) {
    if (entry.animation == "open")
        OnOpenFinish();
    else if (entry.animation == "close")
        OnCloseFinish();
    else
        Z_Gunner::OnAnimComplete(entry);
}

// ---- walking: the cycle waits for the ends of "open" and "close", so nothing may replace them

void Z_Shielder::UpdateMove(MoveDirect direction) {
    if (m_ShielderState != ShielderState::None) Z_Gunner::UpdateMove(direction);
}

void Z_Shielder::DoIdle(bool) {
    // The force flag has no effect here: even a forced idle would cut off "open" or "close", and
    // with it the call that ends the movement.
    if (!IS_ALIVE || m_CurrentState == ZombieState::Idle || m_ShielderState == ShielderState::None) return;
    m_CurrentState = ZombieState::Idle;
    Halt();
    Play(0, IsOpen() ? "idle_open" : "idle_close", /*isLoop*/ true);
}

void Z_Shielder::Halt() {
    IS_MOVING = false;
    m_RigidBody->SetVelocityX(0);
}

// ---- aiming

void Z_Shielder::OnFixedUpdate() {
    // Skipping the whole step also leaves both ends of the line where the last unlocked step put
    // them.
    if (IsDead() || IS_LOCK_AIM) return;
    Z_Gunner::OnFixedUpdate();
    if (!IsOpen()) return;
    m_AimingLine->m_PointStart->SetPosition(m_SkeletonAnim->BonePosition(Gunnery::kMuzzleBone));
    m_AimingLine->m_PointEnd->SetPosition(m_SkeletonAnim->BonePosition(Gunnery::kBarrelBone));
}

void Z_Shielder::UpdateAiming() {
    if (IsOpen() && !IS_LOCK_AIM) Z_Gunner::UpdateAiming();
}
void Z_Shielder::DoStartAim() {
    if (IsOpen() && !IsDead()) Z_Gunner::DoStartAim();
}

// The shot keeps to its line, also when the hero has jumped over the shielder.
void Z_Shielder::SetDirectToward(MoveDirect direction, bool force) {
    if (!IS_LOCK_AIM) Z_Gunner::SetDirectToward(direction, force);
}

void Z_Shielder::UpdateAimLine(bool readyShoot) {
    Show(m_AimingLine, IsOnScreen());
    LineRenderer* line = m_AimingLine->m_Line.Get();
    // A fade of the previous phase would otherwise go on changing the transparency set below.
    Tween::KillOn(line->GetObject());
    line->m_Width = readyShoot ? kLockedWidth : kAimingWidth;
    line->m_Color.a = readyShoot ? 0.8f : 0.1f;
    if (readyShoot)
        Tween::On(line).Fade(1, kHalfBlink).Fade(0.8f, kHalfBlink).Loops(kBlinks);
    else
        Tween::On(line).Fade(0.5f, kLineFadesIn);
}

// ---- hits

bool Z_Shielder::DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) {
    if (IsDead()) return false;
    // Only Close blocks damage, so it can already be hurt while it opens and still while it
    // closes. A blocked hit shows the shield and returns true.
    if (m_ShielderState != ShielderState::Close) return Z_Gunner::DoHitted(dam, collidePoint, isCorrected);
    Show(m_AnimShield, true);
    m_AnimShield->SetAnimation(1, "hitted", false);
    return true;
}

void Z_Shielder::DoDie(float dam, DamType damType, bool animDie) {
    Show(m_AimingLine, false);
    Show(m_AnimShield, false);
    Z_Gunner::DoDie(dam, damType, animDie);
}
