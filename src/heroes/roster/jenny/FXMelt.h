#pragma once
#include "engine/core/Object.h"

class Skeleton;
class ZombieTargetAttack;

// The clone that stands where Jenny melted. Enemies go for it as long as it is there.
class FXMelt : public Component {
    COMPONENT(FXMelt)
public:
    Ref<ZombieTargetAttack> m_ZombieTargetAttack;

    void StartFX(Vec2 position, int facing);
    void EndEffect();

protected:
    void OnCreate() override;

private:
    void Play(const Text& animation, bool isLoop);

    Ref<Skeleton> m_SkeletonAnim;
};
