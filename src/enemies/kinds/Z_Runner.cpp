/*
 * Keeps an enemy running over uneven ground: it stops at the edge of a chasm, hops up low steps
 * and wins back lost speed. UpdateMove checks for an edge before it hands over to the inherited
 * move. UpdateKeepMoving looks for steps on each call, but for edges and lost speed only every
 * 0.05 seconds.
 */
#include "enemies/kinds/Z_Runner.h"

#include "engine/core/Time.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(Z_Runner, ZombieController, FIELDS(), METHODS())

namespace {
constexpr float kCorrectsEvery = 0.05f; // seconds
constexpr float kLooksAhead = 0.5f, kLooksFrom = 0.5f, kDeepest = 8;
constexpr float kHighestStep = 1.4f, kSeesStep = 0.7f, kKnee = 0.2f, kClearsStepBy = 0.35f;
}

void Z_Runner::OnCreate() {
    ZombieController::OnCreate();
    m_LayerGround = OnPlatformDetect::GroundLayers();
}

bool Z_Runner::CheckMoveToChasm(float range) {
    const Vec2 ahead{range * static_cast<float>(m_TowardDirect), kLooksFrom};
    // The ray starts 0.5 above its position and reaches 8 down, so ground up to 7.5 below still
    // counts as floor. In the air the answer is false.
    IS_TOWARD_TO_CHASM = IsOnGround() && !Physics::RayCast(Position() + ahead, {0, -1}, kDeepest, m_LayerGround);
    return IS_TOWARD_TO_CHASM;
}

bool Z_Runner::StopsAtChasm() {
    if (!InGameManager::HAS_CHASM || !IsOnGround() || !CheckMoveToChasm(kLooksAhead)) return false;
    DoIdle();
    return true;
}

void Z_Runner::UpdateMove(MoveDirect direction) {
    // Turns first, because the look for a chasm goes along m_TowardDirect.
    SetDirectToward(direction, /*force*/ false);
    if (!StopsAtChasm()) ZombieController::UpdateMove(direction);
}

// Slopes and bumps take speed away; between two looks at the hero it may also come to an edge.
void Z_Runner::UpdateKeepMoving() {
    ClimbSteps();
    timeUpdateMoving += Time::Delta();
    if (timeUpdateMoving < kCorrectsEvery) return;
    timeUpdateMoving = 0;
    if (m_CurrentState == ZombieState::Run && IsOnGround() && !StopsAtChasm()) RegainSpeed();
}

float Z_Runner::HighestStep() const { return kHighestStep; }

// Bosses stay on the floor of their arena.
void Z_Runner::ClimbSteps() {
    const bool isRunning = m_CurrentState == ZombieState::Run && CAN_MOVE && !IsBoss();
    const float facing = static_cast<float>(m_TowardDirect), ahead = m_ZombieData->m_RunSpeed * facing;
    // A climb ends once it is on the ground and no longer rising. The test of the velocity keeps
    // it going while the ground still counts as touched just after the hop.
    m_IsClimbing &= isRunning && (!IsOnGround() || m_RigidBody->Velocity().y > 0);
    if (m_IsClimbing) return m_RigidBody->SetVelocityX(ahead); // the wall takes its speed until it is above it
    if (!isRunning || !IsOnGround()) return;

    const std::uint32_t ground = Layers::Mask({GameTag::GROUND});
    const PhysicsHit wall = Physics::RayCast(Position() + Vec2{0, kKnee}, {facing, 0}, kSeesStep, ground);
    if (!wall) return;
    const float height = wall.collider->Bounds().Top() - Position().y;
    if (height > HighestStep()) return;
    const float gravity = m_RigidBody->m_GravityScale * Physics::Gravity().Length();
    // Rising to a height h takes a speed of sqrt(2 * gravity * h). For a step of 1 and a gravity
    // of 10, h is 1.35 and the speed sqrt(27), about 5.2.
    m_RigidBody->SetVelocity({ahead, std::sqrt(2 * gravity * (height + kClearsStepBy))});
    m_IsClimbing = true;
}

void Z_Runner::RegainSpeed() {
    Vec2 velocity = m_RigidBody->Velocity();
    const float speed = velocity.Length(), facing = static_cast<float>(m_TowardDirect);
    if (speed <= 0 || speed >= m_ZombieData->m_RunSpeed) return;
    // Scaling both parts keeps the slope: (1.5, 2) has a speed of 2.5, so with a run speed of 5 it
    // becomes (3, 4).
    velocity = velocity * (m_ZombieData->m_RunSpeed / speed);
    if (velocity.x * facing < 0) velocity.x = -velocity.x;
    m_RigidBody->SetVelocity(velocity);
}

void Z_Runner::OnFall() {
    // A repeated call while it falls would start the loop over again.
    if (IsDead() || m_CurrentState == ZombieState::Fall) return;
    m_CurrentState = ZombieState::Fall;
    m_SkeletonAnim->SetAnimation(0, GetAnimFall(), true);
}
