#pragma once
#include "data/models/ZombieModel.h"
#include "engine/core/Object.h"

class Body;
class Collider;
class Particles;
class Skeleton;

// A bomb that flies in an arc, blinks and blows up: on the hero, when its time is up, or where it lands if its model
// collides with the ground. Otherwise its template needs a solid collider to bounce on.
class Z_ThrowerBullet : public Component {
    COMPONENT(Z_ThrowerBullet)
public:
    float m_DamRadius = 1.5f;
    float m_MaxSpeed = 10, m_MinSpeed = 3; // times the length of the direction that it is thrown in
    bool m_ShakeWhenBoom = false;
    Shared<ZombieBulletModel> m_BulletData;
    Shared<ZombieModel> m_ZombieData; // whose damage it does
    Vec2 m_MoveDirect;
    Ref<Skeleton> m_AnimFly;
    Ref<Body> m_RigidBody2D;
    Ref<Collider> m_Collider; // its trigger
    Vec2 m_TargetPos;
    bool IS_ALIVE = false;

    void SetData(const ZombieModel& zombieData, const ZombieBulletModel& bulletData);
    void ResetData();
    void Drop();
    void ForceDestroy();

    virtual void UpdateRenderOrder();
    virtual void ThrowToPos(Vec2 pos, Vec2 moveDirect);
    virtual void EndMove();
    virtual void DoIdle();
    virtual void DoPrepareBoom();
    virtual void DoBoomWithHero(Collider& /*touched*/) { DoBoom(); }
    virtual void DoBoom();
    virtual void PlaySoundBoom();
    virtual void CheckDam();

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    float SpeedToReach(Vec2 way, Vec2 direction) const;
    void LightFuse();

    Ref<Object> m_SkeletonHolder;
    Ref<Skeleton> m_AnimBoom;
    Text m_AnimBoomName;
    Ref<Particles> m_SmokeEffect;
    int m_DamInstanceID = 0;
    float m_TimeLive = 5, m_TimeWarning = 2; // seconds; the warning is the end of its life
    Text animFlyName = "idle";
    bool AUTO_ROTATE = true;
};
