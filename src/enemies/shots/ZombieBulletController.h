#pragma once
#include "data/models/ZombieModel.h"
#include "heroes/body/CharacterBase.h"
#include "weapons/damage/DamModel.h"

class Collider;
class Skeleton;

// A straight shot at the hero. It looks for its target once, when it is fired; it ends on the hero, on the ground or
// after a long way.
class ZombieBulletController : public Component {
    COMPONENT(ZombieBulletController)
public:
    Shared<ZombieBulletModel> m_BulletData; // its own
    Vec2 m_MoveDirect;                      // of length 1
    Ref<Object> m_SkeletonHolder;
    Ref<Collider> m_Collider;
    Vec2 m_TargetPos; // without a target
    int m_DamInstanceID = 0;
    bool IS_ALIVE = false;

    void SetData(const ZombieBulletModel& model) { m_BulletData = model.Clone(); }
    void ResetData();

    virtual void StartMove(Object* target);
    void StartMove(MoveDirect direction);
    void StartMove(Vec2 target);
    virtual void MoveByTransform();
    virtual void ForceDestroy();
    virtual void DoIdle();
    virtual void DoBoomWithGround();
    virtual Text GetAnimDam() const { return "idle"; }
    virtual Text GetAnimImpact() const { return "idle"; }
    virtual Text GetAnimIdle() const { return "idle"; }
    virtual bool DoBoomWithHero(Collider& touched); // whether it still flew
    void EndMove();

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

    virtual float Damage() const { return m_BulletData->m_Dam; }
    virtual float FlightLength() const { return 100; }
    bool End(); // whether it still flew
    void ShowOnly(const Ref<Skeleton>& figure, const Text& animation, bool isLoop);

    Ref<Skeleton> m_AnimFly, m_AnimDam, m_AnimImpact; // in flight, on the hero, on the ground
    Ref<Object> m_TargetMove;

private:
    void DoCollideWithHero(Collider& hitBox);
};

// What gunners fire: as strong as they are, as fast as their kind's row says.
class Z_GunnerBullet : public ZombieBulletController {
    COMPONENT(Z_GunnerBullet)
public:
    Shared<ZombieModel> m_ZombieData; // the shooter's

    void SetData(const ZombieModel& shooter, const ZombieBulletModel& bullet);
    void MoveByTransform() override;
    bool DoBoomWithHero(Collider& touched) override;

protected:
    void OnCreate() override;
    float Damage() const override { return m_ZombieData->m_Dmg; }
    float FlightLength() const override { return 50; }

    Vec2 m_OriginScale{1, 1}; // of the holder when it is fully grown

private:
    void ComeToFront();
};
