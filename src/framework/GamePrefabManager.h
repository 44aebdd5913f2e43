#pragma once
#include "framework/SingletonObject.h"

class BulletController;
class GunDamEffect;
class GunFireEffect;
class GunImpactEffect;
struct WeaponModel;

// The templates that fights make copies of; none where there is no such file.
class GamePrefabManager : public SingletonObject<GamePrefabManager> {
    COMPONENT(GamePrefabManager)
public:
    BulletController* GetPrefabBullet(const WeaponModel& weapon);
    BulletController* GetPrefabCritBullet(const WeaponModel& weapon);
    GunFireEffect* GetPrefabBulletFire(const WeaponModel& weapon);
    GunImpactEffect* GetPrefabBulletImpact(const WeaponModel& weapon);
    GunDamEffect* GetPrefabBulletDam(const WeaponModel& weapon);
};
