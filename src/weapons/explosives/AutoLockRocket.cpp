/*
 * Steers a rocket after a target and explodes it once an aim has found the target within one unit,
 * or when its time is up. StartLockTarget resets the rocket and stores the target; the fixed
 * update then moves it along its root's rotation and corrects that rotation at intervals.
 */
#include "weapons/explosives/AutoLockRocket.h"

REFLECT_COMPONENT(AutoLockRocket, RocketLauncherController, FIELDS(), METHODS(DoBoom))
REFLECT_COMPONENT(PenguinRocket, AutoLockRocket, FIELDS(), METHODS())

namespace {
constexpr float kLongest = 3;          // seconds
constexpr float kAimEvery = 0.05f;     // seconds
constexpr float kMostTurn = 20;        // degrees each time
constexpr float kTiltTowardsLeft = 10; // degrees, at the start
constexpr Vec2 kStraightOn{20, 0};
}

void AutoLockRocket::StartLockTarget(Object* target) {
    DoStartMove();
    m_MoveDirect = target ? target->Position() - Position() : Vec2{10, 0};
    m_Root->SetRotation(m_MoveDirect.x < 0 ? kTiltTowardsLeft : 0);
    ResetData();
    DoIdle();
    UpdateRenderOrder();
    m_LockedTarget = target;
    m_Victim.reset();
    if (const Target victim = Target::Of(target)) m_Victim = victim;
    // This is booked after ResetData, which cancels pending calls.
    CallLater(&AutoLockRocket::DoBoom, kLongest);
}

void AutoLockRocket::ResetData() {
    RocketLauncherController::ResetData();
    // This is longer than one unit, so UpdateFollow doesn't take the rocket for arrived before its
    // first aim.
    m_CurDirect = kStraightOn;
    m_SinceAim = 0;
}

void AutoLockRocket::OnFixedUpdate() {
    RocketController::OnFixedUpdate();
    if (IS_ALIVE) UpdateFollow();
}

void AutoLockRocket::UpdateFollow() {
    if (m_CurDirect.LengthSquared() <= 1) return DoBoom();
    m_SinceAim += Time::Delta();
    if (m_SinceAim >= kAimEvery) {
        m_SinceAim = 0;
        // When the victim is no longer valid the pursuit ends, and the rocket flies on along its
        // last rotation.
        if (m_Victim && !*m_Victim) m_LockedTarget = nullptr;
        if (m_LockedTarget) TurnToTarget();
    }
    SetPosition(Position() + Vec2::FromAngle(m_Root->Rotation()) * (m_WeaponData->m_BulletSpeed * Time::Delta()));
}

void AutoLockRocket::TurnToTarget() {
    m_CurDirect = m_LockedTarget->Position() - Position();
    const float turn = DeltaAngle(m_Root->Rotation(), m_CurDirect.Angle());
    // If the target lies 50 degrees off and stays there, three aims turn the rocket by 20, 20 and
    // 10.
    m_Root->SetRotation(m_Root->Rotation() + std::clamp(turn, -kMostTurn, kMostTurn));
}
