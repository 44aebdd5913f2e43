/*
 * Sums up a reward for its presentation: the highest rarity, whether one weapon came without the
 * other rewards it checks, and whether a legendary hero's shards are among it.
 */
#include "data/models/ChestResultData.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "engine/values/Number.h"

int ChestResultData::GetMaxRarity() const {
    // Stays 0 when there are no items or none of them is configured.
    int highest = 0;
    for (const auto& weapon : listWeapons)
        if (const auto config = DBHelper::GetWeaponById(weapon->weapon_ref_id))
            highest = std::max(highest, config->rarity);
    for (const auto& gear : listGears)
        if (const auto config = DBHelper::GetGearConfigById(gear->gear_ref_id))
            highest = std::max(highest, config->rarity);
    return highest;
}

bool ChestResultData::HasOnlyOneWeapon() const {
    if (gold > 0 || exp > 0 || ruby > 0 || trophy > 0 || arena_token > 0) return false;
    // The sizes are added up, and a sum other than 0 turns into true.
    const bool hasOthers = listGears.size() + listShards.size() + listBadges.size() + listChest.size() + tokens.size();
    return !hasOthers && listWeapons.size() == 1;
}

bool ChestResultData::HasHeroShardLegend() const {
    return std::any_of(shard_inc.begin(), shard_inc.end(), [](const auto& shard) {
        // Only the hero ids count here, not the amounts; a key that isn't a number is looked up as
        // hero 0.
        return DBHelper::GetHeroRarity(ReadInt(shard.key).value_or(0)) == static_cast<int>(ItemRarity::Legendary);
    });
}
