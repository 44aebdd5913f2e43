/*
 * Finds the templates of fighters, weapon effects, maps and interface parts by building their
 * names and paths from enum names, name codes and numbers. Most lookups ask the downloaded bundles
 * first and then the game's own resources, and many demand a certain component on the result. What
 * happens after a miss differs: some loaders fall back on a more general template, others give
 * null, so callers must expect null.
 */
#include "framework/assets/TemplateLoaders.h"

#include "data/facade/Enemies.h"
#include "data/facade/Heroes.h"
#include "data/models/EnemyKinds.h"
#include "engine/resources/Resources.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/assets/AssetNames.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

using BundleLookup = Object* (AssetBundleManager::*)(const Text&) const;

// The classes live in higher folders, so they go by name.
bool Carries(const Object* object, const char* className) {
    // Without a class name, whatever object was found will do.
    if (!object || !className) return object;
    const reflect::Record* wanted = reflect::Register::Find(className);
    const auto& components = object->Components();
    // A class name the register doesn't know matches nothing, so a misspelt one makes each lookup
    // that uses it fail.
    return wanted && std::any_of(components.begin(), components.end(),
                                 [&](const auto& c) { return c->GetRecord().IsA(*wanted); });
}

Object* FromResources(const Text& path, const char* className) {
    Object* object = Resources::LoadTemplate(path);
    return Carries(object, className) ? object : nullptr;
}

Object* FromBundle(BundleLookup lookup, const Text& name, const char* className) {
    const AssetBundleManager* bundles = AssetBundleManager::InUse();
    Object* object = bundles ? (bundles->*lookup)(name) : nullptr;
    // A template without the wanted component counts as missing, which lets the caller go on to
    // its next source.
    return Carries(object, className) ? object : nullptr;
}

// The bundle is asked by the bare name and the resources by the full path, so both must be kept in
// step when a template is renamed.
Object* Load(BundleLookup lookup, const Text& name, const Text& path, const char* className = nullptr) {
    Object* object = FromBundle(lookup, name, className);
    return object ? object : FromResources(path, className);
}

Object* FromHeroBundle(const Text& nameCode, const Text& name, const char* className) {
    const AssetBundleManager* bundles = AssetBundleManager::InUse();
    Object* object = bundles ? bundles->LoadHeroAsset(nameCode, name) : nullptr;
    return Carries(object, className) ? object : nullptr;
}

std::string Name(auto value) { return std::string(EnumName(value)); }

}

