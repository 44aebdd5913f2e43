#pragma once
#include "engine/core/Random.h"
#include "engine/values/Vec2.h"

// A point within a ball of radius 1, seen from the side: those near the middle are more likely.
inline Vec2 RandomInBall() {
    for (;;) {
        const Vec2 p{Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f)};
        const float z = Random::Range(-1.0f, 1.0f);
        if (p.LengthSquared() + z * z <= 1) return p;
    }
}
