#include "economy/items/ItemActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Currencies.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/ToCome.h"
#include "economy/items/NewItems.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "services/analytics/GameTracking.h"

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

static std::optional<Refusal> CheckPrice(const DBGameData& save, const ItemUpgradeConfig& price) {
    constexpr int kLeastGold = 100; // what the player must have, even for less
    const int gold = std::max(price.gold_price, kLeastGold);
    if (save.gold < gold) return LackOfGold(ErrorCode::ROOM_NOT_ENOUGH_GOLD, gold - save.gold);
    const int material = save.material ? save.material->m : 0;
    if (material < price.material) return Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_MATERIAL};
    if (save.ruby < price.ruby_price) return LackOfRubies(ErrorCode::RUBY_NOT_ENOUGH, price.ruby_price - save.ruby);
    return std::nullopt;
}
static void Pay(const Row<DBGameData>& save, const ItemUpgradeConfig& price) {
    constexpr char kLocation[] = "upgrade_weapon";
    DBHelper::DecreaseGold(save, price.gold_price, kLocation);
    DBHelper::DecreaseRuby(save, price.ruby_price, kLocation);
    if (price.material > 0) GameTracking::Decrease(*save, "material", save->material->m, price.material, kLocation);
    KeepGameData(save);
}

template <class Item>
static UpgradeItemResponse Upgrade(const Row<Item>& item, const ItemUpgradeConfig& price, UpgradeItemData answer,
                                   const TaskCreator::Change<Rows<Item>>& tellBackend) {
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    if (const auto refusal = CheckPrice(*save, price)) return *refusal;
    Pay(save, price);
    DailyMissionUtils::RecordUpgradeGear(item->uid);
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
    if (row->level >= DBHelper::MAX_SKILL_LEVEL) return Refusal{ErrorCode::EQUIPMENT_SKILL_MAX_LEVEL};
    int& points = GameTracking::CountersOf(*save).skillpoint;
    if (points < price.skill_point_cost) return Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_SKILL_POINT};

    GameTracking::Decrease(*save, "skill_point", points, price.skill_point_cost, "upgrade_skill");
    row->level = std::max(row->level, 0) + 1;
    DBHelper::SavePlayerHeroSkill(row);
    KeepGameData(save);
    return all.Commit(Done<UpgradeSkillResponse>(
        {.skill_namecode = row->name_code, .level = row->level, .skill_point_cost = price.skill_point_cost}));
}

}
