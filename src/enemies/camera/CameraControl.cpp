/*
 * Moves a rig towards a destination and jitters its child around a rest position. Shake and Move
 * only store where to go and how fast; OnUpdate then takes one step a frame until the shakes have
 * run out or the destination is near.
 */
#include "enemies/camera/CameraControl.h"

REFLECT_COMPONENT(CameraControl, Component, FIELDS(MoveSpeed, SnapDistance, MainAxis, ShakeAxis), METHODS())

static Vec2 Towards(Vec2 from, Vec2 to, float step) {
    // A step longer than the way ends on the goal itself, so a way of zero is never normalized.
    const Vec2 way = to - from;
    return way.Length() <= step ? to : from + way.Normalized() * step;
}

void CameraControl::OnStart() {
    if (!isShaking()) m_Rest = ShakeAxis->LocalPosition();
}

void CameraControl::Shake(float intensity, int shakes, float speed) {
    // In the middle of a shake the axis is displaced, so the earlier rest has to stay.
    if (!isShaking()) m_Rest = ShakeAxis->LocalPosition();
    m_Intensity = intensity;
    m_ShakesLeft = shakes;
    m_ShakeSpeed = speed;
    m_NextShake = {Random::Range(-intensity, intensity), Random::Range(-intensity, intensity)};
}

void CameraControl::Move(float dx, float dy, float speed) {
    m_CurrentMoveSpeed = speed > 0 ? speed : MoveSpeed;
    m_Destination = Position() + Vec2{dx, dy};
    IsMoving = true;
}
void CameraControl::SetPosition(float x, float y) { MainAxis->SetPosition({x, y}); }

void CameraControl::OnUpdate() {
    if (isShaking()) UpdateShake();
    if (IsMoving) UpdateMove();
}

void CameraControl::UpdateShake() {
    ShakeAxis->SetLocalPosition(Towards(ShakeAxis->LocalPosition(), m_NextShake, m_ShakeSpeed * Time::Delta()));
    if (Vec2::Distance(ShakeAxis->LocalPosition(), m_NextShake) >= m_Intensity / 5) return;
    m_ShakesLeft--;
    // Three shakes give two random points and then the rest; a single one gives a random point and
    // a jump back.
    if (m_ShakesLeft <= 0)
        ShakeAxis->SetLocalPosition(m_Rest);
    else if (m_ShakesLeft == 1)
        m_NextShake = m_Rest;
    else
        m_NextShake = {Random::Range(-m_Intensity, m_Intensity), Random::Range(-m_Intensity, m_Intensity)};
}

void CameraControl::UpdateMove() {
    MainAxis->SetPosition(Towards(MainAxis->Position(), m_Destination, m_CurrentMoveSpeed * Time::Delta()));
    if (Vec2::Distance(MainAxis->Position(), m_Destination) > SnapDistance) return;
    MainAxis->SetPosition(m_Destination);
    IsMoving = false;
}
