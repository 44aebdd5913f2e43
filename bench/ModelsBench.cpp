// What a start makes of the starter content, against plain SQLite calls for the same rows.
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "data/facade/Heroes.h"
#include "data/state/GameConfigManager.h"

namespace {

// Gives the player one hero for each config, at level 1, with the name code as uid. Both hero
// benchmarks call it before their loops, so they work on the same rows.
void OwnAllHeroes() {
    auto heroes = Rows<DBPlayerHero>::Empty();
    for (const auto& config : DBHelper::GetListHeroConfigs()) {
        const auto& hero = heroes.Add(std::make_shared<DBPlayerHero>());
        hero->uid = config->hero_name_code;
        hero->hero_ref_id = config->heroId;
        hero->level = hero->evolve = 1;
    }
    DBHelper::AddNewItems(heroes);
}

// Fetches each value as text, so that SQLite really reads it, and returns the bytes: a row of 7,
// "gold" and null adds 1 + 4 + 0 = 5.
std::size_t ReadAll(const PlainSqlite& database, const char* table) {
    sqlite3_stmt* rows = database.Prepare(std::string("select * from ") + table);
    std::size_t read = 0;
    while (sqlite3_step(rows) == SQLITE_ROW)
        for (int column = 0; column < sqlite3_column_count(rows); column++)
            if (sqlite3_column_text(rows, column)) read += static_cast<std::size_t>(sqlite3_column_bytes(rows, column));
    // A connection with an open statement can't be closed by sqlite3_close.
    sqlite3_finalize(rows);
    return read;
}

void LoadTuningValues(benchmark::State& state) {
    World world;
    const NewGame game;
    for (auto _ : state) {
        // Otherwise the second iteration would find the rows of the first in memory and measure no
        // reading.
        DBHelper::ClearCache();
        GameConfigManager::getInstance()->LoadInitValues();
    }
}
void LoadTuningValues_Plain(benchmark::State& state) {
    const NewGame game;
    const PlainSqlite database(game.File());
    for (auto _ : state) benchmark::DoNotOptimize(ReadAll(database, "DBGameConfig"));
}

void BuildAllHeroModels(benchmark::State& state) {
    World world;
    const NewGame game;
    OwnAllHeroes();
    for (auto _ : state) {
        DBHelper::ClearCache();
        benchmark::DoNotOptimize(DBHelper::GetAllPlayersHeroModels());
    }
}
void BuildAllHeroModels_Plain(benchmark::State& state) {
    const NewGame game;
    OwnAllHeroes();
    // Declared after the game, so it closes before the game removes the folder. It's opened once
    // the heroes are saved.
    const PlainSqlite database(game.File());
    for (auto _ : state)
        for (const char* table :
             {"DBHeroConfig", "DBHeroSkill", "DBPlayerHero", "DBHeroEquipment", "DBHeroShard", "DBPlayerHeroSkill"})
            benchmark::DoNotOptimize(ReadAll(database, table));
}

}

BENCHMARK(LoadTuningValues)->Unit(benchmark::kMicrosecond);
BENCHMARK(LoadTuningValues_Plain)->Unit(benchmark::kMicrosecond);
BENCHMARK(BuildAllHeroModels)->Unit(benchmark::kMicrosecond);
BENCHMARK(BuildAllHeroModels_Plain)->Unit(benchmark::kMicrosecond);
