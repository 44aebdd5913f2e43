#pragma once
#include "data/models/HeroModel.h"
#include "data/records/CombatConfig.h"

// Heroes: their rows, the models made of them, and what raising them costs. A missing row is none.
namespace DBHelper {

// ---- configuration
Rows<DBHeroConfig> GetListHeroConfigs();
void SaveHeroConfigs(const Rows<DBHeroConfig>& heros);
void ForceReloadHeroConfigs();
Row<DBHeroConfig> GetHeroConfigById(int heroId);
inline Row<DBHeroConfig> getHeroConfig(int heroId) { return GetHeroConfigById(heroId); }
Rows<DBHeroConfig> GetHeroConfigByRarity(int rarity);
Row<DBHeroConfig> GetHeroConfigByNameCode(const Text& nameCode);
Rows<DBHeroSkill> getListSkills(int heroId);

// ---- owned heroes
Rows<DBPlayerHero> GetListPlayerHeros();
Row<DBPlayerHero> GetDBPlayerHeroById(const Text& uid);
Row<DBPlayerHero> GetDBPlayerHeroByNamecode(const Text& nameCode);
void SavePlayerHero(const Row<DBPlayerHero>& hero);
void SavePlayerHeros(const Rows<DBPlayerHero>& heros); // all of them
Row<DBHeroEquipment> LoadHeroEquipment(const Text& uid);
Rows<DBHeroEquipment> GetListHeroEquipment();
void SaveHeroEquipment(const Row<DBHeroEquipment>& equipment);
Row<DBHeroShard> GetHeroShard(int heroId); // a new one when there is none
void SaveHeroShard(const Row<DBHeroShard>& shard);
void SaveHeroShards(const Rows<DBHeroShard>& shards);
void UpdateHeroStats(); // the roster's power, in the save row

// ---- models. Each call makes new ones, which are the caller's, ...
Shared<HeroModel> GetHeroFromConfig(const Row<DBHeroConfig>& config);
Shared<HeroModel> GetHeroByNameCode(const Text& nameCode);
Shared<HeroModel> GetHeroFromPlayerHero(const Row<DBPlayerHero>& hero);
Shared<HeroModel> GetHeroFromPlayerHeroId(const Text& uid);
List<Shared<HeroModel>> GetListHero(); // owned ones first
List<Shared<HeroModel>> GetListUnlockedHero();
List<Shared<HeroModel>> GetListHeroForClass(HeroClass heroClass); // owned ones
Shared<HeroModel> GetCurrentHero();                               // chosen for play; else the first owned one
// ... but for these, which are kept: clone one before changing it. Owned ones first.
List<Shared<HeroModel>> GetAllPlayersHeroModels();

// ---- costs
int GetHeroUnlockShardRequire(int rarity);
int GetHeroUnlockShardRequireById(int heroId);
int GetHeroRarity(int heroId);
int GetHeroDisplayRarity(int rarity, int level);
int GetRaiseTierHeroShardRequire(int rarity);
float GetAscensionHeroRubyCost(int rarity);

}
