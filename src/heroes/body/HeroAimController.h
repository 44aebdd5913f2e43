#pragma once
#include "engine/core/Object.h"

class Skeleton;

// Keeps the hero's weapon, arms and head pointed at something that may move.
class HeroAimController : public Component {
    COMPONENT(HeroAimController)
public:
    Ref<Object> m_Target;
    bool m_IsAiming = false;

    bool SetTargetAim(Object* target); // none: the body moves as animated; whether it aims now
    void UpdateAimPos();

protected:
    void OnStart() override;
    void OnUpdate() override { UpdateAimPos(); }

private:
    Ref<Skeleton> skeletonAnimation;
};
