#pragma once
#include "weapons/bullets/BulletController.h"

// The explosion of a critical hit. It stays where it is for a second and hurts each one in it once.
class CritBulletController : public BulletController {
    COMPONENT(CritBulletController)
public:
    void StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale) override;
    void DoIdle() override {}
    void DoBoomWithGround() override {}
    void EndMove() override;

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    void DoBoom();
};
