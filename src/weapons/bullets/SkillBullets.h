#pragma once
#include "weapons/bullets/BulletController.h"

// A heavy shot that lives as long as its template says, which also says what it splits into.
class SplitShotBulletController : public BulletController {
    COMPONENT(SplitShotBulletController)
public:
    void StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale) override;
};

// A thrown knife. Without an impact effect it flies on through the ground.
class TrickKnifeController : public BulletController {
    COMPONENT(TrickKnifeController)
public:
    void DoBoomWithGround() override;

private:
    Ref<GunImpactEffect> m_PrefabImpact;
};
