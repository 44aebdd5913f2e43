#pragma once
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "data/rules/HeroPower.h"
#include "economy/heroes/HeroActions.h"
#include "economy/items/NewItems.h"

// Raises the new player's hero and a common rifle, level by level, until he just has this power.
inline void GrowHeroTo(int power) {
    const auto isEnough = [&] { return HeroUtils::FindCurrentBestHero().first >= static_cast<float>(power); };
    if (isEnough()) return;
    const auto hero = DBHelper::GetListPlayerHeros()[0];
    const auto rifle = NewItems::Weapon(DBHelper::GetWeaponConfigByNameCode("FieldHand")->m_WeaponConfigId, 1);
    DBHelper::AddNewItem(rifle);
    OfflineLogic::EquipWeapon(hero->uid, rifle->uid);
    while (!isEnough()) {
        hero->level = ++rifle->level;
        DBHelper::SavePlayerHero(hero);
        DBHelper::AddNewItem(rifle);
    }
}
