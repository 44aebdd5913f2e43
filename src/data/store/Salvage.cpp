#include "data/store/Salvage.h"

#include <sqlite3.h>

#include <numeric>

#include "data/store/DBService.h"
#include "engine/resources/Files.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"

namespace fs = std::filesystem;

namespace {

std::string SavePath() { return Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME; }

template <class Work>
bool TryRead(Work&& work) {
    try {
        work();
        return true;
    } catch (const DatabaseError& error) {
        if (Salvage::IsOfTheDisk(error)) throw; // the next start may do better
        return false;
    }
}

std::string Quoted(std::string_view name) { return '"' + std::string(name) + '"'; }

// All but the id. A file of an older build lacks columns, or the whole table. Where a table's name was damaged, its
// second place still tells them.
std::string SharedColumns(Sqlite& database, const Table& table, const char* other) {
    std::string columns;
    TryRead([&] {
        auto shared = database.Prepare(
            "select name from pragma_table_info(?1, ?2) union select name from pragma_table_info(?3, ?2) "
            "intersect select name from pragma_table_info(?1, 'main') where pk = 0");
        shared.Bind(1, Text(table.Name()));
        shared.Bind(2, Text(other));
        shared.Bind(3, Text(Salvage::SecondPlaceOf(table.Name())));
        while (shared.Next()) columns += (columns.empty() ? "" : ", ") + Quoted(shared.AsText(0));
    });
    return columns;
}

// A list that can't be read may have held it.
bool MayBeListed(Sqlite& database, const Table& table, const char* schema) {
    bool isListed = true;
    TryRead([&] {
        auto listed = database.Prepare("select 1 from " + std::string(schema) + ".sqlite_master where name = ?");
        listed.Bind(1, Text(table.Name()));
        isListed = listed.Next();
    });
    return isListed;
}

// The rows of one table around the pages that can't be read.
class Rescue {
public:
    Rescue(Sqlite& database, const Table& table, const std::string& columns)
        : m_Database(database), m_Table(Quoted(table.Name())), m_Columns(columns) {}

    // Whether every row could be read.
    bool CopyAll(const std::string& source) {
        m_Source = "damaged." + Quoted(source) + " not indexed"; // an index may have lost a page, too
        // Nothing fails where a page stands in another one's place, too: its rows come twice, and the others are lost.
        if (TryRead([&] { Copy(""); }))
            return m_Database
                .Prepare("select 1 where (select count(*) from " + m_Source + ") = (select count(*) from main." +
                         m_Table + ")")
                .Next();
        // Around lost pages, and from below 0, where a damaged row number may be.
        for (std::int64_t from = std::numeric_limits<std::int64_t>::min(); CopyFrom(from) && FindNext(from);) {
        }
        return false;
    }

private:
    // For a damaged row number, which another row may have: the second gets a new one, once all others have theirs.
    // For a page that stands in two places: each row comes once. Without the plus SQLite takes the ids for distinct.
    // For a table that is kept twice: the second place replaces what the first one gave.
    void Copy(const std::string& which) {
        m_Database.Run("insert or replace into main." + m_Table + "(id, " + m_Columns +
                       ") select iif(row_number() over (partition by id) = 1, id, null) as number, " + m_Columns +
                       " from (select distinct +id as id, " + m_Columns + " from " + m_Source + which +
                       ") order by number is null");
    }

    // True when an unreadable page has ended it; `from` is then the first id that may be on it.
    bool CopyFrom(std::int64_t& from) {
        std::vector<std::int64_t> ids;
        const bool isCut = !TryRead([&] {
            auto rows = Rows(from);
            while (rows.Next()) ids.push_back(rows.Whole(0));
        });
        // Each by itself: a long one may go on on a lost page.
        for (const std::int64_t id : ids) TryRead([&] { Copy(" where rowid = " + std::to_string(id)); });
        // None are there where the first page is lost: the leaps over it begin at 0.
        from = ids.empty() ? std::max<std::int64_t>(from, 0) : ids.back() + 1;
        return isCut;
    }

