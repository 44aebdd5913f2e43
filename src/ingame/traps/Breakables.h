#pragma once
#include "weapons/damage/ShootableObjectController.h"

class Body;
class Particles;
class Skeleton;
class TrapController;

// What stands in the way or beside it until somebody shoots it. Each has a TrapController beside it, which brings its
// one setting.
class WallBreakable : public ShootableObjectController {
    COMPONENT(WallBreakable)
public:
    float m_Height = 2; // of its foot

    bool DoHitted(float damage) override;
    void DoBreak() override;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnApplyData(const Text& data);
    void UpdateHeight();

    Ref<Skeleton> m_SkeletonAnim;
    Ref<Collider> m_WallCollider;
    Ref<Object> m_SkeletonHolder;
    Ref<TrapController> m_TrapController;
};

class BreakableBox : public ShootableObjectController {
    COMPONENT(BreakableBox)
public:
    Ref<Collider> m_Collider; // on an object of its own
    bool IS_STATIC = true;    // else it falls

    bool DoHitted(float damage) override;
    void DoBreak() override;
    void SetIsStatic(bool on);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnApplyData(const Text& data);

    Ref<Skeleton> m_Anim;
    Ref<Object> m_Renderer;
    Ref<Body> m_RigidBody;
    Ref<TrapController> m_TrapController;
    Ref<Particles> m_ParticleBoomFX;
};
