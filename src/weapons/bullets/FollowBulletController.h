/*
 * Declares a bullet whose contact handlers are empty, so that arrival alone decides when it hits,
 * and a variant that adds nothing to it.
 */
#pragma once
#include "weapons/bullets/BulletController.h"
#include "weapons/bullets/Homing.h"

// Follows one target through everything else, and hurts it on arrival.
class FollowBulletController : public BulletController {
    COMPONENT(FollowBulletController)
public:
    using BulletController::StartMove;
    void StartMove(HeroController* hero, const Target& target);
    void ResetData() override;
    void CheckCollideWithGround(Collider&) override {}

protected:
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider&) override {}

private:
    void StartFollow();
    void UpdateFollowTarget();

    // When false, the bullet keeps the angle that StartMove gave it.
    bool UPDATE_ROTATION = true;
    Target m_Target;
    bool m_IsFollowing = false;
    Homing m_Homing{/*looksEvery*/ 0.1f, /*reach*/ 0.3f};
};

class HawkeyeBulletController : public FollowBulletController {
    COMPONENT(HawkeyeBulletController)
};
