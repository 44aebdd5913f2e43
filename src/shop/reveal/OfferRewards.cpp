#include "shop/reveal/OfferRewards.h"

#include "data/facade/Items.h"
#include "economy/items/RandomItemCache.h"
#include "engine/core/Make.h"
#include "engine/resources/Resources.h"
#include "engine/values/Number.h"
#include "framework/objects/ObjectUtils.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemReward.h"

namespace {

template <class T>
T* AddCell(Object& container, const char* path) {
    return Make<T>(Resources::LoadTemplate(path), &container);
}

void AddReward(Object& container, const ItemRewardData& row) {
    auto* cell = OfferMgr::CreateRewardItem(container);
    cell->data = row;
    cell->UpdateUI();
}

struct Counter {
    RewardType type;
    int count;
};
void AddCounters(List<ItemRewardData>& rows, std::initializer_list<Counter> counters) {
    for (const auto& [type, count] : counters)
        if (count > 0) rows.Add({.type = type, .count = count});
}

template <class Chest>
ItemRewardData RowOf(const Chest& chest) {
    const bool isFake = chest.chest_type == "special" && chest.data && !chest.data->fake_type.empty();
    return {.type = RewardType::chest, .count = 1, .chestType = isFake ? chest.data->fake_type : chest.chest_type};
}

template <class Item>
ItemRewardData RowOf(RewardType type, const Item& item) {
    RandomItemCache& drawn = *RandomItemCache::getInstance();
    return {.type = type, .itemId = drawn.GetItemId(item), .count = 1, .level = drawn.GetItemLevel(item)};
}

void AddTokens(List<ItemRewardData>& rows, const Map<Text, int>& tokens) {
    for (const auto& [name, count] : tokens) rows.Add({.type = RewardType::token, .count = count, .tokenName = name});
}

List<ItemRewardData> RowsOf(const ChestResultData& result) {
    auto rows = List<ItemRewardData>::Empty();
    for (const auto& shard : result.listShards)
        if (shard->count > 0)
            rows.Add({.type = RewardType::shard, .itemId = shard->hero_ref_id, .count = shard->count});
    for (const auto& [hero, count] : result.shard_inc)
        if (count > 0) rows.Add({.type = RewardType::shard, .itemId = ReadInt(hero).value_or(0), .count = count});
    for (const auto& chest : result.listChest) rows.Add(RowOf(*chest));
    AddTokens(rows, result.tokens);
    AddCounters(rows, {{RewardType::gold, result.gold},
                       {RewardType::ruby, result.ruby},
                       {RewardType::exp, result.exp},
                       {RewardType::revive, result.revive}});
    if (result.stamina > 0)
        rows.Add({.type = RewardType::stamina, .count = result.stamina, .stamina_type = result.stamina_type});
    AddCounters(rows, {{RewardType::trophy, result.trophy},
                       {RewardType::arena_token, result.arena_token},
                       {RewardType::arena_ticket, result.arena_ticket},
                       {RewardType::shop_token, result.shop_token},
                       {RewardType::material, result.material},
                       {RewardType::skill_point, result.skill_point},
                       {RewardType::bp_token, result.bp_token}});
    for (const BadgeItem& badge : result.listBadges)
        if (badge.num_badge > 0)
            rows.Add({.type = RewardType::badge, .itemId = badge.id_badge, .count = badge.num_badge});
    return rows;
}

}

namespace OfferMgr {

List<ItemRewardData> GetListItemRewardData(const OfferData& bundle) {
    auto rows = List<ItemRewardData>::Empty();
    for (const ShardItem& shard : bundle.shards)
        if (shard.num_shard > 0)
            rows.Add({.type = RewardType::shard, .itemId = shard.id_shard, .count = shard.num_shard});
    for (const BadgeItem& badge : bundle.badges)
        if (badge.num_badge > 0)
            rows.Add({.type = RewardType::badge, .itemId = badge.id_badge, .count = badge.num_badge});
    for (const WeaponItem& weapon : bundle.weapons) rows.Add(RowOf(RewardType::weapon, weapon));
    for (const GearItem& gear : bundle.gears) rows.Add(RowOf(RewardType::gear, gear));
    for (const ChestReward& chest : bundle.chests) rows.Add(RowOf(chest));
    AddTokens(rows, bundle.tokens);
    AddCounters(rows, {{RewardType::gold, bundle.gold},
                       {RewardType::exp, bundle.exp},
                       {RewardType::ruby, bundle.ruby},
                       {RewardType::revive, bundle.revive},
                       {RewardType::stamina, bundle.stamina},
                       {RewardType::trophy, bundle.trophy},
                       {RewardType::material, bundle.material},
                       {RewardType::skill_point, bundle.skill_point},
                       {RewardType::arena_token, bundle.arena_token},
                       {RewardType::bp_token, bundle.bp_token}});
    return rows;
}

void Show(const OfferData& bundle, Object& container, const List<RewardType>& hidden) {
    MyUtils::RemoveAllChildrenObject(container);
    for (const ItemRewardData& row : GetListItemRewardData(bundle))
        if (std::ranges::find(hidden, row.type) == hidden.end()) AddReward(container, row);
}

void ShowOneItem(const std::optional<OfferData>& bundle, ItemReward* cell) {
    if (!bundle || !cell) return;
    const auto rows = GetListItemRewardData(*bundle);
    if (rows.empty()) return;
    cell->data = rows[0];
    cell->UpdateUI();
}

void ShowChestResult(Object& container, const ChestResultData& result) {
    MyUtils::RemoveAllChildrenObject(container);
    for (const auto& weapon : result.listWeapons)
        if (const auto model = DBHelper::GetWeaponFromPlayerWeapon(weapon))
            CreateWeaponItem(container)->SetWeapon(model);
    for (const auto& gear : result.listGears)
        if (const auto model = DBHelper::GetGearFromPlayerGear(gear)) CreateWeaponItem(container)->SetGear(model);
    for (auto* card : container.GetComponentsInChildren<BasicSlotItem>()) card->ShowItemAnim(card->Rarity());
    for (const ItemRewardData& row : RowsOf(result)) AddReward(container, row);
}

ItemReward* CreateRewardItem(Object& container) {
    return AddCell<ItemReward>(container, "Prefabs/UI/Items/ItemReward");
}
BasicSlotItem* CreateWeaponItem(Object& container) {
    return AddCell<BasicSlotItem>(container, "Prefabs/UI/Items/BasicSlotItem");
}

}