    // The first id behind an unreadable page: ever longer leaps over it, then halves of the last one back.
    bool FindNext(std::int64_t& from) {
        constexpr std::int64_t kLongest = std::int64_t{1} << 40;
        const auto isReadable = [&](std::int64_t id) { return TryRead([&] { Rows(id).Next(); }); };
        std::int64_t leap = 1;
        while (!isReadable(from + leap))
            if ((leap *= 2) > kLongest) return false;
        std::int64_t unreadable = from + leap / 2, readable = from + leap;
        while (readable - unreadable > 1) {
            const std::int64_t middle = std::midpoint(unreadable, readable);
            (isReadable(middle) ? readable : unreadable) = middle;
        }
        from = readable;
        return true;
    }

    Sqlite::Statement Rows(std::int64_t from) {
        auto rows = m_Database.Prepare("select rowid from " + m_Source + " where rowid >= ? order by rowid");
        rows.Bind(1, from);
        return rows;
    }

    Sqlite& m_Database;
    std::string m_Table, m_Columns, m_Source;
};

bool CopyRows(Sqlite& database, const Table& table, bool hasOlder) {
    const std::string name = table.Name(), columns = SharedColumns(database, table, "damaged");
    // In the file of an older build it isn't missing; its copy lacks the table, too.
    if (columns.empty())
        return !MayBeListed(database, table, "damaged") && !(hasOlder && MayBeListed(database, table, "older"));
    database.Run("delete from main." + Quoted(name)); // what a seed may bring
    Rescue rescue(database, table, columns);
    return rescue.CopyAll(name) || (Salvage::IsKeptTwice(table) && rescue.CopyAll(Salvage::SecondPlaceOf(name)));
}

bool Attach(const std::string& path, const char* name, Sqlite& to) {
    return TryRead([&] {
        auto attach = to.Prepare("attach ? as " + std::string(name));
        attach.Bind(1, Text(path));
        attach.Run();
    });
}

// What a damaged page has taken may still be as it was at the last start.
void CopyOlderRows(Sqlite& database, const Table& table) {
    const std::string columns = SharedColumns(database, table, "older");
    if (columns.empty()) return;
    const std::string name = Quoted(table.Name());
    const bool isQueue = &table == &Table::Of<DBUpdateTask>();
    // Of the queue only what still waited then.
    const std::string lost = " from older." + name + " where rowid not in (select rowid from main." + name + ")" +
                             (isQueue ? " and status = 0" : "");
    TryRead([&] {
        database.Run("insert into main.OlderRows select '" + std::string(table.Name()) + "', rowid" + lost);
        // The copy may have a page in two places, too.
        database.Run("insert or ignore into main." + name + "(id, " + columns + ") select id, " + columns + lost);
    });
    // The backend may have heard of later changes: it is told how their things are by now.
    if (isQueue) database.Run("update DBUpdateTask set retry_count = 1 where retry_count = 0");
}

}

std::string Salvage::LastOf(const std::string& path) { return path + ".last"; }

bool Salvage::IsOfTheDisk(const DatabaseError& error) {
    const int primary = error.code & 0xff;
    return primary == SQLITE_FULL || primary == SQLITE_IOERR || primary == SQLITE_CANTOPEN ||
           primary == SQLITE_READONLY;
}

bool Salvage::IsKeptTwice(const Table& table) {
    return &table == &Table::Of<DBPlayer>() || &table == &Table::Of<DBGameData>();
}

