/*
 * Rates heroes by power and picks their strongest items. CalcMaxPower dresses a copy of a hero in
 * the best items the player owns, while CalcCurrentPower rates the hero as dressed now; the
 * searches for a best hero build on these two. Best powers by class are kept in a cache that
 * changes only through SetCachePower, so it stays as it was until someone calculates it again.
 */
#include "data/rules/HeroPower.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/state/GameConfigManager.h"
#include "engine/core/World.h"
#include "framework/rules/GameDataUtils.h"

namespace {

// Also the cache key under which the best power over all classes is kept.
constexpr int kAnyClass = -1;

// A type of its own, since the World finds a module by its type.
struct PowerByClass : std::map<int, float> {};
PowerByClass& cache_best_power() { return World::Get().Module<PowerByClass>(); }

HeroUtils::HeroOfPower FindBest(int heroClass, float (*power)(const HeroModel&)) {
    // Only a power above 0 replaces this start, so without one the hero stays null and callers
    // must check it. On equal powers the earlier hero is kept.
    HeroUtils::HeroOfPower best{0, nullptr};
    for (const auto& hero : DBHelper::GetListUnlockedHero()) {
        // Any negative class turns the filter off.
        if (heroClass >= 0 && static_cast<int>(hero->m_HeroClass) != heroClass) continue;
        if (const float found = power(*hero); found > best.first) best = {found, hero};
    }
    return best;
}

Text WornUid(const HeroModel& hero, GearType slot) {
    return MyUtils::GetCurrentGearId(hero.m_HeroEquipment.get(), slot);
}

// What the player's other heroes wear.
std::set<Text> WornByOthers(const HeroModel& hero, std::initializer_list<GearType> slots) {
    std::set<Text> worn;
    for (const auto& other : DBHelper::GetAllPlayersHeroModels()) {
        // Compares ids rather than addresses, so a copy of the hero isn't taken for another one.
        if (!other->m_HeroEquipment || other->m_PlayerHeroUId == hero.m_PlayerHeroUId) continue;
        for (GearType slot : slots) worn.insert(WornUid(*other, slot));
    }
    return worn;
}

template <class Item>
bool IsLevelAllowed(const HeroModel& hero, const Item& item) {
    // A level 12 item is refused to a level 10 hero only while EQUIP_REQUIRE_LEVEL is on.
    return item.m_Level <= hero.m_Level || !GameConfigManager::getInstance()->EQUIP_REQUIRE_LEVEL;
}

template <class Item, class Fits>
Shared<Item> Strongest(Shared<Item> worn, const List<Shared<Item>>& items, Fits fits) {
    // The worn item goes first and is beaten only by a strictly stronger one: with 120 worn,
    // another 120 changes nothing and 150 wins. It must fit as well; if nothing does, the result
    // is null.
    auto best = worn && fits(*worn) ? std::move(worn) : nullptr;
    for (const auto& item : items)
        if (fits(*item) && (!best || item->CalcPower() > best->CalcPower())) best = item;
    return best;
}

}

