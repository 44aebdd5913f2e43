#pragma once
#include <utility>

#include "data/models/HeroModel.h"

// How strong the player's heroes are, and their best items.
namespace HeroUtils {

// ---- power: with the best items that the player owns, or with those that are worn. 0 for a hero who isn't owned.
float CalcMaxPower(const HeroModel& hero);
float CalcCurrentPower(const HeroModel& hero);
// Computing stats refills a hero's lists, which plain clones share; this one has its own.
Shared<HeroModel> OwnCopy(const HeroModel& hero);

using HeroOfPower = std::pair<float, Shared<HeroModel>>;
HeroOfPower FindBestHero(int heroClass = -1); // by the greatest power; of any class below 0; none: 0
HeroOfPower FindCurrentBestHero();            // by the current power
// Whom the hero room selects for a mission: the last owned hero of the class it asks for, else the strongest.
Shared<HeroModel> FindFirstChoice(int heroClass);
std::pair<float, float> TotalPower(); // the sum of all current ones, and the greatest

// Panels ask for the best power of a class often; the home scene works it out anew.
void CalculateCachePower();
float GetCachePower(int hero_class); // 0: not known
void SetCachePower(int hero_class, float power);

List<int> GetUnlockedClass();
bool CheckIsUnlockClass(int heroClass); // does the player own a hero of it?

// ---- items. What a hero wears counts, and wins over equally strong ones.
List<Shared<WeaponModel>> GetListWeaponForHero(const HeroModel& hero, bool excludeEquipped); // without other heroes'
List<Shared<GearModel>> GetListGearForHero(const HeroModel& hero, GearType slotType, bool excludeEquipped);
Shared<WeaponModel> FindBestWeapon(const HeroModel& hero, bool excludeEquipped);
Shared<WeaponModel> FindBestWeapon(const HeroModel& hero, const List<Shared<WeaponModel>>& weapons);
Shared<GearModel> FindBestGear(const HeroModel& hero, GearType slotType, bool excludeEquipped);
Shared<GearModel> FindBestGear(const HeroModel& hero, GearType slotType, const List<Shared<GearModel>>& gears);

}
