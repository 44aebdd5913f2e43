/*
 * Loads templates by path, weapon or enemy class, remembers them, and has the pool make copies in
 * advance. LoadPrefabs prepares the fixed templates and whatever the tables already hold, while
 * the getters load the rest when first asked. The tables map a name to its template, so a template
 * that was found is not loaded again until ClearAllPrefabs empties them. In PvP LoadPrefabs passes
 * over the enemies and their effects.
 */
#include "heroes/run/GamePrefabManager.h"

#include <span>

#include "data/models/EnemyKinds.h"
#include "data/models/WeaponModel.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/core/Make.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/values/EnumName.h"
#include "framework/assets/TemplateLoaders.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(GamePrefabManager, Component, FIELDS(), METHODS())

namespace {

using Manager = GamePrefabManager;
// Ties a field of the manager to the template that fills it. The pointer to member names the field
// without an object, so the tables can be constants and Prepare can apply them to the manager it
// is given. A row without an amount gets 5 copies.
struct FixedTemplate {
    Ref<Object> Manager::*field;
    const char* path; // below Prefabs/
    int amount = 5;
};

constexpr FixedTemplate kAlways[] = {
    {&Manager::m_PrefTextDam, "UI/Common/TextDamEffect", 12},
    {&Manager::m_FXHeroTrail, "GamePlay/Characters/CommonEffect/FXHeroTrail"},
    {&Manager::m_PrefSleepFX, "GamePlay/Characters/CommonEffect/FX_Sleep"},
    {&Manager::m_PrefBlind, "GamePlay/Characters/CommonEffect/FX_Blind"},
};

constexpr FixedTemplate kWithEnemies[] = {
    {&Manager::m_PrefZGunFire_Medium, "GamePlay/Characters/Zombies/FireFX/Z_GunFireMedium"},
    {&Manager::m_PrefZGunFire_FireBat, "GamePlay/Characters/Zombies/FireFX/Z_GunFire_FireBat"},
    {&Manager::m_PrefZGunnerBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_GunnerBullet"},
    {&Manager::m_PrefZGunnerBBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_GunnerBBullet"},
    {&Manager::m_PrefZTurretBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_TurretBullet"},
    {&Manager::m_PrefZShielderBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_ShielderBullet"},
    {&Manager::m_PrefZThrowerBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_ThrowerBullet"},
    {&Manager::m_PrefZBouncerBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_BouncerBullet"},
    {&Manager::m_PrefZFireBatBullet, "GamePlay/Characters/Zombies/ZombieBullet/Z_FireBatBullet"},
    {&Manager::m_PrefDartBullet, "GamePlay/Characters/Zombies/ZombieBullet/DartBullet"},
    {&Manager::m_PrefWarningSingle, "GamePlay/Characters/CommonEffect/WarningSingle", 12},
};
// Fills the same three fields as kRedBlood, so only one of the two tables is used. Prepare keeps a
// field that is already set, so whichever colour was loaded first stays for the life of the
// manager.
constexpr FixedTemplate kGreenBlood[] = {
    {&Manager::m_PrefZBloodDie1, "GamePlay/Characters/Zombies/Effect/GreenBlood/BloodDie_1_Green"},
    {&Manager::m_PrefZBloodDie2, "GamePlay/Characters/Zombies/Effect/GreenBlood/BloodDie_4_Green_test"},
    {&Manager::m_PrefZBloodDie3, "GamePlay/Characters/Zombies/Effect/GreenBlood/BloodDie_3_Green"},
};
constexpr FixedTemplate kRedBlood[] = {
    {&Manager::m_PrefZBloodDie1, "GamePlay/Characters/Zombies/Effect/RedBlood/BloodDie_1_Red"},
    {&Manager::m_PrefZBloodDie2, "GamePlay/Characters/Zombies/Effect/RedBlood/BloodDie_4_Red_test"},
    {&Manager::m_PrefZBloodDie3, "GamePlay/Characters/Zombies/Effect/RedBlood/BloodDie_3_Red"},
};

void Prepare(Manager& manager, std::span<const FixedTemplate> all) {
    for (const FixedTemplate& fixed : all) {
        Ref<Object>& known = manager.*fixed.field;
        // A field filled for an earlier fight skips the load, but its copies are still prepared
        // below. If the load finds nothing, the field stays empty and the next call tries again.
        if (!known) known = Resources::LoadTemplate(std::string("Prefabs/") + fixed.path);
        Manager::CreateRecyleBin(known.Get(), fixed.amount);
    }
}

}

void GamePrefabManager::CreateRecyleBin(const Object* original, int amount) {
    // Accepts null, so callers can pass on the result of a load without testing it.
    if (original) Pool::Prepare(*original, amount);
}

// ---- a fight's course

void GamePrefabManager::LoadPrefabs() {
    LoadSinglePrefab();
    LoadHashtablePrefab();
}

void GamePrefabManager::LoadSinglePrefab() {
    Prepare(*this, kAlways);
    // In PvP the enemy and blood fields are left as they were, which is null if no other fight
    // came before.
    if (GameDataManager::IsPvP()) return;
    Prepare(*this, kWithEnemies);
    Prepare(*this, GameConfigManager::getInstance()->CF_BLOOD_GREEN ? kGreenBlood : kRedBlood);
}

// The copies of an earlier fight went with its scene.
void GamePrefabManager::LoadHashtablePrefab() {
    if (!GameDataManager::IsPvP()) CreateRecyleBinList(listPrefabEnemy);
    for (const Templates* all : {&listFireEffect, &listBulletEffect, &listImpactEffect, &listBulletDamEffect})
        CreateRecyleBinList(*all);
}
void GamePrefabManager::CreateRecyleBinList(const Templates& all) {
    // The tables don't record amounts, so each template gets 5 here, even a bullet that got 20
    // when it was first loaded.
    for (const auto& [name, original] : all) CreateRecyleBin(original.Get(), 5);
}

void GamePrefabManager::LoadPrefabsEnemies() {
    // Walks a copy of the table: should an enemy's LoadPrefabs ask for another through
    // GetPrefabEnemy, the new entry would change the table under the loop. Enemies added that way
    // aren't visited in this pass.
    for (const auto& [name, enemy] : Templates(listPrefabEnemy)) Need<ZombieController>(*enemy).LoadPrefabs();
}

void GamePrefabManager::ClearAllPrefabs() {
    // Only the tables are emptied. The fixed fields keep their templates, so Prepare won't load
    // those again.
    for (Templates* all :
         {&listPrefabEnemy, &listFireEffect, &listBulletDamEffect, &listImpactEffect, &listBulletEffect})
        all->clear();
}

// ---- what a weapon fires

template <class T>
T* GamePrefabManager::Get(Templates& known, const Text& key, Object* (*load)(const WeaponModel&),
                          const WeaponModel& weapon, int amount) {
    // A new key gets an empty entry at once, and the reference lets the load fill it in place. If
    // the load gives null, the entry stays empty: the caller gets null, the next call tries again,
    // and CreateRecyleBinList passes over it.
    Ref<Object>& original = known[key];
    if (!original) {
        original = load(weapon);
        CreateRecyleBin(original.Get(), amount);
    }
    return original ? original->GetComponent<T>() : nullptr;
}

BulletController* GamePrefabManager::GetPrefabBullet(const WeaponModel& w) {
    // Ordinary bullets get the largest stock, 20 against 5 for critical ones.
    return Get<BulletController>(listBulletEffect, w.m_NameCode, GameUtils::LoadPrefabBullet, w, 20);
}
BulletController* GamePrefabManager::GetPrefabCritBullet(const WeaponModel& w) {
    // Critical bullets share the table with ordinary ones, and the prefix keeps them apart: a
    // weapon named Rifle has the keys Rifle and CritBullet_Rifle.
    return Get<BulletController>(listBulletEffect, "CritBullet_" + w.m_NameCode, GameUtils::LoadPrefabCritBullet, w, 5);
}
GunFireEffect* GamePrefabManager::GetPrefabBulletFire(const WeaponModel& w) {
    return Get<GunFireEffect>(listFireEffect, w.m_NameCode, GameUtils::LoadPrefabBulletFireEffect, w, 5);
}
GunFireEffect* GamePrefabManager::GetPrefabBulletFireSpecial(const WeaponModel& w) {
    // The suffix does the same in the table of fire effects. Without it, whichever effect was
    // loaded first would be returned for both.
    return Get<GunFireEffect>(listFireEffect, w.m_NameCode + "_special", GameUtils::LoadPrefabBulletFireEffectSpecial,
                              w, 5);
}
GunImpactEffect* GamePrefabManager::GetPrefabBulletImpact(const WeaponModel& w) {
    return Get<GunImpactEffect>(listImpactEffect, w.m_NameCode, GameUtils::LoadPrefabBulletImpactEffect, w, 10);
}
GunDamEffect* GamePrefabManager::GetPrefabBulletDam(const WeaponModel& w) {
    return Get<GunDamEffect>(listBulletDamEffect, w.m_NameCode, GameUtils::LoadPrefabBulletDamEffect, w, 10);
}

// ---- enemies

ZombieController* GamePrefabManager::GetPrefabEnemy(EnemyClass enemyClass, BossClass bossClass) {
    // The boss class takes precedence: unless it is None, enemyClass is ignored. Both kinds share
    // one table under their enum names.
    const bool isBoss = bossClass != BossClass::None;
    const Text name(isBoss ? EnumName(bossClass) : EnumName(enemyClass));
    if (ZombieController* known = FindPrefabEnemy(name)) return known;
    Object* original = isBoss ? GameUtils::LoadPrefabBoss(bossClass) : GameUtils::LoadPrefabZombie(enemyClass);
    if (!original) {
        Log::Error("there is no enemy " + name);
        return nullptr;
    }
    // Entered only once the template is known to exist. FindPrefabEnemy and LoadPrefabsEnemies use
    // the entries without testing them, so an empty one must not get in.
    listPrefabEnemy[name] = original;
    // One copy is made ahead for a boss and five for another enemy.
    CreateRecyleBin(original, isBoss ? 1 : 5);
    return original->GetComponent<ZombieController>();
}
ZombieController* GamePrefabManager::FindPrefabEnemy(const Text& nameCode) const {
    // Looks the name up with find, since the index operator would add an empty entry for an
    // unknown one.
    const auto known = listPrefabEnemy.find(nameCode);
    return known == listPrefabEnemy.end() ? nullptr : known->second->GetComponent<ZombieController>();
}

Object* GamePrefabManager::GetZombieBloodFX(int type) const {
    // Any type other than 2 or 3 gives the first effect, so 0 and 7 do as well as 1. The result is
    // null if no blood has been loaded.
    return (type == 3 ? m_PrefZBloodDie3 : type == 2 ? m_PrefZBloodDie2 : m_PrefZBloodDie1).Get();
}
Object* GamePrefabManager::GetZTransDeadBomb() {
    constexpr FixedTemplate kBomb[] = {
        {&Manager::m_PrefZTransDeadBomb, "GamePlay/Characters/Zombies/ZombieBullet/Z_TransDeathBomb"}};
    // Loaded at the first request and not with the other enemy templates. The table of one row
    // lets Prepare do the work, with the usual 5 copies, and later calls return the field as it
    // is.
    if (!m_PrefZTransDeadBomb) Prepare(*this, kBomb);
    return m_PrefZTransDeadBomb.Get();
}
