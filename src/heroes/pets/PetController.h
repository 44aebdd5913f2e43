#pragma once
#include "engine/core/Notifications.h"
#include "engine/core/Object.h"
#include "framework/objects/Event.h"

class HeroController;
class Particles;
class PetBulletController;
class Skeleton;

// Floats beside its hero and shoots at what the hero aims at. It lies still while the hero is dead.
class PetController : public Component {
    COMPONENT(PetController)
public:
    // Whoever makes it sets these three before its first frame.
    Ref<HeroController> m_Hero;
    float m_AtkDam = 200;

    float m_AttackRange = 30, m_BulletSpeed = 20; // of its shots

    void SetTargetMovement(Object* point) { m_TargetMovement = point; }
    void FollowHero(); // one step
    void ForceTeleToHero();

protected:
    enum class PetAnim { idle, run, die };

    void OnStart() override;
    void OnFixedUpdate() override;
    void OnDestroy() override;

    virtual void LoadPrefab();
    virtual void OnHeroDie();
    virtual void OnOwnHeroRevive();

    static void Stock(const Ref<PetBulletController>& original, int count);
    PetBulletController& Shoot(const Ref<PetBulletController>& original, Vec2 from, Vec2 to, float damage);
    Vec2 FirePoint() const;
    Vec2 TargetPoint() const; // far ahead of the hero when there is no target
    void RestartCooldown() { m_CurrentAtkCooldown = 1 / m_AtkSpeed; }
    void SetAnimAtk();

    Ref<Skeleton> m_SkeletonAnim;
    bool m_CanAttack = true;

private:
    void UpdateTarget();
    void UpdateFacing();
    void UpdateAttack();
    void SpawnBullet();
    void OnHeroRevive(const Notification& revive);
    void SetAnimIdle();
    void SetAnimRun();
    void SetAnimDie();

    Ref<Object> m_TargetMovement;
    Event<> m_OnIdle, m_OnRun;
    bool TYPE_ATTACK = true;
    float m_AtkSpeed = 1;             // attacks a second
    float m_DelayAtk = 0;             // seconds from the animation to the shot
    float m_LerpMovementSpeed = 0.1f; // the share of its way that it goes in a step, while it is far
    float m_MinMovementSpeed = 4;
    float m_CurrentAtkCooldown = 0;
    double m_TimeLookedAround = -1;
    PetAnim m_CurrentAnim = PetAnim::idle;
    Ref<Object> m_CurrentTarget; // a hit box; none when there is nothing to shoot at
    Ref<Object> m_BodyHolder;    // mirrored when it faces left
    Ref<Particles> m_PetParticle;
    Ref<PetBulletController> m_BulletPrefab;
};
