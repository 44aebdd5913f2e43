#pragma once
#include "engine/core/Component.h"

// Turns its object at a steady rate.
class AutoRotate : public Component {
    COMPONENT(AutoRotate)
public:
    float m_Rate = 30; // degrees a second, counter-clockwise

protected:
    void OnUpdate() override;
};
