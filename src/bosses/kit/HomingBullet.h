#pragma once
#include "enemies/shots/ZombieBulletController.h"

class TrailRenderer;

// Steers towards its target in small turns, and gets faster. One from the pool keeps its speed and its heading.
class HomingBullet : public ZombieBulletController {
    COMPONENT(HomingBullet)
public:
    Ref<Object> m_Root; // it flies along this one's x axis

    void StartMove(Object* target) override;
    void CalcSpeed(float flown);
    Text GetAnimDam() const override { return "chasing_bullet_hit"; }
    Text GetAnimImpact() const override { return "chasing_bullet_end"; }
    Text GetAnimIdle() const override { return "chasing_bullet_idle"; }

protected:
    void OnFixedUpdate() override;
    void OnDisable() override { CancelCalls(); }

    float timeStep = 0.3f; // seconds between two turns
    float m_SpeedStart = 4.5f, m_SpeedMax = 7;
    float a = 0.8f; // its acceleration

private:
    void Follow();

    Vec2 m_CurDirect{20, 0};    // to the target, at the last turn
    float timeCount = 0, t = 0; // seconds: since that turn, of all its flights
};

class GremlinBullet : public HomingBullet {
    COMPONENT(GremlinBullet)
public:
    void StartMove(Object* target) override;
    void DoBoomWithGround() override;
    bool DoBoomWithHero(Collider& touched) override;

private:
    Ref<TrailRenderer> m_Trail;
};

// Nothing uses it yet.
class YmirBullet : public HomingBullet {
    COMPONENT(YmirBullet)
};