Salvage::Tables Salvage::CarryPlayerOver(const std::string& damagedPath, Sqlite& to) {
    // In a transaction SQLite writes nothing more once it has met a damaged page.
    to.Run("pragma writable_schema = on"); // else a file that lost its last pages isn't read at all
    const bool isAttached = fs::exists(damagedPath) && Attach(damagedPath, "damaged", to);
    const bool hasOlder = fs::exists(LastOf(damagedPath)) && Attach(LastOf(damagedPath), "older", to);
    to.Run("create table main.OlderRows(name, id)");
    Tables incomplete;
    for (const Table* table : Table::All()) {
        if (!DBService::IsPlayerData(*table) || (isAttached && CopyRows(to, *table, hasOlder))) continue;
        incomplete.push_back(table->Name());
        if (hasOlder) CopyOlderRows(to, *table);
    }
    return incomplete;
}

// For a wrong bit in the name of a table.
void Salvage::CheckForLostTables(const std::string& path, Sqlite& opened) {
    std::vector<const Table*> lacking;
    for (const Table* table : Table::All())
        if (DBService::IsPlayerData(*table) && !MayBeListed(opened, *table, "main")) lacking.push_back(table);
    if (lacking.empty() || !fs::exists(LastOf(path))) return;
    try {
        if (!Attach(LastOf(path), "older", opened)) return;
    } catch (const DatabaseError&) { // the disk refuses the copy, not the game
        return;
    }
    const bool hadOne = std::ranges::any_of(lacking, [&](auto* table) { return MayBeListed(opened, *table, "older"); });
    opened.Run("detach older");
    if (hadOne) throw DatabaseError::Damaged("it has lost a table");
}

// For a wrong bit in a text.
void Salvage::RestoreTexts(Sqlite& opened) {
    const auto isWhole = [](const auto& row) { return dynamic_cast<const UnreadableTexts&>(*row).unreadable.empty(); };
    for (const Table* table : Table::All()) {
        if (!IsKeptTwice(*table) || std::ranges::all_of(TableRows(opened, *table).Read(), isWhole)) continue;
        const std::string name = table->Name();
        TryRead([&] { opened.Run("replace into " + Quoted(name) + " select * from " + Quoted(SecondPlaceOf(name))); });
    }
}

std::set<std::int64_t> Salvage::OlderRowsOf(const Table& table) {
    auto older = Database::Get().Prepare("select id from OlderRows where name = ?");
    older.Bind(1, Text(table.Name()));
    std::set<std::int64_t> ids;
    while (older.Next()) ids.insert(older.Whole(0));
    return ids;
}

void Salvage::KeepLast() {
    const std::string last = LastOf(SavePath()), copy = last + ".new";
    try {
        CopyDatabase(copy);
        fs::rename(copy, last);
    } catch (const std::exception& error) { // the older one stays
        Log::Warning("The save has no new copy: " + std::string(error.what()));
    }
}
void Salvage::ForgetLast() {
    std::error_code ignored;
    fs::remove(LastOf(SavePath()), ignored);
}

void Salvage::CopyDatabase(const std::string& path) {
    Files::Write(path, ""); // with the owner's rights alone
    try {
        auto vacuum = Database::Get().Prepare("vacuum into ?");
        vacuum.Bind(1, Text(path));
        vacuum.Run();
        Files::Flush(path);
    } catch (...) {
        std::error_code ignored;
        fs::remove(path, ignored); // a part of it would fill what is left of the disk
        throw;
    }
}

// ---- what the player must hear of

static constexpr char kNoted[] = "damaged_save"; // the file's path, then the tables

void Salvage::Note(const Damage& damage) {
    std::string lines = damage.keptFile;
    for (const std::string& table : damage.incomplete) lines += "\n" + table;
    Preferences::SetText(kNoted, lines);
}

std::optional<Salvage::Damage> Salvage::Noted() {
    std::istringstream lines(Preferences::GetText(kNoted));
    Damage damage;
    if (!std::getline(lines, damage.keptFile)) return std::nullopt;
    for (std::string table; std::getline(lines, table);) damage.incomplete.push_back(table);
    return damage;
}

void Salvage::Forget() {
    Database::Get().Run("drop table if exists OlderRows");
    Preferences::Delete(kNoted);
}
