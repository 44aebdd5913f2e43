#pragma once
#include "weapons/damage/Target.h"

// The arrow that forms above Snowy's target and falls on it. It follows the target for as long as that lives.
class IceArrowFx : public Component {
    COMPONENT(IceArrowFx)
public:
    Target m_Target;

protected:
    void OnEnable() override;
    void OnFixedUpdate() override;

private:
    void Disapear();

    float m_LifeTime = 1.5f; // seconds
};
