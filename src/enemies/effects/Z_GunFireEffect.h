/*
 * A pooled flash whose StartEffect can be called again to restart it, and whose ForceDestroy
 * serves both the timed end and an early one.
 */
#pragma once
#include "engine/core/Object.h"

class Skeleton;

// The flash at an enemy's muzzle.
class Z_GunFireEffect : public Component {
    COMPONENT(Z_GunFireEffect)
public:
    virtual void StartEffect(Vec2 direct, bool isLoop);
    virtual void UpdateRenderOrder();
    void ForceDestroy();

protected:
    void OnCreate() override { UpdateRenderOrder(); }

private:
    Ref<Skeleton> m_SkeletonAnim;
};
