#pragma once
#include "engine/core/Object.h"

class Skeleton;

// The marker on whatever the hero aims at. Where it is, is where bullets go.
class AimTargetController : public Component {
    COMPONENT(AimTargetController)
public:
    Ref<Object> m_Target;
    Ref<Skeleton> m_Anim;

    void SetTarget(Object* target); // none hides it
    void Show();
    void Hide(); // until the next frame when it has a target
    void DoShoot();

protected:
    void OnUpdate() override;
};
