#pragma once
#include "enemies/kinds/Z_Gunner.h"

class Z_ThrowerBullet;

// Lobs bombs at the hero. Its raised arm gives their direction, the distance their speed.
class Z_Thrower : public Z_Gunner {
    COMPONENT(Z_Thrower)
public:
    void LoadPrefabs() override;
    void DoSpawnBullet(Vec2 targetShoot) override;

    virtual void LoadBullet();

protected:
    Ref<Z_ThrowerBullet> m_PrefThrowerBullet;
};

// Its bombs bounce about until their time is up.
class Z_Bouncer : public Z_Thrower {
    COMPONENT(Z_Bouncer)
public:
    void LoadConfig() override;
    void LoadBullet() override;
};
