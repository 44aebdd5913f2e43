#pragma once
#include "engine/core/Object.h"

// A shadow on the ground, at height 0, below something that may jump.
class FollowedShadow : public Component {
    COMPONENT(FollowedShadow)
public:
    Ref<Object> m_Target;

protected:
    void OnUpdate() override;

private:
    bool m_ScaleWhenJump = true; // it shrinks with the height, else it goes
};
