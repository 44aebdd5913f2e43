#pragma once
#include "weapons/damage/Target.h"

class Skeleton;

// A cloud and its bolt, which stay with their target for as long as that lives.
class LightningRodFX : public Component {
    COMPONENT(LightningRodFX)
public:
    Target m_Target;

    void StartFX();

protected:
    void OnFixedUpdate() override;

private:
    float m_LifeTime = 3; // seconds
    Ref<Skeleton> m_SkeletonAnim;
};
