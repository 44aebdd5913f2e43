#pragma once
#include "enemies/shots/ZombieBulletController.h"

// A wave of steel along the ground: it stays upright, and slides on through whom it has hurt.
class BladeWave : public Z_GunnerBullet {
    COMPONENT(BladeWave)
public:
    void MoveByTransform() override;
    bool DoBoomWithHero(Collider& touched) override;
};
