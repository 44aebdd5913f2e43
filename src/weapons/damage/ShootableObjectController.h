#pragma once
#include "framework/objects/Event.h"

// Something in the level that heroes can shoot apart.
class ShootableObjectController : public Component {
    COMPONENT(ShootableObjectController)
public:
    float m_HP = 300;
    Event<float> OnHitted; // with the damage
    Event<> OnBreak;

    virtual bool DoHitted(float damage); // false: it is broken already
    virtual void DoBreak();
};
