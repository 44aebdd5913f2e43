/*
 * Decides whether a hero, or the heroes' room as a whole, should be highlighted. A hero counts
 * when he can be unlocked, evolved or levelled up, or when the best item found for a slot is not
 * the one he wears.
 */
#include "economy/heroes/HeroNotices.h"

#include "data/facade/Heroes.h"
#include "data/rules/HeroPower.h"
#include "economy/heroes/HeroCosts.h"
#include "framework/rules/GameDataUtils.h"

namespace HeroUtils {

bool ShouldAutoEquip(const HeroModel& hero) {
    if (!hero.m_IsUnlock) return false;
    const auto isWorn = [&](const Text& uid, GearType slot) {
        return uid == MyUtils::GetCurrentGearId(hero.m_HeroEquipment.get(), slot);
    };
    const auto weapon = FindBestWeapon(hero, true);
    // Finding no weapon is no reason for a notice; only a different uid is.
    if (weapon && !isWorn(weapon->m_PlayerWeaponUId, GearType::Weapon)) return true;
    for (GearType slot : {GearType::Helmet, GearType::Gloves, GearType::Armor, GearType::Bag, GearType::Belt}) {
        const auto gear = FindBestGear(hero, slot, true);
        if (gear && !isWorn(gear->m_PlayerGearUId, slot)) return true;
    }
    return false;
}

bool ShouldNoticeHero(const HeroModel& hero) {
    // Asked before m_IsUnlock, since a locked hero with enough shards deserves a notice too.
    if (CanUpgradeHero(hero).can) return true;
    return hero.m_IsUnlock && (CanLevelUpHero(hero).can || ShouldAutoEquip(hero));
}
bool ShouldNoticeHeroRoom() {
    return std::ranges::any_of(DBHelper::GetAllPlayersHeroModels(),
                               [](const auto& hero) { return ShouldNoticeHero(*hero); });
}

}
