#pragma once
#include "data/models/HeroModel.h"
#include "engine/sound/Sound.h"
#include "framework/objects/Event.h"

class BulletController;
class GunFireEffect;
class HeroController;
class Image;
class Label;
struct FireDirect;

// A hero's weapon: bursts, bullets, reloading, and the last shot at a boss.
class HeroGun : public Component {
    COMPONENT(HeroGun)
public:
    // ---- orders
    void DoStartShoot();
    void ControlEndShoot();           // the trigger is let go: the shot that was asked for still leaves
    void DoEndShoot();                // at once
    void DoEndShootImmediate();       // the skill in use, too
    void ReloadBullet(bool isForced); // else only an empty one
    void EndReload();
    void FillMagazine();
    void ForceCrit(bool on) { m_IsForceCrit = on; } // the next bullet
    bool DoCanKillBossEffect(float damage) const;   // slow motion when it will be the last hit
    void SpawnGunFireEffect(const FireDirect& barrel, const Ref<GunFireEffect>& original);

    // ---- questions
    const Shared<WeaponModel>& CurrentWeapon() const { return m_CurrentWeapon; } // with the bullets that are left
    bool CanShoot() const { return m_CanShoot; }
    bool CanShootOverGround() const { return m_CurrentWeapon && !m_CurrentWeapon->m_CollideWithGround; }
    bool IsShooting() const { return m_IsShooting; }
    bool IsEndingShoot() const; // after ControlEndShoot
    bool IsReloading() const { return m_IsReloading; }
    int CountShoot() const { return m_CountShoot; }             // attack animations
    int CountBulletShoot() const { return m_CountBulletShoot; } // bullets
    float TakeCritChance();                                     // of the next bullet; a forced critical hit is used up

    Vec2 BulletStart(Vec2 muzzle) const; // nearer than the muzzle when a foe stands there

    // ---- news
    Event<> m_OnShoot, m_OnAimShoot;                        // a shot with automatic aim, or by hand
    Event<> m_OnAttack;                                     // a bullet is about to leave
    Event<> m_OnStartShoot, m_OnEndShoot;                   // a burst
    Event<const WeaponModel&> m_OnUpdateWeapon;             // it holds another one, or the same anew
    Event<const WeaponModel&> m_OnUpdateCurrentWeaponStats; // with the bullets that are left

    // ---- for its hero
    void SetHero(HeroController& hero) { m_Hero = &hero; }
    void LoadPrefabs();
    void SetWeapon(const WeaponModel& weapon);
    void ShowBullets();
    void ShowReload(bool on);
    void UpdateCanShoot();
    void Update();         // reloads by itself
    void UpdateHeldFire(); // a trigger that is still down fires as soon as it can again
    void FireVolley();     // the bullets of one shot, when the figure fires
    void Interrupt();      // bullets under way stay in the barrel, and a reload stops
    void EndFinishing() { m_IsFinishingBoss = false; }
    void DropAll(); // at death

private:
    bool CanStartShoot() const;
    void ContinueBurst();
    void DoPrepareShoot();
    void DoShoot();
    void ShootAgain();
    void AnimAttack();
    void LowerWeapon();

    Routine IFireVolley();
    void FireBullet(int index, bool isKillBoss);
    void SpawnBullet(int index, const Ref<BulletController>& original, bool isSpecial, bool isKillBoss);
    Vec2 GetBulletTarget(const FireDirect& barrel) const;
    void TakeBullet();

    bool CheckCanKillBoss(float damage) const;
    void UpdateFinishingBoss();

    void UpdateCountTime();
    Routine IReload();
    void StopReload();
    void ShowReloadProgress(float part);

    HeroController* m_Hero = nullptr;
    Shared<WeaponModel> m_CurrentWeapon;
    ClipRef m_CurSoundWeapon;
    Ref<BulletController> m_PrefabBullet, m_PrefabCritBullet;
    Ref<GunFireEffect> m_PrefabGunFire, m_PrefabGunFireSpecial;
    Ref<Object> m_BulletParent;
    Ref<Image> m_ReloadPrg, m_ReloadIcon;
    Ref<Label> m_LbReload;

    bool m_CanShoot = true; // as UpdateCanShoot found it: a reload takes it away only when it shows
    bool m_IsShooting = false;
    bool m_IsReloading = false;
    bool m_IsForceCrit = false;
    bool m_IsFinishingBoss = false;
    int m_CountShoot = 0, m_CountBulletShoot = 0;
    int m_Volleys = 0; // changes when the bullets under way shall stay in the barrel
    double m_TimeShoot = -1;
    float m_CountTimeIdle = 0; // since the last bullet
    RoutineId m_Reload;
};
