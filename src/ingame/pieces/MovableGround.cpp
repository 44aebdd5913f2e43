/*
 * Moves a block of ground by tweens, either in an endless cycle of sinking and rising or once to a
 * given place. Both ways kill the tweens on the object before they start their own, so that two
 * never pull at it together. Callbacks in the tweens keep m_IsMoving up to date, and OnUpdate
 * shakes the camera only while it is set.
 */
#include "ingame/pieces/MovableGround.h"

#include "engine/draw/Renderers.h"
#include "engine/tween/Tween.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/PieceSound.h"

REFLECT_COMPONENT(MovableGround, Component, FIELDS(m_Smoke), METHODS())

namespace {
constexpr float kSinksBy = 10, kThere = 0.2f;
constexpr float kTravel = 10, kAgainAfter = 0.5f, kShakesFor = 3, kShakesEvery = 0.2f; // seconds
}

void MovableGround::OnCreate() {
    m_OriginPosY = Position().y;
    Arrive();
}

void MovableGround::StartMove(float timeStable, float timeHide, MoveType moveType) {
    m_TimeStable = timeStable;
    m_TimeHide = timeHide;
    m_MoveType = moveType;
    m_CanMove = true;
    if (moveType == MoveType::AutoMove) AutoMove();
}

void MovableGround::AutoMove() {
    if (!m_CanMove) return;
    const auto setOff = [this](float depth) {
        m_TargetMove = {Position().x, m_OriginPosY - depth};
        StartShake();
        SetOff();
    };
    m_IsMoving = false;
    Tween::KillOn(GetObject());
    // With 10 seconds stable and 5 hidden, one round takes 10 + 10 + 5 + 10 + 0.5 = 35.5 seconds.
    // The way down is relative, but the way up ends at m_OriginPosY, so no error adds up over the
    // rounds.
    Tween::On(this)
        .Wait(m_TimeStable)
        .Then([setOff] { setOff(kSinksBy); })
        .BlendMoveBy({0, -kSinksBy}, kTravel)
        .Then([this] { m_IsMoving = false; })
        .Wait(m_TimeHide)
        .Then([setOff] { setOff(0); })
        .MoveY(m_OriginPosY, kTravel)
        .Then([this] { Arrive(); })
        .Wait(kAgainAfter)
        .Then([this] { AutoMove(); });
}

void MovableGround::StartMove(float targetX, float targetY, float speed) {
    // Only the height is compared: a target 3 to the side but 0.1 higher is ignored, and whatever
    // tween is running goes on.
    if (std::abs(targetY - Position().y) <= kThere) return;
    m_TargetMove = {targetX, targetY};
    m_SpeedMove = speed;
    m_MoveType = MoveType::ManualMove;
    m_CanMove = true;
    SetOff();
    Tween::KillOn(GetObject());
    Tween::On(this).Move(m_TargetMove, Vec2::Distance(Position(), m_TargetMove) / speed).Then([this] { Arrive(); });
}

// The block stays where it is at that moment, even half sunk.
void MovableGround::StopMove() {
    m_CanMove = false;
    Arrive();
    Tween::KillOn(GetObject());
}

void MovableGround::SetOff() {
    m_IsMoving = true;
    if (m_Smoke) m_Smoke->Play();
    PlayPieceSound(*this, "rumble");
}
void MovableGround::Arrive() {
    m_IsMoving = false;
    if (m_Smoke) m_Smoke->Stop();
}

void MovableGround::StartShake() { m_TimeShakeCam = kShakesFor; }

void MovableGround::OnUpdate() {
    if (!m_IsMoving) return;
    m_CountTimeShakeCam -= Time::Delta();
    m_TimeShakeCam -= Time::Delta();
    // Shakes come every 0.2 seconds during the first 3 seconds of a move. Both counters stand
    // still while the block does.
    if (m_TimeShakeCam <= 0 || m_CountTimeShakeCam > 0) return;
    m_CountTimeShakeCam = kShakesEvery;
    InGameManager::ShakeCamBig();
}
