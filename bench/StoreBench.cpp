// The database against plain SQLite calls for the same rows.
#include <benchmark/benchmark.h>

#include "NewGame.h"

namespace {

// Both save benchmarks take their tables from here, so they write the same ones.
std::vector<const Table*> ConfigurationTables() {
    std::vector<const Table*> tables;
    for (const Table* table : Table::All())
        if (!DBService::IsPlayerData(*table)) tables.push_back(table);
    return tables;
}

// The close is inside the timed loop, so the figure covers a close and an open; making the game is
// not in it.
void OpenSeededDatabase(benchmark::State& state) {
    const NewGame game;
    for (auto _ : state) {
        Database::Close();
        Database::Open(game.File(), kSeed);
    }
}
void OpenSeededDatabase_Plain(benchmark::State& state) {
    const NewGame game;
    // The game's own connection is closed first, so that the plain one doesn't work beside it.
    Database::Close();
    for (auto _ : state) {
        const PlainSqlite database(game.File());
        // SQLite reads a file's schema only when a statement needs it. Without this query the loop
        // would time little more than getting a handle.
        sqlite3_stmt* tables = database.Prepare("select count(*) from sqlite_master");
        sqlite3_step(tables);
        sqlite3_finalize(tables);
    }
}

constexpr int kLookups = 10'000;

// The ids come from a list that is read before the clock starts, and the loop goes round them. The
// list must not be empty, as the index is taken modulo its size.
void LookUpCachedRows(benchmark::State& state) {
    const NewGame game;
    const auto weapons = DBHelper::GetList<DBWeaponConfig>();
    for (auto _ : state)
        for (int i = 0; i < kLookups; i++)
            benchmark::DoNotOptimize(DBHelper::GetItemById<DBWeaponConfig>(weapons[i % weapons.size()]->weaponId));
}
// The statement is prepared once, outside the loop, so the figure holds binding, stepping and
// reading but no parsing of SQL.
void LookUpCachedRows_Plain(benchmark::State& state) {
    const NewGame game;
    const auto weapons = DBHelper::GetList<DBWeaponConfig>();
    const PlainSqlite database(game.File());
    sqlite3_stmt* select = database.Prepare("select * from DBWeaponConfig where weaponId = ?");
    for (auto _ : state)
        for (int i = 0; i < kLookups; i++) {
            // Parameters are counted from 1, while columns are counted from 0.
            sqlite3_bind_int(select, 1, weapons[i % weapons.size()]->weaponId);
            sqlite3_step(select);
            benchmark::DoNotOptimize(sqlite3_column_int(select, 0));
            // A statement that has been stepped must be reset before it takes a new value;
            // otherwise the next bind fails.
            sqlite3_reset(select);
        }
    sqlite3_finalize(select);
}

// The rows are read before the clock starts. Each iteration then replaces them with themselves, so
// it finds the tables as the one before did and has the same work to do.
void SaveAllConfiguration(benchmark::State& state) {
    const NewGame game;
    std::vector<std::pair<const Table*, std::vector<Row<CachableObject>>>> all;
    for (const Table* table : ConfigurationTables()) all.emplace_back(table, TableRows(Database::Get(), *table).Read());
    for (auto _ : state)
        for (const auto& [table, rows] : all) {
            // One transaction for each table, as in the plain version, so both pay for the same
            // number of commits.
            Transaction one;
            const TableRows stored(Database::Get(), *table);
            stored.DeleteAll();
            for (const auto& row : rows) stored.InsertOrReplace(*row);
            one.Commit();
        }
}
// The same deletes and inserts through SQLite alone. Statements and copies of the rows are
// prepared for each table before timing, and freed by hand after it.
void SaveAllConfiguration_Plain(benchmark::State& state) {
    const NewGame game;
    const PlainSqlite database(game.File());
    // This setting belongs to a connection, not to the file, so it has to be made here. It decides
    // how often SQLite waits for the disk, which weighs on the timings.
    database.Run("pragma synchronous = normal");
    struct Stored {
        sqlite3_stmt *clear, *insert;
        std::vector<std::vector<sqlite3_value*>> rows;
    };
    std::vector<Stored> all;
    for (const Table* table : ConfigurationTables()) {
        const std::string name = table->Name();
        // One mark for each column: a table of three gives "?,?,?". The first is written here, so
        // the loop starts at 1.
        std::string marks = "?";
        for (std::size_t i = 1; i < table->Columns().size(); i++) marks += ",?";
        Stored stored{database.Prepare("delete from " + name),
                      database.Prepare("insert into " + name + " values(" + marks + ")"),
                      {}};
        sqlite3_stmt* select = database.Prepare("select * from " + name);
        // A column's value is valid only until the next step, so each one is duplicated. The
        // copies belong to this function and are released at its end.
        while (sqlite3_step(select) == SQLITE_ROW) {
            auto& row = stored.rows.emplace_back();
            for (int i = 0; i < sqlite3_column_count(select); i++)
                row.push_back(sqlite3_value_dup(sqlite3_column_value(select, i)));
        }
        sqlite3_finalize(select);
        all.push_back(std::move(stored));
    }
    // Neither statement returns rows, so a single step carries it out; the reset makes it ready
    // for the next run.
    const auto run = [](sqlite3_stmt* statement) {
        sqlite3_step(statement);
        sqlite3_reset(statement);
    };
    for (auto _ : state)
        for (const Stored& stored : all) {
            database.Run("begin");
            run(stored.clear);
            for (const auto& row : stored.rows) {
                for (int i = 0; i < static_cast<int>(row.size()); i++) sqlite3_bind_value(stored.insert, i + 1, row[i]);
                run(stored.insert);
            }
            database.Run("commit");
        }
    // Statements have to be finalized before their connection closes, and the database object goes
    // only when the function returns.
    for (const Stored& stored : all) {
        sqlite3_finalize(stored.clear);
        sqlite3_finalize(stored.insert);
        for (const auto& row : stored.rows) std::ranges::for_each(row, sqlite3_value_free);
    }
}

}

BENCHMARK(OpenSeededDatabase)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenSeededDatabase_Plain)->Unit(benchmark::kMillisecond);
BENCHMARK(LookUpCachedRows)->Unit(benchmark::kMillisecond);
BENCHMARK(LookUpCachedRows_Plain)->Unit(benchmark::kMillisecond);
BENCHMARK(SaveAllConfiguration)->Unit(benchmark::kMillisecond);
BENCHMARK(SaveAllConfiguration_Plain)->Unit(benchmark::kMillisecond);
