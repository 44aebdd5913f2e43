#pragma once
#include "engine/core/Object.h"

class ColliderDetector;
class GunDamEffect;
class GunImpactEffect;
class HeroController;
class PetController;
class Skeleton;
class Target;

// A pet's shot: straight on over the pet's range, until its first hit.
class PetBulletController : public Component {
    COMPONENT(PetBulletController)
public:
    Ref<HeroController> m_Hero;
    Ref<PetController> m_Pet;
    float m_Dmg = 0;
    std::function<void(Vec2)> m_OnBulletEndMove; // with where it ended, for whatever reason; told once

    void LoadPrefabs() const;
    void StartMove(Vec2 target);
    void ForceDestroy() { EndMove(); }

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void EnableCollider();
    void DoCollideWith(const Target& target);
    void CheckCollideWithGround(const Collider& other);
    void DoBoom();
    void EndMove();

    float m_CritChance = 0;
    float m_CritValue = 0; // above 1 a critical hit hurts more
    bool IS_KILLBOSS_BULLET = false;
    bool IS_ACTIVE = false;
    int m_DamInstanceID = 0;
    Vec2 m_MoveDirect;
    Ref<Skeleton> m_SkeletonAnim;
    Ref<Collider> m_Collider;
    Ref<ColliderDetector> m_CollideGroundDetect; // feels the ground instead of m_Collider
    Ref<GunImpactEffect> m_ImpactPrefab;
    Ref<GunDamEffect> m_DamPrefab;
};
