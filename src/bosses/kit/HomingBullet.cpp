/*
 * Flies a shot in fixed steps, each of which raises the speed and moves it along m_Root's heading.
 * The heading itself changes only every timeStep seconds, and without a target it stays as it is.
 * StartMove takes the first step at once and sets the call that ends the shot.
 */
#include "bosses/kit/HomingBullet.h"

#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(HomingBullet, ZombieBulletController, FIELDS(m_Root, timeStep, m_SpeedStart, m_SpeedMax, a),
                  METHODS())
REFLECT_COMPONENT(GremlinBullet, HomingBullet, FIELDS(m_Trail), METHODS())
REFLECT_COMPONENT(YmirBullet, HomingBullet, FIELDS(), METHODS())

namespace {
constexpr float kLives = 8;         // seconds
constexpr float kSharpestTurn = 30; // degrees
}

void HomingBullet::StartMove(Object* target) {
    ResetData();
    CancelCalls();
    m_TargetMove = target;
    DoIdle();
    Follow();
    CallLater(&ZombieBulletController::ForceDestroy, kLives);
}

void HomingBullet::CalcSpeed(float flown) {
    // With the default values the top speed is reached after (7 - 4.5) / 0.8 = 3.125 seconds.
    m_BulletData->m_BulletSpeed = std::min(m_SpeedStart + a * flown, m_SpeedMax);
}

void HomingBullet::OnFixedUpdate() {
    if (IS_ALIVE) Follow();
}

void HomingBullet::Follow() {
    const auto step = static_cast<float>(Time::kFixedDelta);
    timeCount += step;
    CalcSpeed(t += step);
    if (timeCount >= timeStep) {
        timeCount = 0;
        if (m_TargetMove) {
            m_CurDirect = m_TargetMove->Position() - Position();
            const float heading = m_Root->Rotation(), turn = DeltaAngle(heading, m_CurDirect.Angle());
            // A target 100 degrees aside takes four turns: 30, 30, 30 and 10.
            m_Root->SetRotation(heading + std::clamp(turn, -kSharpestTurn, kSharpestTurn));
        }
    }
    SetPosition(Position() + Vec2::FromAngle(m_Root->Rotation()) * (m_BulletData->m_BulletSpeed * step));
}

void GremlinBullet::StartMove(Object* target) {
    // Otherwise the trail would stretch from where the last flight ended.
    m_Trail->Clear();
    HomingBullet::StartMove(target);
}

void GremlinBullet::DoBoomWithGround() {
    HomingBullet::DoBoomWithGround();
    m_Trail->Clear();
}

bool GremlinBullet::DoBoomWithHero(Collider& touched) {
    if (!HomingBullet::DoBoomWithHero(touched)) return false;
    m_Trail->Clear();
    return true;
}
