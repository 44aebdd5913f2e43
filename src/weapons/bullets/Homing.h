#pragma once
#include <optional>

#include "engine/values/Vec2.h"

// The way to a goal that moves: straight on, with a new look at the goal now and then.
class Homing {
public:
    Homing(float looksEvery, float reach) : timeStep(looksEvery), m_Reach(reach) {}

    void AimAt(Vec2 toGoal);
    Vec2 Direction() const { return m_Direction; }
    // How far to move in this fixed step; nothing when it has arrived. It never flies past the goal.
    std::optional<Vec2> Step(Vec2 toGoal, float speed);

private:
    float timeStep, timeCount = 0; // seconds
    float m_Reach;
    Vec2 m_Direction;
};
