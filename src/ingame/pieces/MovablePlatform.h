#pragma once
#include "ingame/traps/TrapController.h"

// Shuttles a platform between two places, from the moment its PlatformController feels the hero come.
class MovablePlatform : public TrapController {
    COMPONENT(MovablePlatform)
public:
    Vec2 startPos, endPos; // in the world
    Vec2 targetMove;       // the end that it heads for
    float m_Speed = 1;

    MovablePlatform() { m_TrapData->m_TrapType = TrapType::MovablePlatform; }
    void ApplyData() override;
    void StartMove();
    void EndMove() { m_IsMoving = false; }

protected:
    void OnCreate() override {}
    void OnStart() override {}
    void OnFixedUpdate() override;

private:
    void NextPos();
    void UpdatePath();

    Ref<Object> m_Arrow; // points where it goes
    bool m_IsMoving = false;
};
