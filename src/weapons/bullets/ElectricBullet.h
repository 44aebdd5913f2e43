#pragma once
#include "weapons/bullets/BulletController.h"

class LightningPath;

// Lightning jumps from it to everybody near: at the muzzle when the shot is critical, or wherever it hits.
class ElectricBullet : public BulletController {
    COMPONENT(ElectricBullet)
public:
    void LoadSubPrefabs() override;
    void DoCritEffect() override;
    bool DoCollideWithFoe(const Target& foe) override;

private:
    void DoElectricEffect();
    void SpawnLightningBolt(Vec2 to);

    bool IS_ELECTRIC_CRIT = true; // else at every hit
    Ref<LightningPath> m_PrefabLightningBolt;
};
