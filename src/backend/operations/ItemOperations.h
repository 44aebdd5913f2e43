/*
 * Declares the operations for bonus and rented weapons and for upgrades.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/HeroResponses.h"
#include "backend/records/ItemResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/models/HeroSkill.h"

// Weapons, gear and skills.
namespace APIHelper {
extern Local<WatchAdRewardResponse(const WeaponItem& weaponItem)> GetBonusWeapon;
// The leading :: picks the global type RentWeapon, because the operation of that name hides it
// inside APIHelper once declared.
extern Local<RentWeaponResponse(const ::RentWeapon& price, int weaponId)> RentWeapon;
extern Local<UpgradeItemResponse(int slot, const Text& uid, const ItemUpgradeConfig& price)> UpgradeItem;
extern Local<UpgradeSkillResponse(const HeroSkill& skill, const SkillUpgradeConfig& price)> UpgradeSkill;
}
