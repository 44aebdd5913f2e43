#pragma once
#include "engine/core/Object.h"

// Something in the level that breaks.
class ShootableObjectController : public Component {
    COMPONENT(ShootableObjectController)
public:
    float m_HP = 300;
    bool DoHitted(float damage);
};
