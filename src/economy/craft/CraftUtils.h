#pragma once
#include "data/records/PlayerInventory.h"
#include "data/records/ShopConfig.h"
#include "economy/kit/TimedJob.h"

enum class CraftItemType { Weapon, Helmet, Gloves, Armor, Bag, Belt, Boots, Material }; // the slots, and one more

// The numbers of a craft. A "special" recipe has fixed ones, any other has formulas of the workshop's level. Times are
// minutes.
namespace CraftUtils {
int GetMaterialCraftTime(const DBComposeMaterialConfig& recipe);
int GetMaterialAdsReduceTime(const DBComposeMaterialConfig& recipe);
int GetMaterialCraftRuby(const DBComposeMaterialConfig& recipe); // however long it has run
int GetMaterialCraftGold(const DBComposeMaterialConfig& recipe);

int GetGearCraftTime(const DBComposeGearConfig& recipe);
int GetGearAdsReduceTime(const DBComposeGearConfig& recipe);
int GetGearCraftRuby(const DBComposeGearConfig& recipe, int required, int passed);
int GetGearCraftGold(const DBComposeGearConfig& recipe);
int GetGearCraftMaterialRequire(const DBComposeGearConfig& recipe, int gear_slot);

Price PriceOf(const DBComposeMaterialConfig& recipe);
Price PriceOf(const DBComposeGearConfig& recipe, CraftItemType type);

std::pair<int, int> GetGearCrafLevel(); // the lowest and the highest that is drawn
int RandomLevel();
ItemRarity BestRarity(); // that the workshop can make
List<float> GetListRarityRate();
GearType GetCraftGearType(int type); // anything but a gear slot is the weapon
bool isCraftUnlocked();

TimedJob ProgressOf(const DBPlayerComposeMaterial& job, const DBComposeMaterialConfig& recipe);
TimedJob ProgressOf(const DBPlayerComposeGear& job, const DBComposeGearConfig& recipe);
bool HavePendingComplete();

// What owned items give when they are taken apart.
int MaterialOf(const List<Text>& weaponUids, const List<Text>& gearUids);
Price PriceOfMaterial(int material); // in rubies
int MostMaterialForVideo();
}