namespace HeroUtils {

// The copy gets empty lists of its own, so what is put into them while its stats are calculated
// stays out of the hero's.
Shared<HeroModel> OwnCopy(const HeroModel& hero) {
    const auto copy = hero.Clone();
    copy->m_ListGear = List<Shared<GearModel>>::Empty();
    copy->m_ListSkill = List<Shared<HeroSkill>>::Empty();
    return copy;
}

float CalcMaxPower(const HeroModel& hero) {
    if (!hero.m_IsUnlock) return 0;
    const auto copy = OwnCopy(hero);
    copy->m_HeroEquipment = nullptr; // else its items would be loaded
    // The searches get `hero`, not the copy, whose equipment was just cleared and no longer tells
    // what is worn. Items on other heroes count too, so two heroes can both be rated with the same
    // weapon.
    copy->m_Weapon = FindBestWeapon(hero, false);
    copy->m_Helmet = FindBestGear(hero, GearType::Helmet, false);
    copy->m_Gloves = FindBestGear(hero, GearType::Gloves, false);
    copy->m_Armor = FindBestGear(hero, GearType::Armor, false);
    copy->m_Bag = FindBestGear(hero, GearType::Bag, false);
    copy->m_Belt = FindBestGear(hero, GearType::Belt, false);
    return copy->CalcStats()->m_TotalPower;
}
float CalcCurrentPower(const HeroModel& hero) { return hero.m_IsUnlock ? OwnCopy(hero)->CalcStats()->m_TotalPower : 0; }

HeroOfPower FindBestHero(int heroClass) { return FindBest(heroClass, CalcMaxPower); }
HeroOfPower FindCurrentBestHero() { return FindBest(kAnyClass, CalcCurrentPower); }
// Takes the last unlocked hero of the class in list order, whatever its power. Without one it
// falls back to the strongest of any class as dressed now, which can still be null.
Shared<HeroModel> FindFirstChoice(int heroClass) {
    Shared<HeroModel> last;
    for (const auto& hero : DBHelper::GetAllPlayersHeroModels())
        if (hero->m_IsUnlock && static_cast<int>(hero->m_HeroClass) == heroClass) last = hero;
    return last ? last : FindCurrentBestHero().second;
}
std::pair<float, float> TotalPower() {
    float total = 0, best = 0;
    for (const auto& hero : DBHelper::GetAllPlayersHeroModels()) { // before they are made, skills count as untrained
        // Locked heroes give 0, so they change neither the sum nor the best.
        const float power = CalcCurrentPower(*hero);
        total += power;
        best = std::max(best, power);
    }
    return {total, best};
}

// Starts at -1, so the overall best is stored first and then each class up to Merc. Every round
// rates the heroes concerned anew, with a search for each slot, so this is far dearer than
// GetCachePower.
void CalculateCachePower() {
    for (int heroClass = kAnyClass; heroClass <= static_cast<int>(HeroClass::Merc); heroClass++)
        SetCachePower(heroClass, FindBestHero(heroClass).first);
}
float GetCachePower(int hero_class) {
    // Uses find because operator[] would add an entry for a class that was only asked about; such
    // a class reads as 0.
    const auto known = cache_best_power().find(hero_class);
    return known == cache_best_power().end() ? 0 : known->second;
}
void SetCachePower(int hero_class, float power) { cache_best_power()[hero_class] = power; }

List<int> GetUnlockedClass() {
    auto classes = List<int>::Empty();
    for (const auto& row : DBHelper::GetListPlayerHeros()) {
        const auto config = DBHelper::getHeroConfig(row->hero_ref_id);
        // Rows whose hero has no configuration are skipped, and a class is listed once however
        // many of its heroes are owned.
        if (config && std::ranges::find(classes, config->hero_class) == classes.end()) classes.Add(config->hero_class);
    }
    return classes;
}
bool CheckIsUnlockClass(int heroClass) {
    const auto classes = GetUnlockedClass();
    // A negative class, which means any class elsewhere, is never unlocked here.
    return heroClass >= 0 && std::ranges::find(classes, heroClass) != classes.end();
}

List<Shared<WeaponModel>> GetListWeaponForHero(const HeroModel& hero, bool excludeEquipped) {
    auto weapons = DBHelper::GetAllPlayersWeaponModels();
    const auto taken = excludeEquipped ? WornByOthers(hero, {GearType::Weapon}) : std::set<Text>();
    std::erase_if(weapons.Items(), [&](const auto& weapon) {
        // Keeps the list's own order, unlike GetListGearForHero, which sorts. Level isn't checked
        // here, so the list can hold weapons that the hero can't wear yet.
        return weapon->m_HeroClass != hero.m_HeroClass || taken.contains(weapon->m_PlayerWeaponUId);
    });
    return weapons;
}
List<Shared<GearModel>> GetListGearForHero(const HeroModel& hero, GearType slotType, bool excludeEquipped) {
    using enum GearType;
    auto gears = DBHelper::GetAllPlayersGearModels();
    const auto taken =
        excludeEquipped ? WornByOthers(hero, {Helmet, Gloves, Armor, Bag, Belt, Boots}) : std::set<Text>();
    std::erase_if(gears.Items(), [&](const auto& gear) {
        return gear->m_GearType != slotType || taken.contains(gear->m_PlayerGearUId);
    });
    // Strongest first; the stable sort leaves gears of equal power in their former order.
    std::ranges::stable_sort(gears, std::greater(), [](const auto& gear) { return gear->CalcPower(); });
    return gears;
}

Shared<WeaponModel> FindBestWeapon(const HeroModel& hero, bool excludeEquipped) {
    return FindBestWeapon(hero, GetListWeaponForHero(hero, excludeEquipped));
}
// The caller's list may be unfiltered, as class and level are checked here. The hero's present
// weapon competes even when the list lacks it.
Shared<WeaponModel> FindBestWeapon(const HeroModel& hero, const List<Shared<WeaponModel>>& weapons) {
    return Strongest(
        DBHelper::GetPlayerWeaponByUId(WornUid(hero, GearType::Weapon)), weapons,
        [&](const WeaponModel& w) { return w.m_HeroClass == hero.m_HeroClass && IsLevelAllowed(hero, w); });
}
Shared<GearModel> FindBestGear(const HeroModel& hero, GearType slotType, bool excludeEquipped) {
    return FindBestGear(hero, slotType, GetListGearForHero(hero, slotType, excludeEquipped));
}
// Works as for weapons, with the slot in place of the class.
Shared<GearModel> FindBestGear(const HeroModel& hero, GearType slotType, const List<Shared<GearModel>>& gears) {
    return Strongest(DBHelper::GetPlayerGearByUId(WornUid(hero, slotType)), gears,
                     [&](const GearModel& g) { return g.m_GearType == slotType && IsLevelAllowed(hero, g); });
}

}
