#pragma once
#include <set>

#include "data/models/GearModel.h"
#include "data/models/WeaponModel.h"

// The items that no hero wears. Their models are the kept ones: clone one before changing it.
namespace Inventory {
struct Items {
    List<Shared<WeaponModel>> weapons;
    List<Shared<GearModel>> gears;
};

std::set<std::string> WornUids();
Items Unworn(std::optional<HeroClass> ofClass = std::nullopt);
Items SelectLowStatItems(); // weaker than what every owned hero of their class wears in their slot
}
