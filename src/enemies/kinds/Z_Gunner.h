#pragma once
#include "enemies/body/ZombieController.h"

class Z_GunFireEffect;
class Z_GunnerBullet;

// Turns a gun towards the hero and fires bursts of straight shots.
class Z_Gunner : public ZombieController {
    COMPONENT(Z_Gunner)
public:
    Shared<ZombieBulletModel> m_BulletData;

    void LoadPrefabs() override;
    void ResetData() override;
    void UpdateFindTargetAttack() override;
    void DoAttack() override;

    virtual void UpdateAiming();
    virtual void DoStartAim();
    virtual void DoEndAim();
    virtual void OnFire();
    virtual void SpawnBullet(Vec2 targetShoot);
    virtual void DoSpawnBullet(Vec2 targetShoot);
    virtual Routine ISpawnBullet();

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnAnimEvent(const TrackEntry& entry, const Text& event) override;
    void ActionAppearFinish() override;

    bool m_CorrectAim = true; // at the hero; else always at the default
    int m_BulletsPerShot = 1;
    float m_DeltaTimeBullet = 0.05f; // seconds
    Ref<Object> m_DefaultAimTarget;
    Ref<Object> m_CurAimTarget;
    Vec2 m_PosGunDirect, m_PosSpawnPoint; // along the barrel and at its muzzle, as the burst began
    bool m_IsAiming = false;
    Ref<Z_GunnerBullet> m_PrefBullet;
    Ref<Z_GunFireEffect> m_PrefGunFire;
};

class Z_Gunner_B : public Z_Gunner {
    COMPONENT(Z_Gunner_B)
public:
    void LoadPrefabs() override;
    void LoadConfig() override;
};

// Fires wherever its animation points the barrel.
class Z_Turret : public Z_Gunner {
    COMPONENT(Z_Turret)
public:
    void LoadPrefabs() override;
    void UpdateAiming() override {}
    void DoStartAim() override {}
    void DoEndAim() override {}
};
