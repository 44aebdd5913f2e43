#pragma once
#include "data/models/WeaponModel.h"
#include "weapons/damage/Target.h"

class BulletController;
class ColliderDetector;
class GunDamEffect;
class GunImpactEffect;
class HeroController;
class Particles;
class Skeleton;
class SpriteRenderer;
class TrailRenderer;

// What a bullet tells about a direct hit.
struct BulletHit {
    Target enemy; // gone when the hit killed it
    Ref<BulletController> bullet;
    DamModel dam_model;
};

// What a hero's weapon fires. It flies straight over its weapon's range and hurts what it touches.
//
//     BulletController* bullet = BulletController::Spawn(*m_PrefabBullet, firePoint, this, m_CurrentWeapon.get());
//     bullet->m_Dmg = 50;
//     bullet->StartMove(target, 0, 2, true);
class BulletController : public Component {
    COMPONENT(BulletController)
public:
    // One from the pool, with nothing left of its last flight. Its settings are a copy of the weapon's; without a
    // weapon, of those that the template brings.
    static BulletController* Spawn(const BulletController& original, Vec2 position, HeroController* shooter,
                                   const WeaponModel* weapon = nullptr, Object* parent = nullptr);

    // Set by templates. Empty effects are looked up by the weapon.
    Ref<GunImpactEffect> m_ImpactPrefab;
    Ref<GunDamEffect> m_DamPrefab;
    Ref<BulletController> m_PrefabCritBullet; // what critical hits and splits make
    Shared<WeaponModel> m_WeaponData;         // its own copy
    Ref<Skeleton> m_SkeletonAnim;

    // Set by whoever fires it.
    Ref<HeroController> m_Hero;
    float m_Dmg = 0; // less after each hit and bounce
    float m_CritChance = 0;
    float m_CritValue = 0;           // above 1: critical hits hurt more
    bool IS_KILLBOSS_BULLET = false; // passes through all but bosses
    std::function<void(const BulletHit&)> m_OnBulletHitEnemy;

    // In flight.
    bool IS_ACTIVE = false;
    Vec2 m_MoveDirect; // where it was aimed: spread doesn't count
    int m_BulletIndex = 0;
    int m_DamInstanceID = 0;

    virtual void LoadSubPrefabs();
    virtual void UpdateRenderOrder();
    virtual void ResetData();
    virtual void StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale);
    void StartMove(MoveDirect direction);
    void StartMove(Object& target);
    virtual void DoCritEffect();
    virtual Routine IEndMove(); // the end of its life
    virtual void DoIdle();
    virtual void ForceDestroy();
    virtual void EndMove();
    virtual void DoBoomWithGround();
    virtual void SpawnImpactFX();
    virtual bool DoReflectWithGround();
    virtual Vec2 GetCollidePoint(const Target& /*foe*/) const { return Position(); }
    virtual bool DoCollideWithFoe(const Target& foe); // whether the hit counts
    virtual GunDamEffect* SpawnDamFX(Vec2 point, float scale);
    virtual void DoBoomWithEnemy();
    virtual void CheckCollideWithGround(Collider& collider);

    // Straight on over this way, then EndMove.
    void Fly(Vec2 way, float speed);
    void StopFlying() { m_IsFlying = false; }
    float GetSubDamRatio() const; // of whatever follows the first hit

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    void MoveByTransform(bool isScale);
    void ShowBody(bool on);
    void Grow();
    void DoDisappear(); // back to the pool at once

    float m_TimeLife = 2; // seconds
    Ref<TrailRenderer> m_Trail;
    Ref<Collider> m_Collider;
    Vec2 m_TargetPos;
    Text m_CurAnimName;

private:
    Vec2 SpreadOut(Vec2 way) const;
    bool RollCrit() const;
    DamModel MakeDamModel();
    bool DoCollideWithEnemy(const Target& enemy);
    bool DoCollideWithHero(const Target& rival);
    bool Strike(const Target& foe);
    void DoAreaDamage();
    void AutoFindNextTarget();
    bool CanLockOn(const Target& foe) const;
    void HitShootableObject(const Target& thing, Collider& surface);
    void StepBackTo(Collider& surface);
    void SpawnSubBulletCrit();
    void SpawnSubBulletsSplit();
    Routine IBoomWithGround();

    bool m_DamWithGround = false; // it splits on the ground, too
    bool m_IsCustomFX = false;    // its own animation rather than the weapon's colour
    Ref<SpriteRenderer> m_BulletSprite;
    Ref<Particles> m_Tail;
    Ref<ColliderDetector> m_CollideGroundDetect; // feels the ground instead of m_Collider
    int m_PierceCount = 0;
    int m_ReflectCount = 0;
    Ref<Object> m_TargetMove;
    Vec2 m_PosStart;
    bool m_IsFlying = false;
    bool m_HasStruck = false; // the ground or an object: what else its last step met lies behind that
    Vec2 m_Velocity;
    float m_SecondsLeft = 0; // of the flight
    std::optional<BulletColor> m_ShownColor;
};
