#include "backend/TaskCreator.h"

#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Heroes.h"
#include "engine/json/Json.h"
#include "engine/values/Number.h"

REFLECT(DecomposeData, weapon_list, gear_list)

namespace TaskCreator {

// The facade makes up rows that are missing; those have no id yet.
template <class T>
static bool IsStored(const Row<T>& row) {
    return row && row->id;
}
template <class T>
static Text Alone(const Row<T>& row) { // the backend expects a list of them
    return IsStored(row) ? Text(json::ToTextWithoutZones(Rows<T>{row})) : nullptr;
}

Text CurrentGameData(const Text&) {
    const auto gameData = DBHelper::GetGameData();
    return gameData ? Text(json::ToText(gameData)) : nullptr;
}
Text CurrentArena(const Text&) { return json::ToText(DBHelper::GetPlayerArena(false)); }
Text CurrentHero(const Text& uid) { return Alone(DBHelper::GetDBPlayerHeroById(uid)); }
Text CurrentHeroEquipment(const Text& heroUid) { return Alone(DBHelper::LoadHeroEquipment(heroUid)); }
Text CurrentHeroShard(const Text& heroId) {
    const int id = ParseNumber<int>(heroId).value_or(0);
    return id > 0 ? Alone(DBHelper::GetHeroShard(id)) : nullptr;
}
Text CurrentDailyGift(const Text& type) {
    const auto gift = DBHelper::GetPlayerDailyGift(type);
    return IsStored(gift) ? Text(json::ToTextWithoutZones(gift)) : nullptr;
}

void AddDecomposeItems(const List<Text>& listGears, const List<Text>& listWeapons) {
    AddTaskDecomposeItem({.weapon_list = listWeapons.Clone(), .gear_list = listGears.Clone()});
}

void UpdateReward(const BaseRewardData& reward) {
    AddTaskUpdateGameData();
    if (!reward.chests.empty()) AddTaskUpdateChest(reward.chests);
    if (!reward.weapons.empty()) AddTaskUpdateWeapon(reward.weapons);
    if (!reward.gears.empty()) AddTaskUpdateGear(reward.gears);
    for (const auto& hero : reward.unlock_heros) AddTaskUpdateHeroId(hero->uid);
    for (const auto& shard : reward.shards) AddTaskUpdateHeroShardID(std::to_string(shard->hero_ref_id));
}

}
