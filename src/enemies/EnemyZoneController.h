#pragma once
#include "engine/core/Object.h"

// A stretch of the level with its enemies.
class EnemyZoneController : public Component {
    COMPONENT(EnemyZoneController)
};
