#pragma once
#include <map>

#include "framework/objects/SingletonObject.h"

class BulletController;
class GunDamEffect;
class GunFireEffect;
class GunImpactEffect;
class ZombieController;
struct WeaponModel;
enum class BossClass : std::int32_t;
enum class EnemyClass : std::int32_t;

// The templates that fights make copies of, with some copies made in advance; none where there is no such file.
class GamePrefabManager : public SingletonObject<GamePrefabManager> {
    COMPONENT(GamePrefabManager)
public:
    // In every fight.
    Ref<Object> m_PrefTextDam, m_FXHeroTrail, m_PrefSleepFX, m_PrefBlind;
    // In fights with enemies.
    Ref<Object> m_PrefZGunFire_Medium, m_PrefZGunFire_FireBat;
    Ref<Object> m_PrefZGunnerBullet, m_PrefZGunnerBBullet, m_PrefZTurretBullet, m_PrefZShielderBullet,
        m_PrefZThrowerBullet, m_PrefZBouncerBullet, m_PrefZFireBatBullet, m_PrefDartBullet;
    Ref<Object> m_PrefZBloodDie1, m_PrefZBloodDie2, m_PrefZBloodDie3;
    Ref<Object> m_PrefWarningSingle;

    void LoadPrefabs();                             // when a fight begins
    void LoadAllPrefabs() { LoadPrefabsEnemies(); } // once its map stands: what its enemies need
    void ClearAllPrefabs();                         // when it ends

    BulletController* GetPrefabBullet(const WeaponModel& weapon);
    BulletController* GetPrefabCritBullet(const WeaponModel& weapon);
    GunFireEffect* GetPrefabBulletFire(const WeaponModel& weapon);
    GunFireEffect* GetPrefabBulletFireSpecial(const WeaponModel& weapon);
    GunImpactEffect* GetPrefabBulletImpact(const WeaponModel& weapon);
    GunDamEffect* GetPrefabBulletDam(const WeaponModel& weapon);

    ZombieController* GetPrefabEnemy(EnemyClass enemyClass, BossClass bossClass); // a boss, if it is one
    ZombieController* FindPrefabEnemy(const Text& nameCode) const;
    Object* GetZombieBloodFX(int type) const;
    Object* GetZTransDeadBomb();

    static void CreateRecyleBin(const Object* original, int amount); // copies made in advance

private:
    // By name code, for one fight.
    using Templates = std::map<Text, Ref<Object>>;
    void LoadSinglePrefab();
    void LoadHashtablePrefab();
    void LoadPrefabsEnemies();
    static void CreateRecyleBinList(const Templates& all);
    template <class T>
    static T* Get(Templates& known, const Text& key, Object* (*load)(const WeaponModel&), const WeaponModel& weapon,
                  int amount);

    Ref<Object> m_PrefZTransDeadBomb;
    Templates listPrefabEnemy, listFireEffect, listBulletDamEffect, listImpactEffect, listBulletEffect;
};
