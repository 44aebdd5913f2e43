#pragma once
#include "engine/core/Object.h"

struct PointerEvent {
    int finger = 0;
    Vec2 position; // canvas units, origin at the lower left
    Vec2 moved;
    Vec2 pressedAt;
    Ref<Object> pressed, over;
};
