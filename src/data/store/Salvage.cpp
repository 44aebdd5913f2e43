#include "data/store/Salvage.h"

#include <sqlite3.h>

#include "data/store/DBService.h"
#include "engine/resources/Files.h"

namespace {

bool IsOfTheDisk(const DatabaseError& error) {
    const int primary = error.code & 0xff;
    return primary == SQLITE_FULL || primary == SQLITE_IOERR || primary == SQLITE_CANTOPEN ||
           primary == SQLITE_READONLY;
}

std::string Quoted(std::string_view name) { return '"' + std::string(name) + '"'; }

// A file of an older build lacks columns, or the whole table.
std::string SharedColumns(Sqlite& database, const Table& table) {
    auto shared = database.Prepare(
        "select name from pragma_table_info(?1, 'main') intersect select name from pragma_table_info(?1, 'damaged')");
    shared.Bind(1, Text(table.Name()));
    std::string columns;
    while (shared.Next()) columns += (columns.empty() ? "" : ", ") + Quoted(shared.AsText(0));
    return columns;
}

bool IsListed(Sqlite& database, const Table& table) {
    auto listed = database.Prepare("select 1 from damaged.sqlite_master where name = ?");
    listed.Bind(1, Text(table.Name()));
    return listed.Next();
}

void CopyRows(Sqlite& database, const Table& table) {
    const std::string name = Quoted(table.Name()), columns = SharedColumns(database, table);
    if (columns.empty() && IsListed(database, table)) throw DatabaseError::Damaged(name + " has lost its columns");
    if (columns.empty()) return;
    database.Run("delete from main." + name);
    database.Run("insert into main." + name + "(" + columns + ") select " + columns + " from damaged." + name +
                 " not indexed");
}

}

bool Salvage::CarryPlayerOver(const std::string& damagedPath, Sqlite& to) {
    try {
        to.Run("pragma writable_schema = on"); // else a file that lost its last pages isn't read at all
        auto attach = to.Prepare("attach ? as damaged");
        attach.Bind(1, Text(damagedPath));
        attach.Run();
        if (SharedColumns(to, Table::Of<DBGameData>()).empty()) return false;

        Transaction all(to);
        for (const Table* table : Table::All())
            if (DBService::IsPlayerData(*table)) CopyRows(to, *table);
        return all.Commit(true);
    } catch (const DatabaseError& error) {
        if (IsOfTheDisk(error)) throw; // the next start may do better
        Log::Warning("The player can't be saved from the damaged database: " + std::string(error.what()));
        return false;
    }
}

void Salvage::CopyDatabase(const std::string& path) {
    Files::Write(path, ""); // with the owner's rights alone
    auto vacuum = Database::Get().Prepare("vacuum into ?");
    vacuum.Bind(1, Text(path));
    vacuum.Run();
    Files::Flush(path);
}
