#pragma once
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/ui/UI.h"

// What stands and lies about in the test range.

// Something that bullets hit.
class RangeTarget : public Component {
    COMPONENT(RangeTarget)
public:
    virtual void TakeHit(Vec2 /*at*/, Vec2 /*direction*/) {}
};

// A walker that strolls up and down, falls after some hits and climbs out of the ground again.
class RangeWalker : public RangeTarget {
    COMPONENT(RangeWalker)
public:
    Ref<Skeleton> m_Figure;
    Ref<Body> m_Body;
    Ref<Object> m_Health;
    Ref<Image> m_ImgHealth;

    void TakeHit(Vec2 at, Vec2 direction) override;
    void Die();
    bool IsAlive() const { return m_HitPoints > 0; }

protected:
    void OnStart() override { Appear(); }
    void OnFixedUpdate() override;

private:
    void Appear();
    void StartWalking();
    void ShowHealth();

    float m_Home = 0, m_Direction = -1;
    int m_HitPoints = 0;
    bool m_IsWalking = false;
};

// Explodes after some hits, and comes back.
class RangeBarrel : public RangeTarget {
    COMPONENT(RangeBarrel)
public:
    void TakeHit(Vec2 at, Vec2 direction) override;

private:
    void Explode();
    void ComeBack();
    int m_HitPoints = 3;
};

class RangeCoin : public Component {
    COMPONENT(RangeCoin)
protected:
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void ComeBack();
};

class RangeBullet : public Component {
    COMPONENT(RangeBullet)
public:
    static void Fire(Vec2 from, float degrees);

protected:
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Vec2 m_Velocity;
};
