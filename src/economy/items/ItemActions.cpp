/*
 * Gives a bonus weapon and raises the levels of weapons, gear and skills. Weapons and gear share
 * the Upgrade template, which is handed the row, the price, a half-filled answer and the backend
 * task for its kind. The public functions open the transaction, find the row and commit. Prices
 * come from the caller, and a shortage is reported before anything is changed.
 */
#include "economy/items/ItemActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/items/ItemCosts.h"
#include "economy/items/NewItems.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"

namespace OfflineLogic {

WatchAdRewardResponse GetBonusWeapon(const WeaponItem& weaponItem) {
    Transaction all;
    if (!DBHelper::GetWeaponById(weaponItem.weapon_id)) return Refusal{ErrorCode::INVENTORY_WEAPON_NOT_FOUND};
    WatchAdRewardData result;
    result.weapons = {NewItems::Weapon(weaponItem.weapon_id, weaponItem.level)};
    DBHelper::AddNewItems(result.weapons);
    TaskCreator::AddTaskUpdateWeapon(result.weapons);
    return all.Commit(Done<WatchAdRewardResponse>(result));
}

// The player must have some gold even where the price is less.
static std::optional<Refusal> CheckPrice(ItemUpgradeConfig upgrade) {
    constexpr int kLeastGold = 100;
    // Only this function's own copy is raised, and Upgrade pays the original price: an upgrade for
    // 30 gold needs 100 in hand but takes 30.
    upgrade.gold_price = std::max(upgrade.gold_price, kLeastGold);
    return HeroUtils::PriceOf(upgrade).Check({.gold = ErrorCode::ROOM_NOT_ENOUGH_GOLD});
}

template <class Item>
static UpgradeItemResponse Upgrade(const Row<Item>& item, const ItemUpgradeConfig& price, UpgradeItemData answer,
                                   const TaskCreator::Change<Rows<Item>>& tellBackend) {
    if (const auto lack = CheckPrice(price)) return *lack;
    HeroUtils::PriceOf(price).Pay("upgrade_weapon");
    KeepGameData(DBHelper::GetGameData());
    DailyMissionUtils::RecordUpgradeGear(item->uid);
    // Raises the row and copies the new level into the answer at once: 4 becomes 5 in both. The
    // row must be raised before it is saved and passed to the backend.
    answer.new_level = ++item->level;
    DBHelper::AddNewItem(item);
    tellBackend({item});
    return Done<UpgradeItemResponse>(answer);
}

UpgradeItemResponse UpgradeItem(int slot, const Text& uid, const ItemUpgradeConfig& price) {
    Transaction all;
    if (slot == static_cast<int>(GearType::Weapon)) {
        const auto weapon = DBHelper::getDBPlayerWeaponByUId(uid);
        if (!weapon) return Refusal{ErrorCode::INVENTORY_WEAPON_NOT_FOUND};
        // A refusal from Upgrade also goes through Commit, but it is returned before the first
        // write. The answer carries the same row that Upgrade raises.
        return all.Commit(Upgrade(weapon, price, {.gear_type = GearType::Weapon, .player_weapon = weapon},
                                  TaskCreator::AddTaskUpdateWeapon));
    }
    const auto gear = DBHelper::getDBPlayerGearByUId(uid);
    if (!gear) return Refusal{ErrorCode::INVENTORY_GEAR_NOT_FOUND};
    return all.Commit(
        Upgrade(gear, price, {.gear_type = GearType::Armor, .player_gear = gear}, TaskCreator::AddTaskUpdateGear));
}

UpgradeSkillResponse UpgradeSkill(const HeroSkill& skill, const SkillUpgradeConfig& price) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto row = DBHelper::GetDBPlayerHeroSkillByNamecode(skill.m_NameCode);
    // The limit is tested before the points, so a finished skill is reported as such even to a
    // player without points.
    if (row->level >= DBHelper::MAX_SKILL_LEVEL) return Refusal{ErrorCode::EQUIPMENT_SKILL_MAX_LEVEL};
    const Price points = Price::SkillPoints(price.skill_point_cost);
    if (const auto lack = points.Check()) return *lack;

    points.Pay("upgrade_skill");
    // A stored level below 0 counts as 0, so the first upgrade always leads to level 1.
    row->level = std::max(row->level, 0) + 1;
    DBHelper::SavePlayerHeroSkill(row);
    KeepGameData(save);
    return all.Commit(Done<UpgradeSkillResponse>(
        {.skill_namecode = row->name_code, .level = row->level, .skill_point_cost = price.skill_point_cost}));
}

}
