#pragma once
#include "enemies/kinds/Z_Runner.h"

// Runs up to the hero and blows itself up. Killed during the fuse, it doesn't.
class Z_Ticky : public Z_Runner {
    COMPONENT(Z_Ticky)
public:
    void ResetData() override;
    void DoAttack() override;
    void DoDie(float dam, DamType damType, bool animDie) override;

private:
    void DoBoom();
    void CheckDam();

    float m_DamRadius = 2.5f;
    Ref<Skeleton> m_AnimBoom;
};
