#pragma once
#include "backend/records/HeroResponses.h"
#include "backend/records/ItemResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/models/HeroSkill.h"

namespace OfflineLogic {
WatchAdRewardResponse GetBonusWeapon(const WeaponItem& weaponItem);
RentWeaponResponse RentWeapon(const ::RentWeapon& price, int weaponId); // for the hero who is about to play

// A level up. The screen that shows a price asks for it.
UpgradeItemResponse UpgradeItem(int slot, const Text& uid, const ItemUpgradeConfig& price); // 0: a weapon, else gear
UpgradeSkillResponse UpgradeSkill(const HeroSkill& skill, const SkillUpgradeConfig& price);
}
