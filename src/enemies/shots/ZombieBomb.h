#pragma once
#include "data/models/ZombieModel.h"
#include "engine/core/Object.h"

class Body;
class Collider;
class Particles;
class ShootableObjectController;
class Skeleton;

// Falls, burns down and blows up: on the ground, on the hero or when its fuse is over. It hurts every hero around.
class ZombieBomb : public Component {
    COMPONENT(ZombieBomb)
public:
    float m_DamRadius = 1.5f;
    float m_TimeLive = 3;             // its fuse, seconds
    Shared<ZombieModel> m_ZombieData; // whose damage it does
    Ref<Object> m_SkeletonHolder;
    Ref<Skeleton> m_SkeletonAnim;
    Ref<Body> m_RigidBody2D;
    Ref<Collider> m_Collider;
    int m_DamInstanceID = 0;
    bool IS_ALIVE = false;        // armed
    bool SHAKE_WHEN_BOOM = false; // when it touched something
    Vec2 m_TargetPos;             // where it was dropped

    void SetData(const ZombieModel& thrower) { m_ZombieData = thrower.Clone(); }
    void ForceDestroy();

    virtual void LoadConfig() {}
    virtual void ResetData();
    virtual void DoDrop(Vec2 position);
    virtual void EndMove();
    virtual void DoPrepareBoom() {} // a second before its fuse is over
    virtual bool DoBoom();          // whether it was armed

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

    virtual void Disarm();
    void LoadDamage(const char* row, float otherwise); // of the enemies' table, for this run
    static void Burst(const Ref<Particles>& particles);
    static void PlayOnce(const Ref<Skeleton>& figure); // its first animation

    Ref<Skeleton> m_AnimBoom;
    Ref<Particles> m_SmokeEffect;    // of the fuse
    Ref<Particles> m_ParticleBoomFX; // beside the explosion
    bool COLLIDE_GROUND = true;

private:
    void BurnDown();
    void CheckDam();
};

// A barrel that the hero can shoot apart: then it doesn't blow up.
class Keg : public ZombieBomb {
    COMPONENT(Keg)
public:
    Ref<ShootableObjectController> m_ShootableObj;
    Ref<Skeleton> m_AnimBreak;
    float m_HP = 500;

    void LoadConfig() override { LoadRow("Keg"); }
    void ResetData() override;
    void EndMove() override;
    void DoPrepareBoom() override;

protected:
    void OnCreate() override;
    void Disarm() override;
    void LoadRow(const char* row); // its health and damage, for this run

private:
    void OnHitted();
    void OnBreak();
};

// A shard that takes shape for a second before it falls.
class Z_IceBomb : public ZombieBomb {
    COMPONENT(Z_IceBomb)
public:
    void DoDrop(Vec2 position) override;

protected:
    Ref<Particles> m_ParticleStartFX;
    List<Ref<Object>> m_ListRender; // its looks; the last one only where it is alone

private:
    void DropIce();
};

class Z_MagmaStone : public Z_IceBomb {
    COMPONENT(Z_MagmaStone)
public:
    void LoadConfig() override;
};

class Z_SnowBomb : public ZombieBomb {
    COMPONENT(Z_SnowBomb)
public:
    void LoadConfig() override;
};
