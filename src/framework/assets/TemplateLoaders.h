#pragma once
#include "engine/core/Object.h"
#include "framework/rules/GameMode.h"

struct HeroModel;
struct WeaponModel;
struct ZombieModel;
enum class HeroClass : std::int32_t;
enum class BossClass : std::int32_t;
enum class EnemyClass : std::int32_t;

// Templates, found by the names of what they are: in a download first when those are in use, then in assets/. A missing
// one, or one without the class that is named here, is none. The registry in GamePrefabManager.h keeps those of a
// fight ready.
namespace GameUtils {

Object* LoadPrefabUI(const Text& name, const Text& path);
Object* LoadCharacterTutorial(const Text& name); // else the default speaker

// ---- fighters
Object* LoadPrefabHero(const HeroModel& heroData);               // HeroController
Object* LoadHeroPose(HeroClass heroClass, const Text& nameCode); // HeroAnimHolder
std::shared_ptr<HeroModel> CreateVizaduzOvuModel();              // the jet counts as a hero
Object* LoadPrefabShip();                                        // its HeroController
Object* LoadPrefabZombie(EnemyClass enemyClass);                 // ZombieController
Object* LoadPrefabBoss(BossClass bossClass);                     // ZombieController
Object* LoadPrefabEnemyGroup(EnemyClass enemyClass);             // EnemyGroupController
Object* LoadPrefabBossGroup(BossClass bossClass);                // EnemyGroupController
Object* LoadPrefabZombiePose(EnemyClass enemyClass, BossClass bossClass);
Object* LoadPrefabTrap(const Text& nameCode); // TrapController

// ---- what a weapon fires: its own, else that of its kind of bullet, else the repeater's
Object* LoadPrefabBullet(const WeaponModel& weapon);                  // BulletController
Object* LoadPrefabCritBullet(const WeaponModel& weapon);              // BulletController
Object* LoadPrefabBulletFireEffect(const WeaponModel& weapon);        // GunFireEffect
Object* LoadPrefabBulletFireEffectSpecial(const WeaponModel& weapon); // GunFireEffect; only its own
Object* LoadPrefabBulletImpactEffect(const WeaponModel& weapon);      // GunImpactEffect
Object* LoadPrefabBulletDamEffect(const WeaponModel& weapon);         // GunDamEffect

// ---- maps. Where a strike, survival or challenge has none of its own, any of its mode (and pack) serves.
Object* LoadMapStory(int act, int level);     // MissionStoryModeController
Object* LoadMapChallenge(int act, int level); // MissionChallengeModeController
Object* LoadMapStrike(int level);             // MissionStrikeModeController
Object* LoadMapSurvival(int level);           // MissionSurvivalModeController
Object* LoadMapArena(int level);              // MapArenaController; else the first

// ---- stats as configured, the caller's own
std::shared_ptr<HeroModel> LoadHeroBaseConfig(const Text& nameCode);
std::shared_ptr<ZombieModel> LoadZombieBaseConfig(const Text& nameCode);

}
