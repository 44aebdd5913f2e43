#pragma once
#include "data/models/ZombieModel.h"
#include "weapons/explosives/RocketController.h"

class Body;
class Collider;
class Skeleton;

// A boss's rocket that comes down on a point in a high arc. It explodes on the ground or on the hero.
class EvilMechRocket : public RocketController {
    COMPONENT(EvilMechRocket)
public:
    Shared<ZombieBulletModel> m_BulletData; // whether the ground sets it off
    Shared<ZombieModel> m_ZombieData;       // its damage; each rocket has its own
    Ref<Body> m_RigidBody2D;
    Ref<Collider> m_Collider;
    Vec2 m_TargetPos;
    float m_DamRadius = 2;

    void SetData(const ZombieModel& shooter, const ZombieBulletModel& bullet);
    virtual void ThrowToPos(Vec2 target); // from where it stands
    void DoBoom() override;
    void ForceDestroy();

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

    void Launch(); // armed, lit and growing

private:
    void ResetData();
    void DoIdle();
    void UpdateRenderOrder();
    void CheckDam();
    void EndMove();

    Ref<Skeleton> m_AnimFly, m_AnimBoom;
    float m_TimeFly = 2;
    Ref<Object> m_Warning; // a marker that goes with the explosion
    Text m_AnimBoomName;
    int m_DamInstanceID = 0;
};
