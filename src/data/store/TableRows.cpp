/*
 * Moves records between their members in memory and the columns of their SQLite tables, guided by
 * the descriptions in Table. Writing turns members into values through ColumnValues and binds them
 * to statement texts that are built once per table; reading goes through Load, column by column in
 * the same order. A text that a member can't hold is set aside with the row, so that writing the
 * row back doesn't destroy it. The statements name each column, so CompleteTables has to run first
 * on a database that may lack some.
 */
#include "data/store/TableRows.h"

#include "data/store/Salvage.h"
#include "data/store/Transaction.h"
#include "engine/json/Json.h"

using reflect::Kind;
using reflect::Type;

namespace {

std::string Quoted(std::string_view name) { return '"' + std::string(name) + '"'; }

std::string Join(const std::vector<std::string>& parts, const char* between) {
    std::string all;
    for (const std::string& part : parts) all += (all.empty() ? "" : between) + part;
    return all;
}

// ---- members to columns

SqlValue PlainValue(const Type& type, const void* value) {
    switch (type.kind) {
        case Kind::Nullable:
            return type.box->count(value) == reflect::kNull ? SqlValue()
                                                            : PlainValue(*type.item, type.box->at(value, 0));
        case Kind::Float:
            return *static_cast<const float*>(value);
        case Kind::Double:
            return *static_cast<const double*>(value);
        case Kind::Text:
            return *static_cast<const Text*>(value);
        case Kind::Time: {
            const DateTime& time = *static_cast<const DateTime*>(value);
            return Text((time.kind == DateTime::Kind::Local ? time.ToUtc() : time).ToColumn());
        }
        default:
            return reflect::GetWhole(type, value);
    }
}

// An optional member is unset while its box is null, a time while it equals a default DateTime. A
// member without a box, other than a time, counts as set whatever it holds.
bool IsUnset(const Type& type, const void* value) {
    if (type.kind == Kind::Time) return *static_cast<const DateTime*>(value) == DateTime();
    return type.box && type.box->count(value) == reflect::kNull;
}

// A row's members as its columns hold them.
class ColumnValues {
public:
    explicit ColumnValues(const CachableObject& row) : m_Row(row), m_Kept(dynamic_cast<const UnreadableTexts*>(&row)) {}

