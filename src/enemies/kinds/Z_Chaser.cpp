/*
 * Chases its target by choosing, at timed intervals, between jumping up, dropping through a
 * platform, attacking and running closer. Height is settled before an attack is tried, and an
 * obstacle ahead triggers a jump on the spot. At a chasm it looks for ground further on and leaps
 * if it finds some. All upward jumps share m_JumpSpeed, which has to be recalculated whenever the
 * jump height or gravity scale changes.
 */
#include "enemies/kinds/Z_Chaser.h"

#include "data/models/EnemyKinds.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Time.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/PlatformController.h"

REFLECT_COMPONENT(Z_Chaser, Z_Runner, FIELDS(m_JumpHeight, m_DistanceToJumpUp, m_DistanceToJumpDown),
                  METHODS(OnJumpDownFinish))
REFLECT_COMPONENT(Z_Chaser_B, Z_Chaser, FIELDS(), METHODS())

namespace {
constexpr float kSeesObstacle = 1.2f;
constexpr float kSteersInAir = 0.2f;  // times its speed
constexpr float kLandsBeyond = 1;     // of where the jump ends
constexpr float kSeesPlatform = 0.7f; // times the height of a jump
constexpr float kPlatformBelow = 10;  // at most
constexpr float kDropsFor = 0.5f, kDropSpeed = 3;
}

void Z_Chaser::OnCreate() {
    Z_Runner::OnCreate();
    CalcJumpSpeed();
    m_LayerPhysicsObj = Layers::Mask({GameTag::PHYSICS_OBJECT});
}

void Z_Chaser::CalcJumpSpeed() {
    // The take-off speed that just reaches m_JumpHeight, from v² = 2gh. With a scaled gravity of
    // 30 and a height of 3.75 it is the root of 225, so 15.
    m_JumpSpeed = std::sqrt(2 * m_JumpHeight * Physics::Gravity().Length() * m_GravityScale);
}
void Z_Chaser::LoadConfig() {
    Z_Runner::LoadConfig();
    CalcJumpSpeed();
}
void Z_Chaser_B::LoadConfig() {
    constexpr float kHeight = 5;
    // Must be set before Z_Chaser::LoadConfig, which ends by turning the height into a speed.
    m_JumpHeight = kHeight;
    // Cloned before the class is written, so that other holders of the same data keep theirs.
    m_ZombieData = m_ZombieData->Clone();
    m_ZombieData->m_Class = EnemyClass::ChaserB;
    Z_Chaser::LoadConfig();
}

// Its death may have cancelled the end of a drop.
void Z_Chaser::ResetData() {
    Z_Runner::ResetData();
    OnJumpDownFinish();
}

// ---- hunting

bool Z_Chaser::JumpsToHeightOf(Vec2 way) {
    // With the default limits, a target 2 above asks for a jump and one 2 below for a drop. The
    // result is true even if the jump or drop is then refused, for instance in mid-air, so the
    // caller neither attacks nor runs in that pass. On ground that can't be dropped through, a
    // lower target gives false and the chase goes on.
    if (way.y > m_DistanceToJumpUp)
        DoJumpUp();
    else if (way.y < m_DistanceToJumpDown && (!IsOnGround() || m_OnPlatformDetect->CanJumpDown()))
        DoJumpDown();
    else
        return false;
    return true;
}

void Z_Chaser::UpdateFindTargetAttack() {
    if (IsDead() || !CAN_MOVE || !IS_ALIVE) return;
    timeUpdateCount += Time::Delta();
    if (timeUpdateCount < m_ZombieData->m_TimeUpdate) return;
    timeUpdateCount = 0;

    DoFindTargetAttack();
    if (!m_TargetAttack || !m_TargetAttack->CAN_ATTACK) return DoIdle();
    const Vec2 way = m_TargetAttack->Position() - Position();
    const float range = m_ZombieDataCurrent->m_Range, distance = way.Length();
    const MoveDirect direction = DirectionOf(way);
    IS_DETECT_ENEMY = distance <= m_ZombieDataCurrent->m_RangeDetect;
    // Only the sideways distance counts here, so a target straight overhead gets a jump. The
    // attack needs the full distance: with a range of 1, a target at (0.8, 1.2) is about 1.44
    // away, too low for a jump and too far to hit, so it keeps moving.
    if (std::abs(way.x) <= range) {
        if (JumpsToHeightOf(way)) return;
        if (distance <= range && IsOnGround() && IsOnScreen()) return UpdateAttack();
        return UpdateMove(direction);
    }
    if (IsOnGround() && Physics::RayCast(Middle(), {way.x, 0}, kSeesObstacle, m_LayerPhysicsObj)) DoJumpUp();
    UpdateMove(direction);
}

