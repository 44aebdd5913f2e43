/*
 * Finds items that no hero wears, and among them those too weak to be of use. WornUids collects
 * the uids from all equipment rows, Unworn filters the player's weapons and gear by them, and
 * SelectLowStatItems compares what is left with the weakest item worn in the same class and slot.
 */
#include "economy/items/Inventory.h"

#include <map>

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "framework/rules/GameDataUtils.h"

namespace Inventory {

namespace {

constexpr GearType kSlots[] = {GearType::Weapon, GearType::Helmet, GearType::Gloves, GearType::Armor,
                               GearType::Bag,    GearType::Belt,   GearType::Boots};
// As the least value it wins every std::min, so one hero with a free slot keeps all items for that
// class and slot from being called low.
constexpr float kEmptySlot = std::numeric_limits<float>::lowest(); // no item is weaker

float PowerIn(const DBHeroEquipment* equipment, GearType slot) {
    const Text uid = MyUtils::GetCurrentGearId(equipment, slot);
    if (uid.empty()) return kEmptySlot;
    // A uid whose item can't be found counts as an empty slot.
    const auto power = [](const auto& item) { return item ? item->CalcPower() : kEmptySlot; };
    return slot == GearType::Weapon ? power(DBHelper::GetPlayerWeaponByUId(uid))
                                    : power(DBHelper::GetPlayerGearByUId(uid));
}

// A class without a hero has no entry.
std::map<std::pair<HeroClass, GearType>, float> WeakestWorn() {
    std::map<std::pair<HeroClass, GearType>, float> weakest;
    for (const auto& hero : DBHelper::GetListUnlockedHero())
        for (const GearType slot : kSlots) {
            const float power = PowerIn(hero->m_HeroEquipment.get(), slot);
            // try_emplace stores the power for the first hero of a class and otherwise returns the
            // existing entry. The reference lets the next line lower it in the map: helmets of 120
            // and 80 leave 80.
            float& least = weakest.try_emplace({hero->m_HeroClass, slot}, power).first->second;
            least = std::min(least, power);
        }
    return weakest;
}

}

std::set<std::string> WornUids() {
    std::set<std::string> worn;
    for (const auto& equipment : DBHelper::GetListHeroEquipment())
        for (const GearType slot : kSlots) worn.insert(MyUtils::GetCurrentGearId(equipment.get(), slot));
    return worn;
}

Items Unworn(std::optional<HeroClass> ofClass) {
    const auto worn = WornUids();
    const auto isListed = [&](HeroClass heroClass, const Text& uid) {
        // Without a class asked for, heroClass is compared with itself, so items of all classes
        // pass.
        return heroClass == ofClass.value_or(heroClass) && !worn.contains(uid);
    };
    Items items;
    for (const auto& weapon : DBHelper::GetAllPlayersWeaponModels())
        if (isListed(weapon->m_HeroClass, weapon->m_PlayerWeaponUId)) items.weapons.Add(weapon);
    for (const auto& gear : DBHelper::GetAllPlayersGearModels())
        if (isListed(gear->m_HeroClass, gear->m_PlayerGearUId)) items.gears.Add(gear);
    return items;
}

Items SelectLowStatItems() {
    const auto weakest = WeakestWorn();
    const auto isLow = [&](const auto& item, GearType slot) {
        const auto worn = weakest.find({item.m_HeroClass, slot});
        // Strictly weaker: against a worn 80, an item of 75 is low and one of 80 is not. Items of
        // a class without a hero are never low, as there is nothing to compare them with.
        return worn != weakest.end() && item.CalcPower() < worn->second;
    };
    const Items unworn = Unworn();
    Items low;
    for (const auto& weapon : unworn.weapons)
        if (isLow(*weapon, GearType::Weapon)) low.weapons.Add(weapon);
    for (const auto& gear : unworn.gears)
        if (isLow(*gear, gear->m_GearType)) low.gears.Add(gear);
    return low;
}

}
