#include <benchmark/benchmark.h>
#include <sqlite3.h>
#include <unistd.h>

#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "engine/resources/Resources.h"

// What a start does with the starter content: the tuning values, and a model of every hero. Beside each, the same rows
// by bare SQLite calls.
namespace {

class Game {
public:
    Game() {
        char name[] = "/tmp/bench-models-XXXXXX";
        m_Folder = ::mkdtemp(name);
        Log::SetSink([](Log::Level, std::string_view) {});
        Open();
        if (DBHelper::GetListPlayerHeros().empty()) OwnAllHeroes();
    }
    ~Game() {
        DBHelper::ClearCache();
        Database::Close();
        std::filesystem::remove_all(m_Folder);
    }
    void Open() {
        Database::Open(m_Folder + "/" + DBService::DB_FILE_NAME,
                       Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    }

private:
    static void OwnAllHeroes() {
        auto heroes = Rows<DBPlayerHero>::Empty();
        for (const auto& config : DBHelper::GetListHeroConfigs()) {
            const auto& hero = heroes.Add(std::make_shared<DBPlayerHero>());
            hero->uid = config->hero_name_code;
            hero->hero_ref_id = config->heroId;
            hero->level = hero->evolve = 1;
        }
        DBHelper::AddNewItems(heroes);
    }

    World m_World;
    std::string m_Folder;
};

// Every column of every row.
std::size_t ReadAll(const char* table) {
    sqlite3_stmt* rows = nullptr;
    const std::string all = std::string("select * from \"") + table + "\"";
    sqlite3_prepare_v2(Database::Get().Handle(), all.c_str(), -1, &rows, nullptr);
    std::size_t read = 0;
    while (sqlite3_step(rows) == SQLITE_ROW)
        for (int column = 0; column < sqlite3_column_count(rows); column++)
            if (sqlite3_column_text(rows, column)) read += static_cast<std::size_t>(sqlite3_column_bytes(rows, column));
    sqlite3_finalize(rows);
    return read;
}

void OpenAndTune(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        DBHelper::ClearCache();
        Database::Close();
        game.Open();
        GameConfigManager::getInstance()->LoadInitValues();
    }
}
BENCHMARK(OpenAndTune)->Unit(benchmark::kMicrosecond);

void OpenAndReadBare(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        Database::Close();
        game.Open();
        benchmark::DoNotOptimize(ReadAll("DBGameConfig"));
    }
}
BENCHMARK(OpenAndReadBare)->Unit(benchmark::kMicrosecond);

void AllHeroModels(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        DBHelper::ClearCache();
        benchmark::DoNotOptimize(DBHelper::GetAllPlayersHeroModels());
    }
}
BENCHMARK(AllHeroModels)->Unit(benchmark::kMicrosecond);

void AllHeroRowsBare(benchmark::State& state) {
    Game game;
    for (auto _ : state)
        for (const char* table :
             {"DBHeroConfig", "DBHeroSkill", "DBPlayerHero", "DBHeroEquipment", "DBHeroShard", "DBPlayerHeroSkill"})
            benchmark::DoNotOptimize(ReadAll(table));
}
BENCHMARK(AllHeroRowsBare)->Unit(benchmark::kMicrosecond);

void StatsOfAHero(benchmark::State& state) {
    Game game;
    const auto hero = DBHelper::GetListUnlockedHero()[0];
    for (auto _ : state) benchmark::DoNotOptimize(hero->CalcStats());
}
BENCHMARK(StatsOfAHero)->Unit(benchmark::kMicrosecond);

}