void Z_Chaser::UpdateMove(MoveDirect direction) {
    if (IsDead()) return;
    SetDirectToward(direction, /*force*/ false);
    m_RigidBody->SetSimulated(true);
    if (!CAN_MOVE || StopsAtChasm() || IS_TOWARD_TO_CHASM || HasSpeedFor(direction)) return;
    const bool isOnGround = IsOnGround();
    if (isOnGround && m_CurrentState != ZombieState::Run) {
        m_CurrentState = ZombieState::Run;
        m_SkeletonAnim->SetAnimation(0, GetAnimMove(), true);
        IS_MOVING = true;
    }
    // Sets x alone, so a jump or fall keeps its vertical speed. In the air it steers at a fifth of
    // its running speed.
    m_RigidBody->SetVelocityX(m_ZombieData->m_RunSpeed * static_cast<float>(direction) *
                              (isOnGround ? 1 : kSteersInAir));
}

void Z_Chaser::UpdateAttack() {
    if (IsDead()) return;
    if (m_CurrentState != ZombieState::Idle) DoIdle();
    Z_Runner::UpdateAttack();
}

void Z_Chaser::OnAttackFinish() {
    if (IsDead()) return;
    DoIdle(/*isForce*/ true);
    Z_Runner::OnAttackFinish();
}

// ---- jumping

void Z_Chaser::Jump(float speedAhead) {
    // The state check stops a second push while the ground test may still report contact just
    // after take-off.
    if (IsDead() || !IsOnGround() || m_CurrentState == ZombieState::Jump) return;
    m_RigidBody->SetVelocity({speedAhead, m_JumpSpeed});
    m_CurrentState = ZombieState::Jump;
    m_SkeletonAnim->SetAnimation(0, GetAnimJumpUp(), false);
}

bool Z_Chaser::CheckMoveToChasm(float range) {
    if (!Z_Runner::CheckMoveToChasm(range)) return false;
    // Clears the flag that makes UpdateMove return early, so the chasm no longer holds it back.
    if (CheckPlatformToJump()) IS_TOWARD_TO_CHASM = false;
    return IS_TOWARD_TO_CHASM;
}

bool Z_Chaser::CheckPlatformToJump() {
    if (IsDead()) return false;
    const float facing = static_cast<float>(m_TowardDirect), speed = m_ZombieDataCurrent->m_RunSpeed;
    // Time to rise and come back to the same height: 15 up against a gravity of 30 gives 1 s.
    const float inAir = 2 * m_JumpSpeed / (m_GravityScale * Physics::Gravity().Length());
    // The ray starts over the expected landing spot, one unit beyond it. At a speed of 3, 1 s in
    // the air and a height of 3.75, that is 4 ahead and 2.625 up; ground must lie within 10 below
    // it.
    const Vec2 above = Position() + Vec2{(speed * inAir + kLandsBeyond) * facing, kSeesPlatform * m_JumpHeight};
    if (!Physics::RayCast(above, {0, -1}, kPlatformBelow, m_LayerGround)) return false;
    Jump(speed * facing);
    return true;
}

void Z_Chaser::DoJumpDown() {
    if (IsDead() || !m_OnPlatformDetect->CanJumpDown() || !m_PhysicsCollider->IsEnabled()) return;
    // Restores a platform still being ignored, since m_JumpDownCollider can remember just one.
    OnJumpDownFinish();
    m_JumpDownCollider = m_OnPlatformDetect->m_CurPlatform->m_Collider;
    // Ignores this one pair of colliders, so other ground can still catch it.
    if (m_JumpDownCollider) Collider::Ignore(*m_PhysicsCollider, *m_JumpDownCollider);
    // Collision comes back after half a second; the starting speed of 3 alone covers 1.5 units by
    // then.
    CallLater(&Z_Chaser::OnJumpDownFinish, kDropsFor);
    m_RigidBody->SetVelocity({0, -kDropSpeed});
    HideShadow();
    OnFall();
}

// Also called at the start of a drop and on reset, so it has to work when no drop is under way.
void Z_Chaser::OnJumpDownFinish() {
    CancelCalls(&Z_Chaser::OnJumpDownFinish);
    if (m_JumpDownCollider) Collider::Ignore(*m_PhysicsCollider, *m_JumpDownCollider, false);
    m_JumpDownCollider = nullptr;
}
