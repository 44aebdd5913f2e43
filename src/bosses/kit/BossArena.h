#pragma once
#include "enemies/body/ZombieController.h"

struct BossDash {
    MoveDirect m_Direct = MoveDirect::None;
    Vec2 m_StartPos, m_EndPos;

    MoveDirect Back() const { return m_Direct == MoveDirect::Left ? MoveDirect::Right : MoveDirect::Left; }
};

// Where a boss fights: the width of the view when it appeared.
struct BossArena {
    Vec2 m_LeftPos, m_RightPos, m_FirstPos;
    bool m_IsLockCam = false; // the camera is on the arena, rather than on the hero

    static bool IsCameraLocked();
    void FindEdges(const ZombieController& boss, float margin);
    // Towards the target, else the other way than the last time; to the edge, or past the target where the camera goes
    // along.
    BossDash ChooseDash(const ZombieController& boss, MoveDirect last) const;
    void KeepInside(const ZombieController& boss) const; // stops it at the edge while the camera is locked
};
