#pragma once
#include "weapons/explosives/RocketLauncherController.h"

class Body;

// Thrown in an arc; it explodes when its fuse is burnt, or at a contact before.
class GrenadeController : public RocketLauncherController {
    COMPONENT(GrenadeController)
public:
    void Throw(HeroController* hero, const Object& target, float damage);

    void PlaySoundFire() override {}
    void DoBoom() override;
    void UpdateRenderOrder() override;
    void ReUpdateRenderOrder() override;
    void DoAnimBoom() override;

protected:
    void OnTriggerEnter(Collider& other) override;
    virtual Vec2 GetThrowVelocity(Vec2 toTarget) const;
    virtual void DoWarning(); // a second before the fuse is burnt

    float m_TimeBoom = 2.5f; // the fuse, in seconds
    float m_Speed = 15;
    Ref<Body> m_RigidBody;
    Ref<Skeleton> m_AnimBoom;
    Text m_SoundWarning = "Audio/Character/enemy/ticky";
    Ref<Object> m_ObjFlying;

private:
    void SetOrder(int order);
};

// Thrown straight; its flash blinds. Bounced off the ground it hurts more.
class FlashBangController : public GrenadeController {
    COMPONENT(FlashBangController)
public:
    enum class Phase { OnTheAir, OnGround };

    float m_BonusBlindTime = 0; // a share that is added; set by whoever throws it

    void ResetData() override;
    void DoBoom() override;
    void DoAnimBoom() override;

protected:
    void OnTriggerEnter(Collider& other) override;
    Vec2 GetThrowVelocity(Vec2 toTarget) const override;
    void DoWarning() override;

private:
    void ShowBlindFX();

    float m_RangeBlind = 6;
    float m_BlindZombieTime = 3; // seconds
    float m_BlindHeroTime = 2;
    Ref<Skeleton> m_AnimBoomBlind;
    Phase m_CurPhase = Phase::OnTheAir;
};
