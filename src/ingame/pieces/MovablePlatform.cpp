/*
 * Reads two ends from the trap's data and carries the platform back and forth between them at a
 * constant speed. ApplyData has to come before StartMove, which puts the platform at the first end
 * and lets OnFixedUpdate step it, unless both ends are the same place. At an end the target is
 * swapped without a pause.
 */
#include "ingame/pieces/MovablePlatform.h"

#include "engine/draw/Renderers.h"
#include "engine/json/Json.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/PieceSound.h"

REFLECT_COMPONENT(MovablePlatform, TrapController, FIELDS(m_Speed, m_Arrow), METHODS())

void MovablePlatform::ApplyData() {
    TrapController::ApplyData();
    try {
        const json::Node entry = json::Node::Parse(m_TrapData->m_Data);
        startPos = {entry["x1"].AsFloat(), entry["y1"].AsFloat()};
        endPos = {entry["x2"].AsFloat(), entry["y2"].AsFloat()};
        UpdatePath();
    } catch (const JsonError&) { // it has no route
    }
}

// The rail shows where it will go before the hero has to jump.
void MovablePlatform::UpdatePath() {
    constexpr Vec2 kToAxle{0, -0.45f};
    const Vec2 way = endPos - startPos;
    GetObject()->SetName(std::abs(way.x) > std::abs(way.y) ? "H_Movable_Platform" : "V_Movable_Platform");
    if (m_Arrow) m_Arrow->SetRotation(way.Angle());
    for (LineRenderer* rail : GetObject()->GetComponentsInChildren<LineRenderer>()) {
        rail->m_From = startPos + kToAxle;
        rail->m_To = endPos + kToAxle;
    }
}

void MovablePlatform::StartMove() {
    SetPosition(startPos);
    m_IsMoving = startPos != endPos;
    // NextPos picks the other end than the current target, so naming the start here makes it head
    // for endPos.
    targetMove = startPos;
    NextPos();
}

void MovablePlatform::NextPos() {
    targetMove = targetMove == endPos ? startPos : endPos;
    if (m_Arrow) m_Arrow->SetRotation((targetMove - Position()).Angle());
}

// In step with the bodies: moved by frames, it would shake off whoever rides it.
void MovablePlatform::OnFixedUpdate() {
    if (!m_IsMoving || InGameManager::IS_PAUSE) return;
    const Vec2 way = targetMove - Position();
    const float step = m_Speed * static_cast<float>(Time::kFixedDelta);
    // At speed 1 and 0.02 seconds a tick, a step is 0.02. When no more than that is left, it is
    // put exactly on the end instead of overshooting, and the rest of the step is dropped.
    if (way.Length() > step) return SetPosition(Position() + way.Normalized() * step);
    SetPosition(targetMove);
    PlayPieceSound(*this, "platform_turns");
    NextPos();
}
