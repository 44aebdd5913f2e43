/*
 * Reads and saves hero rows and builds HeroModel objects from them. A model starts from its
 * configuration in GetHeroFromConfig, and GetHeroFromPlayerHero lays the player's own state over
 * it. Some getters build new models on each call, while GetAllPlayersHeroModels hands out kept
 * ones from cache_ListHeroes and m_listConfigHeros. Saving equipment or shards therefore stores
 * the row first and then reloads the kept model. The end of the file holds the costs by rarity.
 */
#include "data/facade/Heroes.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/ModelCaches.h"
#include "data/facade/Rows.h"
#include "data/rules/HeroPower.h"
#include "data/tuning/HeroTuning.h"
#include "engine/values/Number.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

// Owned heroes come before the merely configured ones in this list, so the owned model is the one
// found. Null if none passes the test.
template <class Test>
Shared<HeroModel> FirstKept(Test test) {
    const auto heroes = DBHelper::GetAllPlayersHeroModels();
    const auto found = std::ranges::find_if(heroes, [&](const auto& hero) { return test(*hero); });
    return found == heroes.end() ? nullptr : *found;
}

// The configured heroes that aren't among these.
template <class Heroes>
void AddOthers(Heroes& heroes, const Heroes& configured) {
    // Compared by configuration id, because a configured model has no uid. With 1 and 3 owned out
    // of 1 to 4, the models of 2 and 4 are added behind them.
    std::set<int> owned;
    for (const auto& hero : heroes) owned.insert(hero->m_HeroConfigId);
    for (const auto& hero : configured)
        if (!owned.contains(hero->m_HeroConfigId)) heroes.Add(hero);
}

List<Shared<HeroModel>> ModelsOf(const Rows<DBHeroConfig>& configs) {
    auto models = List<Shared<HeroModel>>::Empty();
    for (const auto& config : configs) models.Add(DBHelper::GetHeroFromConfig(config));
    return models;
}

// A kept model holds its own shard row, which would stay the old one after a save.
void ReloadShardOf(int heroId) {
    const auto hero = FirstKept([&](const HeroModel& h) { return h.m_HeroConfigId == heroId; });
    if (hero) hero->ReloadHeroShard();
}

}

