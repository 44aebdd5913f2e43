#pragma once
#include "data/models/GearModel.h"
#include "data/models/WeaponModel.h"
#include "data/records/CombatConfig.h"
#include "data/records/PlayerInventory.h"

// Weapons and gear: their rows and the models made of them. A missing row is none.
namespace DBHelper {

// ---- configuration
Row<DBWeaponConfig> GetWeaponById(int weaponId);
Row<DBGearConfig> GetGearConfigById(int gearId);
Rows<DBWeaponConfig> GetWeaponConfigs();
Rows<DBGearConfig> GetGearConfigs();
void SaveWeaponConfigs(const Rows<DBWeaponConfig>& weapons);
void SaveGearConfigs(const Rows<DBGearConfig>& gears);

// ---- owned items
Row<DBPlayerWeapon> getDBPlayerWeaponByUId(const Text& uid);
Row<DBPlayerGear> getDBPlayerGearByUId(const Text& uid);
Rows<DBPlayerWeapon> GetPlayerWeapons();
Rows<DBPlayerGear> GetPlayerGears();
void SavePlayerWeapons(const Rows<DBPlayerWeapon>& weapons); // all of them
void SavePlayerGears(const Rows<DBPlayerGear>& gears);
void DeleteWeaponIds(const List<Text>& uids);
void DeleteGearIds(const List<Text>& uids);

// ---- models of configured items, new ones with each call
Shared<WeaponModel> GetWeaponFromDBConfig(const Row<DBWeaponConfig>& config);
Shared<GearModel> GetGearFromGearConfig(const Row<DBGearConfig>& config);
Shared<WeaponModel> GetWeaponConfig(int weaponId);
Shared<GearModel> GetGearConfig(int gearId);
Shared<WeaponModel> GetWeaponConfigByNameCode(const Text& nameCode);
List<Shared<WeaponModel>> GetAllConfigWeaponModels();
List<Shared<GearModel>> GetAllConfigGearModels();
List<Shared<WeaponModel>> GetListWeaponForHeroClass(HeroClass heroClass);
GearStatSupport getGearSupport(const Text& key, float value);

// ---- models of owned items, new ones with each call, ...
Shared<WeaponModel> GetWeaponFromPlayerWeapon(const Row<DBPlayerWeapon>& weapon);
Shared<GearModel> GetGearFromPlayerGear(const Row<DBPlayerGear>& gear);
Shared<WeaponModel> GetPlayerWeaponByUId(const Text& uid);
inline Shared<WeaponModel> GetWeaponFromPlayerWeaponId(const Text& uid) { return GetPlayerWeaponByUId(uid); }
Shared<GearModel> GetPlayerGearByUId(const Text& uid);
List<Shared<WeaponModel>> GetListPlayerWeapons();
List<Shared<GearModel>> GetListPlayerGears();
List<Shared<GearModel>> GetListGearForHeroClass(HeroClass heroClass);
List<Shared<GearModel>> GetListGearForHero(HeroClass heroClass);
List<Shared<GearModel>> GetListGearForHero(HeroClass heroClass, GearType gearType);
// ... but for these, which are kept: clone one before changing it.
List<Shared<WeaponModel>> GetAllPlayersWeaponModels();
List<Shared<GearModel>> GetAllPlayersGearModels();

// ---- items to give, as rewards list them
WeaponItem GetWeaponItemFromDBConfig(const DBWeaponConfig& config, int rarity, int level);
GearItem GetGearItemFromDBConfig(const DBGearConfig& config, int rarity, int level);
List<WeaponItem> GetAllConfigWeaponItems(int rarity, int level);
List<GearItem> GetAllConfigGearItems(int rarity, int level);

}

namespace GameUtils {
Shared<WeaponModel> LoadDefaultWeapon(HeroClass heroClass); // what a hero holds who has none
}
