/*
 * Steps straight along a stored direction, which is renewed when the time is up or the goal would
 * be passed.
 */
#include "weapons/bullets/Homing.h"

#include "engine/core/Time.h"

void Homing::AimAt(Vec2 toGoal) {
    m_Direction = toGoal.Normalized();
    timeCount = 0;
}

std::optional<Vec2> Homing::Step(Vec2 toGoal, float speed) {
    const float step = speed * static_cast<float>(Time::kFixedDelta);
    if (toGoal.Length() <= std::max(m_Reach, step)) return std::nullopt;
    timeCount += static_cast<float>(Time::kFixedDelta);
    // A goal that has moved aside may have less than a step left along the old course; then it
    // aims anew early.
    const bool wouldPass = Vec2::Dot(toGoal, m_Direction) < step;
    if (timeCount >= timeStep || wouldPass) AimAt(toGoal);
    return m_Direction * step;
}