namespace DBHelper {

// ---- configuration

Rows<DBHeroConfig> GetListHeroConfigs() { return GetList<DBHeroConfig>(); }
void SaveHeroConfigs(const Rows<DBHeroConfig>& heros) { SaveConfigs(heros); }
// Goes past the rows in memory to DBService and puts the fresh ones in their place.
void ForceReloadHeroConfigs() { memoryCache.AddItems(DBService::GetHeros()); }

Row<DBHeroConfig> GetHeroConfigById(int heroId) {
    return GetFirstWhere<DBHeroConfig>([&](const DBHeroConfig& hero) { return hero.heroId == heroId; });
}
Rows<DBHeroConfig> GetHeroConfigByRarity(int rarity) {
    return GetListWhere<DBHeroConfig>([&](const DBHeroConfig& hero) { return hero.rarity == rarity; });
}
Row<DBHeroConfig> GetHeroConfigByNameCode(const Text& nameCode) {
    return GetFirstWhere<DBHeroConfig>([&](const DBHeroConfig& hero) { return hero.hero_name_code == nameCode; });
}
Rows<DBHeroSkill> getListSkills(int heroId) {
    return GetListWhere<DBHeroSkill>([&](const DBHeroSkill& skill) { return skill.hero_ref_id == heroId; });
}

// ---- owned heroes

Rows<DBPlayerHero> GetListPlayerHeros() { return GetList<DBPlayerHero>(); }
Row<DBPlayerHero> GetDBPlayerHeroById(const Text& uid) { return GetItemByKey<DBPlayerHero>(uid); }
// Player rows carry no name code, so the configuration gives the id to search by. Null if the code
// is unknown or the hero isn't owned.
Row<DBPlayerHero> GetDBPlayerHeroByNamecode(const Text& nameCode) {
    const auto config = GetHeroConfigByNameCode(nameCode);
    return config ? GetFirstWhere<DBPlayerHero>([&](const auto& row) { return row.hero_ref_id == config->heroId; })
                  : nullptr;
}
void SavePlayerHero(const Row<DBPlayerHero>& hero) { AddNewItem(hero); }
void SavePlayerHeros(const Rows<DBPlayerHero>& heros) {
    DBService::SavePlayerHeros(heros);
    memoryCache.SaveConfigs(heros);
    // Comes last, when the new rows are in place, because models built from the old table no
    // longer fit.
    ModelCaches::TableReplaced<DBPlayerHero>();
}

Row<DBHeroEquipment> LoadHeroEquipment(const Text& uid) {
    // A hero without a uid isn't owned and has no equipment, so no query is made.
    return uid.empty() ? nullptr : DBService::GetHeroEquipment(uid);
}
Rows<DBHeroEquipment> GetListHeroEquipment() { return DBService::GetListHeroEquipment(); }
void SaveHeroEquipment(const Row<DBHeroEquipment>& equipment) {
    if (!equipment) return;
    DBService::SaveHeroEquipment(equipment);
    // Stored before this, so that the reload can find the new equipment. An owned hero that isn't
    // kept yet is put into the cache from its row; for an unknown uid the equipment is just
    // stored.
    if (const auto hero = cache_ListHeroes.Find(equipment->hero_uid))
        hero->ReloadHeroEquipment();
    else if (const auto row = GetDBPlayerHeroById(equipment->hero_uid))
        cache_ListHeroes.Set(row);
}

Row<DBHeroShard> GetHeroShard(int heroId) {
    if (auto known = GetItemById<DBHeroShard>(heroId)) return known;
    // The new row isn't stored, so looking at a hero leaves no trace; it lasts once SaveHeroShard
    // gets it.
    const auto shard = std::make_shared<DBHeroShard>();
    shard->hero_ref_id = heroId;
    shard->playerId = GetPlayerId();
    return shard;
}
void SaveHeroShard(const Row<DBHeroShard>& shard) {
    if (!shard) return;
    AddNewItem(shard);
    ReloadShardOf(shard->hero_ref_id);
}
void SaveHeroShards(const Rows<DBHeroShard>& shards) {
    if (shards.empty()) return;
    AddNewItems(shards);
    // Reloading starts when all rows are stored, so no model is refreshed from a half-saved set.
    for (const auto& shard : shards) ReloadShardOf(shard->hero_ref_id);
}

void UpdateHeroStats() {
    const auto gameData = GetGameData();
    if (!gameData) return;
    const auto [total, best] = HeroUtils::TotalPower();
    // Compared as whole numbers, as the save row keeps them: a rise from 1520.2 to 1520.9 writes
    // nothing.
    const int total_power = ToInt(std::floor(total)), best_hero = ToInt(std::floor(best));
    if (total_power == gameData->total_power && best_hero == gameData->best_hero) return;
    gameData->total_power = total_power;
    gameData->best_hero = best_hero;
    SaveGameData(gameData);
}

// ---- models

Shared<HeroModel> GetHeroFromConfig(const Row<DBHeroConfig>& config) {
    if (!config) return nullptr;
    const auto hero = std::make_shared<HeroModel>();
    hero->m_HeroConfigId = config->heroId;
    hero->m_HeroClass = static_cast<HeroClass>(config->hero_class);
    hero->m_Name = config->hero_name;
    hero->m_NameCode = config->hero_name_code;
    hero->m_Desc = config->desc;
    hero->m_PassiveDesc = config->passive_desc;
    hero->m_Rarity = static_cast<ItemRarity>(config->rarity);
    hero->m_BaseState = config->base_state;
    hero->m_HP = config->base_hp;
    hero->m_Dmg = config->base_dmg;
    hero->m_Crit = config->base_crit;
    hero->m_CritChance = config->crit_chance;
    hero->m_MoveSpeed = config->base_move_speed;
    hero->m_RangeDetect = config->base_range_detect;
    hero->m_REvolve = config->r_evolve;
    hero->m_RLevel = config->r_level;
    hero->m_JumpCount = config->jump_count;
    // Replaces a null map, so that readers of the model find an empty one.
    hero->m_Data = config->data.IsNull() ? Map<Text, float>::Empty() : config->data;
    hero->m_ListSkins.Add(HeroSkin::Default(*hero));
    // The stage of a hero that isn't owned; GetHeroFromPlayerHero overwrites it with the row's.
    hero->m_Evolve = 1;
    for (const auto& row : getListSkills(config->heroId)) {
        const auto skill = GetHeroSkillFromDB(*row);
        // A skill that the game doesn't know is left out, and the hero still loads.
        if (!skill) continue;
        skill->m_HeroName = hero->m_Name;
        // GetHeroSkillLevel needs this code to find the hero; without it a skill stays at the
        // lowest level.
        skill->m_HeroNameCode = hero->m_NameCode;
        skill->m_Class = hero->m_HeroClass;
        hero->m_ListSkill.Add(skill);
    }
    hero->m_HeroShard = GetHeroShard(config->heroId);
    return hero;
}
Shared<HeroModel> GetHeroByNameCode(const Text& nameCode) {
    return GetHeroFromConfig(GetHeroConfigByNameCode(nameCode));
}
// Null if there is no row, or if its configuration is gone.
Shared<HeroModel> GetHeroFromPlayerHero(const Row<DBPlayerHero>& row) {
    const auto hero = row ? GetHeroFromConfig(GetHeroConfigById(row->hero_ref_id)) : nullptr;
    if (!hero) return nullptr;
    hero->m_PlayerHeroUId = row->uid;
    hero->m_Level = row->level;
    hero->m_IsUnlock = true;
    hero->m_Evolve = row->evolve;
    hero->m_BusyStatus = row->busy_status;
    hero->ReloadHeroEquipment();
    // Done here because the levels read while the skills were built came before they knew their
    // hero.
    hero->UpdateSkillLevel();
    return hero;
}
Shared<HeroModel> GetHeroFromPlayerHeroId(const Text& uid) { return GetHeroFromPlayerHero(GetDBPlayerHeroById(uid)); }

// Builds all models anew, owned heroes first; GetAllPlayersHeroModels gives the same kind of list
// from kept models.
List<Shared<HeroModel>> GetListHero() {
    auto heroes = GetListUnlockedHero();
    AddOthers(heroes, ModelsOf(GetListHeroConfigs()));
    return heroes;
}
List<Shared<HeroModel>> GetListUnlockedHero() {
    auto heroes = List<Shared<HeroModel>>::Empty();
    for (const auto& row : GetListPlayerHeros())
        if (auto hero = GetHeroFromPlayerHero(row)) heroes.Add(std::move(hero));
    return heroes;
}
List<Shared<HeroModel>> GetListHeroForClass(HeroClass heroClass) {
    auto heroes = GetListUnlockedHero();
    std::erase_if(heroes.Items(), [&](const auto& hero) { return hero->m_HeroClass != heroClass; });
    return heroes;
}
List<Shared<HeroModel>> GetAllPlayersHeroModels() {
    auto heroes = cache_ListHeroes.All();
    // Built on first use and kept, since making a model for each configured hero reads its skills
    // and shard too.
    if (m_listConfigHeros.empty()) m_listConfigHeros = ModelsOf(GetListHeroConfigs());
    AddOthers(heroes, m_listConfigHeros);
    return heroes;
}

Shared<HeroModel> GetCurrentHero() {
    // The saved choice can be missing or no longer owned. Then the first owned hero takes its
    // place and is saved as the choice; with no hero at all the choice is emptied and the result
    // is null.
    if (auto chosen = GetHeroFromPlayerHeroId(GamePlayerPrefs::GetCurHeroID())) return chosen;
    const auto owned = GetListUnlockedHero();
    const auto first = owned.empty() ? nullptr : owned[0];
    GamePlayerPrefs::SaveCurHeroID(first ? first->m_PlayerHeroUId : "");
    return first;
}

// ---- costs

int GetHeroUnlockShardRequire(int rarity) { return ToInt(GetConfigNumber(Tuning::HERO_UNLOCK_SHARD_REQUIRE, rarity)); }
int GetHeroUnlockShardRequireById(int heroId) { return GetHeroUnlockShardRequire(GetHeroRarity(heroId)); }
int GetHeroRarity(int heroId) {
    const auto hero = GetHeroConfigById(heroId);
    // An unknown hero counts as Rare, so a price can still be given.
    return hero ? hero->rarity : static_cast<int>(ItemRarity::Rare);
}
int GetHeroDisplayRarity(int rarity, int level) {
    // Ten levels show as one rarity more, up to Legendary: rarity 1 at level 25 gives 1 + 2 = 3,
    // unless that is above the limit.
    return std::min(rarity + level / 10, static_cast<int>(ItemRarity::Legendary));
}
int GetRaiseTierHeroShardRequire(int rarity) {
    // There is no tier above Legendary. Without this line the lookup could fall back to the last
    // number in the list and name a price.
    if (rarity == static_cast<int>(ItemRarity::Legendary)) return 0;
    return ToInt(GetConfigNumber(Tuning::RAISE_TIER_HERO_SHARD_REQUIRE, rarity));
}
float GetAscensionHeroRubyCost(int rarity) {
    // A value outside the enum costs as much as rarity 0; the lookup alone would take the last
    // entry for one that is too high.
    const bool isRarity = rarity >= 0 && rarity <= static_cast<int>(ItemRarity::Legendary);
    return GetConfigNumber(Tuning::ASCENSION_HERO_COST_BASE, isRarity ? rarity : 0);
}

}
