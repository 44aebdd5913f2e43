#pragma once
#include "engine/physics/Body.h"

class ColliderDetector;
class HeroController;
class Skeleton;

// A gold coin. It bursts out of something, comes to rest, and flies to the hero once he is near.
class CoinDrop : public Component {
    COMPONENT(CoinDrop)
public:
    static constexpr float kLeast = 2; // it is worth at least that

    bool IS_ACTIVE = false; // it can be collected
    Ref<Skeleton> m_Anim;
    Ref<HeroController> m_Hero;

    void DropCoin(Vec2 from, float value, float scaleSpeed);
    void DoCollected();

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override; // the ground

private:
    void Touch(Collider& other);
    void ActiveCoin() { IS_ACTIVE = true; }
    void SetIsDropped() { IS_DROP_TO_GROUND = true; }
    void DoIdle();
    void DoAnimDisappear();
    bool IsPulled() const;
    void Pull();
    void Leave(int track, const Text& animation);

    float m_CoinValue = kLeast;
    bool IS_DROP_TO_GROUND = false; // and pulled
    float moveSpeed = 8;
    float accelerate = 20;
    float m_TimeLive = 5; // seconds until it is gone, unless the hero pulls it
    Ref<Body> m_RigidBody;
    Ref<ColliderDetector> m_ColliderDetect;
    Ref<Object> m_Trail; // while it is pulled
};