    SqlValue Of(const Column& column) const {
        const Type& type = *column.field->type;
        const void* value = column.field->In(&m_Row);
        // The kept text goes back only while the member is still unset. If a time column held
        // "soon" and the member stayed unset, an update writes "soon" again; once a time is
        // assigned, that time wins.
        if (const Text* text = KeptText(column); text && IsUnset(type, value)) return *text;
        if (!column.isJson) return PlainValue(type, value);
        if (IsUnset(type, value) && !column.isNeverNull) return nullptr;
        return Text(json::Write(type, value));
    }

private:
    const Text* KeptText(const Column& column) const {
        if (m_Kept)
            for (const auto& [unreadable, text] : m_Kept->unreadable)
                if (unreadable == &column) return &text;
        return nullptr;
    }
    const CachableObject& m_Row;
    const UnreadableTexts* m_Kept;
};

// ---- columns to members

// False when the column holds something that the member can't be.
bool SetPlain(const Type& type, void* value, const Sqlite::Statement& from, int index) {
    switch (type.kind) {
        case Kind::Nullable:
            return SetPlain(*type.item, type.box->add(value), from, index);
        case Kind::Bool:
            *static_cast<bool*>(value) = from.Whole(index) != 0;
            return true;
        case Kind::Float:
            *static_cast<float*>(value) = static_cast<float>(from.Real(index));
            return true;
        case Kind::Double:
            *static_cast<double*>(value) = from.Real(index);
            return true;
        case Kind::Text:
            *static_cast<Text*>(value) = Text(from.AsText(index));
            return true;
        case Kind::Time: {
            const auto time = DateTime::Parse(from.AsText(index));
            if (time) *static_cast<DateTime*>(value) = *time;
            return time.has_value();
        }
        default:
            return reflect::SetWhole(type, value, from.Whole(index));
    }
}

bool SetJson(const Type& type, void* value, std::string_view text) {
    try {
        json::Read(type, value, text);
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

void Load(const Table& table, const Column& column, CachableObject& row, const Sqlite::Statement& from, int index) {
    // Null leaves the member as NewRow made it, so its default stands.
    if (from.IsNull(index)) return;
    const Type& type = *column.field->type;
    void* value = column.field->In(&row);
    if (column.isJson ? SetJson(type, value, from.AsText(index)) : SetPlain(type, value, from, index)) return;
    // Takes out what a failed read may have left in the box, so that the member counts as unset
    // and ColumnValues writes the kept text back.
    if (type.box) type.box->clear(value, true);
    // Columns are kept by address, which KeptText compares. The cast throws std::bad_cast for a
    // row type without UnreadableTexts as a base, so a type whose columns can fail to read needs
    // it.
    dynamic_cast<UnreadableTexts&>(row).unreadable.emplace_back(&column, Text(from.AsText(index)));
    Log::Warning(std::string(table.Name()) + " " + row.getId() + ": " + column.name + " can't be read");
}

// In SQLite, "is" and "is not" also compare nulls, so a condition on a null value finds the rows
// without one; with "=" it would find none.
const char* Operator(Condition::Is is) {
    switch (is) {
        case Condition::Is::AtMost:
            return " <= ?";
        case Condition::Is::AtLeast:
            return " >= ?";
        case Condition::Is::Other:
            return " is not ?";
        default:
            return " is ?";
    }
}

std::string Declaration(const Table& table, const Column& column) {
    std::string text = Quoted(column.name) + " " + table.SqlType(column);
    // The key is recognized by address, here and in the loops below, so Key has to return the
    // element of Columns itself.
    if (&column != &table.Key()) return text;
    return text + (table.IsAutoincrement() ? " primary key autoincrement not null" : " primary key not null");
}

void CreateTable(Sqlite& database, const Table& table) {
    std::vector<std::string> columns;
    for (const Column& column : table.Columns()) columns.push_back(Declaration(table, column));
    database.Run("create table if not exists " + Quoted(table.Name()) + "(" + Join(columns, ", ") + ")");
}

// Keeps a full second copy of a table, which SQLite holds up to date through triggers. A trigger
// runs for each changed row and refills the whole copy, so updating 10 rows of a table of 200
// copies 2000 rows.
void KeepTwice(Sqlite& database, const std::string& table, bool hasNewColumns) {
    const std::string name = Quoted(table), copy = Quoted(Salvage::SecondPlaceOf(table));
    // The triggers' "select *" needs the same columns on both sides, so a copy from before a new
    // column has to be made anew. The triggers belong to the main table and survive the drop.
    if (hasNewColumns) database.Run("drop table if exists " + copy);
    database.Run("create table if not exists " + copy + " as select * from " + name);
    for (const std::string change : {"insert", "update", "delete"})
        database.Run("create trigger if not exists " + Quoted(table + "_" + change) + " after " + change + " on " +
                     name + " begin delete from " + copy + "; insert into " + copy + " select * from " + name +
                     "; end");
}

// Rows of past time frames pile up, and the game only asks for the current one.
void IndexByFrame(Sqlite& database, const Table& table) {
    if (std::ranges::count(table.Columns(), "time_frame", &Column::name) == 0) return;
    const std::string name = table.Name();
    database.Run("create index if not exists " + Quoted(name + "_by_frame") + " on " + Quoted(name) + "(time_frame)");
}

}

// The SQL texts of one table. For a table t with the key id and the columns a and b, update is:
// update "t" set "a" = ?, "b" = ? where "id" = ?. The marks follow the order of Columns, which
// Bind relies on, and an autoincrement key is left out of insert.
struct TableRows::Statements {
    std::string insert, replace, update, remove, select;

    explicit Statements(const Table& table) {
        const std::string name = Quoted(table.Name()), key = Quoted(table.Key().name);
        std::vector<std::string> all, others, allMarks, otherMarks, changes;
        for (const Column& column : table.Columns()) {
            all.push_back(Quoted(column.name));
            allMarks.push_back("?");
            if (&column == &table.Key()) continue;
            others.push_back(all.back());
            otherMarks.push_back("?");
            changes.push_back(all.back() + " = ?");
        }
        const std::string whole = name + "(" + Join(all, ", ") + ") values(" + Join(allMarks, ", ") + ")";
        const std::string keyless = name + "(" + Join(others, ", ") + ") values(" + Join(otherMarks, ", ") + ")";
        insert = "insert into " + (table.IsAutoincrement() ? keyless : whole);
        replace = "insert or replace into " + whole;
        update = "update " + name + " set " + Join(changes, ", ") + " where " + key + " = ?";
        // Without a condition this empties the table: DeleteAll runs it as it is, Delete adds the
        // key first.
        remove = "delete from " + name;
        select = "select " + Join(all, ", ") + " from " + name;
    }
};

// Built for all tables on the first call and not changed after, so the references that TableRows
// objects hold stay valid. A table that Table::All doesn't list makes the lookup throw
// std::out_of_range.
const TableRows::Statements& TableRows::StatementsOf(const Table& table) {
    static const auto s_All = [] {
        std::unordered_map<const Table*, Statements> all;
        for (const Table* each : Table::All()) all.emplace(each, Statements(*each));
        return all;
    }();
    return s_All.at(&table);
}

TableRows::TableRows(Sqlite& database, const Table& table)
    : m_Database(database), m_Table(table), m_Statements(StatementsOf(table)) {}

// Parameters count from 1 without gaps: with the columns id, a and b and the key left out, a is 1
// and b is 2.
void TableRows::Bind(Sqlite::Statement& statement, const CachableObject& row, bool withKey) const {
    const ColumnValues values(row);
    int index = 0;
    for (const Column& column : m_Table.Columns())
        if (withKey || &column != &m_Table.Key()) statement.Bind(++index, values.Of(column));
}

// Relies on LastId, so it has to run before another insert on the same database.
void TableRows::TakeNewKey(CachableObject& row) const {
    const reflect::Field& key = *m_Table.Key().field;
    const Type& type = *key.type;
    const bool isOptional = type.kind == Kind::Nullable;
    void* id = isOptional ? type.box->add(key.In(&row)) : key.In(&row);
    reflect::SetWhole(isOptional ? *type.item : type, id, m_Database.LastId());
}

void TableRows::Insert(CachableObject& row) const {
    if (!m_Table.IsAutoincrement()) return Write(m_Statements.insert, row);
    // Computed members have to be current before Bind reads them.
    row.UpdateComputed();
    auto statement = m_Database.Prepare(m_Statements.insert);
    Bind(statement, row, /*withKey*/ false);
    statement.Run();
    TakeNewKey(row);
}
void TableRows::InsertOrReplace(CachableObject& row) const { Write(m_Statements.replace, row); }

void TableRows::Write(const std::string& sql, CachableObject& row) const {
    row.UpdateComputed();
    auto statement = m_Database.Prepare(sql);
    Bind(statement, row, /*withKey*/ true);
    statement.Run();
    const reflect::Field& key = *m_Table.Key().field;
    // A null key let SQLite choose the number, which the row now takes over. A whole-number key
    // that was set, even to 0, is left alone.
    if (IsUnset(*key.type, key.In(&row))) TakeNewKey(row);
}

void TableRows::Update(CachableObject& row) const {
    row.UpdateComputed();
    auto statement = m_Database.Prepare(m_Statements.update);
    Bind(statement, row, /*withKey*/ false);
    // The key comes last: of 5 columns, 4 are parameters 1 to 4 and the where clause takes
    // parameter 5.
    statement.Bind(static_cast<int>(m_Table.Columns().size()), ColumnValues(row).Of(m_Table.Key()));
    statement.Run();
}

void TableRows::Delete(const CachableObject& row) const {
    auto statement = m_Database.Prepare(m_Statements.remove + " where " + Quoted(m_Table.Key().name) + " = ?");
    statement.Bind(1, ColumnValues(row).Of(m_Table.Key()));
    statement.Run();
}
void TableRows::DeleteAll() const { m_Database.Run(m_Statements.remove); }

// Conditions are joined with "and". One on level with AtLeast and an atMost of 3 adds: where
// "level" >= ? limit 3. A negative atMost sets no limit, and 0 returns no rows.
std::vector<Row<CachableObject>> TableRows::Read(const std::vector<Condition>& where, int atMost,
                                                 const char* orderBy) const {
    std::string sql = m_Statements.select;
    for (std::size_t i = 0; i < where.size(); i++)
        sql += (i == 0 ? " where " : " and ") + Quoted(where[i].column) + Operator(where[i].is);
    if (orderBy) sql += " order by " + Quoted(orderBy);
    if (atMost >= 0) sql += " limit " + std::to_string(atMost);

    auto statement = m_Database.Prepare(sql);
    for (std::size_t i = 0; i < where.size(); i++) statement.Bind(static_cast<int>(i) + 1, where[i].value);
    std::vector<Row<CachableObject>> rows;
    while (statement.Next()) {
        auto& row = *rows.emplace_back(m_Table.NewRow());
        int index = 0;
        for (const Column& column : m_Table.Columns()) Load(m_Table, column, row, statement, index++);
        row.UpdateComputed();
    }
    return rows;
}

void TableRows::CompleteTables(Sqlite& database) {
    std::set<std::pair<std::string, std::string>> existing;
    auto columns = database.Prepare(
        "select m.name, c.name from sqlite_master m join pragma_table_info(m.name) c where m.type = 'table'");
    while (columns.Next()) existing.emplace(columns.AsText(0), columns.AsText(1));
    columns.Again();

    // A throw before Commit undoes the whole change of the schema, since SQLite's transactions
    // cover table changes, too.
    Transaction all(database);
    for (const Table* table : Table::All()) {
        const std::string name = table->Name();
        const auto lacks = [&](const Column& column) { return !existing.contains({name, column.name}); };
        const bool hasNewColumns = std::ranges::any_of(table->Columns(), lacks);
        if (!existing.contains({name, table->Key().name}))
            CreateTable(database, *table);
        else
            for (const Column& column : table->Columns())
                if (!existing.contains({name, column.name}))
                    database.Run("alter table " + Quoted(name) + " add column " + Declaration(*table, column));
        // Comes after the columns, since time_frame may be one that was just added.
        IndexByFrame(database, *table);
        if (Salvage::IsKeptTwice(*table)) KeepTwice(database, name, hasNewColumns);
    }
    all.Commit();
}