namespace GameUtils {

Object* LoadPrefabUI(const Text& name, const Text& path) { return Load(&AssetBundleManager::LoadUIAsset, name, path); }

// For "hank" this looks for character_hank, first in the bundles, then in the tutorial folder. An
// unfit name or a miss ends at character_default, which comes from the resources alone.
Object* LoadCharacterTutorial(const Text& name) {
    const std::string folder = "Prefabs/UI/Tutorial/", file = "character_" + name;
    Object* character = AssetNames::IsSafe(name) ? LoadPrefabUI(file, folder + file) : nullptr;
    return character ? character : Resources::LoadTemplate(folder + "character_default");
}

// ---- fighters

static Object* LoadOfHero(HeroClass heroClass, const Text& nameCode, const std::string& file, const char* className) {
    // The name code becomes a folder and part of a file name, so it is checked before either
    // source is asked.
    if (!AssetNames::IsSafe(nameCode)) return nullptr;
    if (Object* object = FromHeroBundle(nameCode, file, className)) return object;
    const std::string folder = "Prefabs/GamePlay/Characters/Heroes/" + Name(heroClass) + "/" + nameCode + "/";
    return FromResources(folder + file, className);
}
Object* LoadPrefabHero(const HeroModel& heroData) {
    return LoadOfHero(heroData.m_HeroClass, heroData.m_NameCode, heroData.m_NameCode, "HeroController");
}
// The pose lies beside the hero's own template, with "Anim" before the name code. Either outcome
// is logged as a warning.
Object* LoadHeroPose(HeroClass heroClass, const Text& nameCode) {
    Object* pose = LoadOfHero(heroClass, nameCode, "Anim" + nameCode, "HeroAnimHolder");
    SimpleLog::LogWarning("Assetbundle: Hero pose - " + Name(heroClass) + " - " + nameCode + " - " +
                          (pose ? "SUCCESS" : "FAIL"));
    return pose;
}

// Makes a new model at each call and fills in only the class and the two names. That is enough for
// LoadPrefabHero, which reads nothing but the class and the name code.
Shared<HeroModel> CreateVizaduzOvuModel() {
    auto jet = std::make_shared<HeroModel>();
    jet->m_HeroClass = HeroClass::Ship;
    jet->m_Name = jet->m_NameCode = "VizaduzOvu";
    return jet;
}
Object* LoadPrefabShip() { return LoadPrefabHero(*CreateVizaduzOvuModel()); }

// The name comes from the enum and not from a table, so it needs no check by AssetNames.
Object* LoadPrefabZombie(EnemyClass enemyClass) {
    const std::string name = Name(enemyClass);
    return Load(&AssetBundleManager::LoadEnemyAsset, name, "Prefabs/GamePlay/Characters/Zombies/" + name,
                "ZombieController");
}
Object* LoadPrefabBoss(BossClass bossClass) {
    const std::string name = Name(bossClass);
    return Load(&AssetBundleManager::LoadBossAsset, name, "Prefabs/GamePlay/Characters/Boss/" + name,
                "ZombieController");
}
// Groups are looked for in the resources only; a bundle can't replace them. The enemy's name
// stands before "_Group", while a boss's stands after "Boss_".
Object* LoadPrefabEnemyGroup(EnemyClass enemyClass) {
    return FromResources("LevelDesign/Enemy/" + Name(enemyClass) + "_Group", "EnemyGroupController");
}
Object* LoadPrefabBossGroup(BossClass bossClass) {
    return FromResources("LevelDesign/Boss/Boss_" + Name(bossClass), "EnemyGroupController");
}
Object* LoadPrefabZombiePose(EnemyClass enemyClass, BossClass bossClass) {
    // A boss other than None wins, and enemyClass is then ignored. The result isn't checked for a
    // component.
    const bool isBoss = bossClass != BossClass::None;
    return Resources::LoadTemplate("LevelDesign/CharacterPose/" +
                                   (isBoss ? "boss/" + Name(bossClass) : "Zombies/" + Name(enemyClass)));
}
Object* LoadPrefabTrap(const Text& nameCode) {
    if (!AssetNames::IsSafe(nameCode)) return nullptr;
    return Load(&AssetBundleManager::LoadLevelDesignAsset, nameCode, "LevelDesign/Environment/Trap/" + nameCode,
                "TrapController");
}

// ---- what a weapon fires

namespace {
const std::string kGunEffects = "Prefabs/GamePlay/Weapon/GunEffect/";

// The folder serves only the path in the resources. The bundle sees the name alone, so the name
// itself has to tell one effect from another.
Object* LoadOfWeapon(const std::string& name, const std::string& folder, const char* className) {
    return Load(&AssetBundleManager::LoadWeaponAsset, name, kGunEffects + folder + name, className);
}
Object* LoadOwn(const WeaponModel& weapon, const std::string& name, const char* className) {
    if (!AssetNames::IsSafe(weapon.m_NameCode)) return nullptr;
    return LoadOfWeapon(name, Name(weapon.m_HeroClass) + "/" + weapon.m_NameCode + "/", className);
}
// For "fire_", a repeater and the small size, the name is fire_repeater_small, in the folder
// repeater/small/.
Object* LoadOfKind(const std::string& prefix, BulletType type, BulletSize size, const char* className) {
    const std::string kind = Name(type), large = Name(size);
    return LoadOfWeapon(prefix + kind + "_" + large, kind + "/" + large + "/", className);
}

// `lastSize` is that of the repeater's, which serves when nothing else is there.
Object* LoadEffect(const WeaponModel& weapon, const std::string& prefix, BulletSize lastSize, const char* className) {
    // Goes from the particular to the general: the weapon's own effect, that of its bullet type
    // and size, then the repeater's. A name code that fails the check only skips the first step,
    // so such a weapon still gets an effect.
    Object* found = LoadOwn(weapon, prefix + weapon.m_NameCode, className);
    if (!found) found = LoadOfKind(prefix, weapon.m_BulletType, weapon.m_BulletSize, className);
    if (!found) found = LoadOfKind(prefix, BulletType::repeater, lastSize, className);
    if (!found)
        SimpleLog::Log("<color=red>Gun effect not found in resources: " + prefix + weapon.m_NameCode + "</color>");
    return found;
}
}

Object* LoadPrefabBullet(const WeaponModel& weapon) {
    // The last resort keeps the weapon's own bullet size here, where the other effects settle for
    // the small one.
    return LoadEffect(weapon, "bullet_", weapon.m_BulletSize, "BulletController");
}
Object* LoadPrefabCritBullet(const WeaponModel& weapon) {
    Object* own = LoadOwn(weapon, "crit_" + weapon.m_NameCode, "BulletController");
    // The second choice is shared by the hero class and not by the bullet type, so LoadEffect
    // doesn't fit here. When it is missing too, the result is null.
    return own ? own : LoadOfWeapon("CritBullet", Name(weapon.m_HeroClass) + "/", "BulletController");
}
Object* LoadPrefabBulletFireEffect(const WeaponModel& weapon) {
    return LoadEffect(weapon, "fire_", BulletSize::small, "GunFireEffect");
}
// Has no fallback: null says that no special effect was found for this weapon, and the choice of
// another is left to the caller.
Object* LoadPrefabBulletFireEffectSpecial(const WeaponModel& weapon) {
    const std::string name = "fire_" + weapon.m_NameCode + "_special";
    if (!AssetNames::IsSafe(weapon.m_NameCode)) return nullptr;
    return LoadOfWeapon(name, Name(weapon.m_HeroClass) + "/" + weapon.m_NameCode + "/special/", "GunFireEffect");
}
Object* LoadPrefabBulletImpactEffect(const WeaponModel& weapon) {
    return LoadEffect(weapon, "impact_", BulletSize::small, "GunImpactEffect");
}
Object* LoadPrefabBulletDamEffect(const WeaponModel& weapon) {
    return LoadEffect(weapon, "dam_", BulletSize::small, "GunDamEffect");
}

// ---- maps

namespace {

Object* MapFromBundle(GameMode mode, int act, int level, const char* className) {
    const AssetBundleManager* bundles = AssetBundleManager::InUse();
    Object* map = bundles ? bundles->LoadMap(mode, act, level) : nullptr;
    return Carries(map, className) ? map : nullptr;
}

// Draws maps at random until one carries the component. Each failure is taken off the list, so no
// entry is tried twice and the loop ends; an empty folder gives null.
Object* AnyMapOf(const std::string& folder, const char* className) {
    std::vector<std::string> maps = Resources::List(folder);
    while (!maps.empty()) {
        const auto drawn = maps.begin() + Random::Range(0, static_cast<int>(maps.size()));
        if (Object* map = FromResources(*drawn, className)) return map;
        maps.erase(drawn);
    }
    return nullptr;
}

// Tries the bundle, then the exact map, then any map of the same folder. A level without a map of
// its own can therefore still be played, on a map that may differ from one call to the next.
Object* LoadMap(GameMode mode, int act, int level, const std::string& folder, const std::string& name,
                const char* className) {
    if (Object* map = MapFromBundle(mode, act, level, className)) return map;
    if (Object* map = FromResources(folder + "/" + name, className)) return map;
    SimpleLog::LogWarning("Map not found in Resources: " + folder + "/" + name);
    return AnyMapOf(folder, className);
}

}

Object* LoadMapStory(int act, int level) {
    const char* const controller = "MissionStoryModeController";
    const int segment = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT, 1);
    const std::string folder = "LevelDesign/Level/StoryMode/Act_" + std::to_string(act);
    const std::string name = "/Story_" + std::to_string(act) + "_" + std::to_string(level);
    // The test folder goes before the bundle, unlike in the other modes. Act 2, level 3 and
    // segment 1 give Act_2_Test_1/Story_2_3, then the bundle's map, then Act_2/Story_2_3. No other
    // map steps in after that, so the result can be null.
    Object* map = FromResources(folder + "_Test_" + std::to_string(segment) + name, controller);
    if (!map) map = MapFromBundle(GameMode::StoryMode, act, level, controller);
    if (!map) map = FromResources(folder + name, controller);
    if (!map) SimpleLog::LogWarning("Map not found in Resources: " + folder + name);
    return map;
}
// Here act is the number of the pack: pack 2 and level 3 lead to Act_2/Challenge_2_3.
Object* LoadMapChallenge(int act, int level) {
    const std::string pack = std::to_string(act);
    return LoadMap(GameMode::Challenge, act, level, "LevelDesign/Level/ChallengeMode/Act_" + pack,
                   "Challenge_" + pack + "_" + std::to_string(level), "MissionChallengeModeController");
}
Object* LoadMapStrike(int level) {
    // This mode has no acts, so the bundle is asked with act 0 and the path uses the level alone:
    // level 7 is Strike_7.
    return LoadMap(GameMode::Strike, 0, level, "LevelDesign/Level/StrikeMode", "Strike_" + std::to_string(level),
                   "MissionStrikeModeController");
}
Object* LoadMapSurvival(int level) {
    return LoadMap(GameMode::Survival, 0, level, "LevelDesign/Level/SurvivalMode", "Survival_" + std::to_string(level),
                   "MissionSurvivalModeController");
}
Object* LoadMapArena(int level) {
    const char* const controller = "MapArenaController";
    const std::string path = "LevelDesign/Level/Arena/Arena_";
    Object* map = MapFromBundle(GameMode::Arena, 0, level, controller);
    if (!map) map = FromResources(path + std::to_string(level), controller);
    // A level without a map gets the first arena and not a random one. Level 4 tries the bundle,
    // Arena_4 and then Arena_1, and a miss isn't logged here.
    return map ? map : FromResources(path + "1", controller);
}

// ---- stats

Shared<HeroModel> LoadHeroBaseConfig(const Text& nameCode) { return DBHelper::GetHeroByNameCode(nameCode); }
Shared<ZombieModel> LoadZombieBaseConfig(const Text& nameCode) { return DBHelper::GetZombieModelByNameCode(nameCode); }

}
