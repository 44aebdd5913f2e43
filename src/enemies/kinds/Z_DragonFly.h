#pragma once
#include "enemies/kinds/Z_Flyer.h"

class Z_GunFireEffect;
class Z_GunnerBullet;

// A flyer with a gun. Unlike a gunner's, its shots go straight at the hero wherever the barrel points.
class Z_DragonFly : public Z_Flyer {
    COMPONENT(Z_DragonFly)
public:
    bool IS_LOCK_AIM = false;

    void LoadPrefabs() override;
    void ResetData() override;
    void UpdateFindTargetAttack() override;
    void DoAttack() override;
    void OnAttackFinish() override;
    void DoDie(float dam, DamType damType, bool animDie) override;

    virtual void InitBones();
    virtual void InitEnemy();
    virtual void DieOrigin(float dam, DamType damType, bool animDie); // as any enemy does
    virtual void UpdateAiming();
    virtual void DoStartAim();
    virtual void DoEndAim();
    virtual void OnFire();
    virtual void SpawnBullet(Vec2 posSpawn);
    virtual void DoSpawnBullet(Vec2 posSpawn);
    virtual void NormalizeAim();
    virtual Routine ISpawnBullet(Vec2 posSpawn);

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnAnimEvent(const TrackEntry& entry, const Text& event) override;

    void SetClass(EnemyClass kind);       // whose row it loads
    void StockOwnShots(int amount) const; // for those whose template names bullet and flash

    Shared<ZombieBulletModel> m_BulletData;
    bool m_CorrectAim = true; // at the hero; else always at the default
    int m_BulletsPerShot = 1;
    float m_DeltaTimeBullet = 0.05f; // seconds
    Ref<Object> m_DefaultAimTarget, m_CurAimTarget;
    Vec2 m_PosGunDirect, m_PosSpawnPoint; // where a volley goes, and where it starts
    bool m_IsAiming = false;
    Ref<Z_GunnerBullet> m_PrefBullet;
    Ref<Z_GunFireEffect> m_PrefGunFire;
};

// Spits fire, and leaves no body behind.
class Z_FireBat : public Z_DragonFly {
    COMPONENT(Z_FireBat)
public:
    void InitEnemy() override;
    void LoadPrefabs() override;
    void DoDie(float dam, DamType damType, bool animDie) override;
};
