/*
 * Turns reflected records into table descriptions and keeps a list of them. Each TABLE line builds
 * a static Table, whose constructor derives the columns, finds the key and enters the table in the
 * list. All and Of read that list, so they are complete only once the static objects of the
 * program have been built.
 */
#include "data/records/Table.h"

#include <algorithm>
#include <stdexcept>

using reflect::Kind;

namespace {
// A static inside the function, because tables in other source files may be built before this
// file's own statics.
std::vector<const Table*>& Registered() {
    static std::vector<const Table*> all;
    return all;
}

// Null or not, an optional number or date is a column of its own kind; a sub-record is JSON.
const reflect::Type& ValueType(const reflect::Type& type) { return type.kind == Kind::Nullable ? *type.item : type; }

// Looks through the optional first: an optional sub-record is JSON, an optional int is not.
bool IsStructured(const reflect::Type& type) {
    const Kind kind = ValueType(type).kind;
    return kind == Kind::List || kind == Kind::Map || kind == Kind::Record;
}
}

Table::Table(const reflect::Record& record, MakeRow makeRow, TableOptions options)
    : m_Record(record), m_MakeRow(makeRow), m_Options(std::move(options)) {
    record.EachField([this](const reflect::Field& field) { AddColumn(field); });
    // Searches the final column names, after renaming, and keeps an index into m_Columns.
    const auto key = std::find_if(m_Columns.begin(), m_Columns.end(), [](const Column& c) { return c.name == "id"; });
    if (key == m_Columns.end()) throw std::logic_error(std::string(record.name) + " has no id");
    m_Key = static_cast<std::size_t>(key - m_Columns.begin());

    auto& all = Registered();
    // Static objects of different files are built in no fixed order; inserting by name makes the
    // list the same each time.
    const auto place = std::upper_bound(all.begin(), all.end(), this, [](const Table* a, const Table* b) {
        return std::string_view(a->Name()) < b->Name();
    });
    // The list holds a bare pointer and nothing removes it, so a Table has to live as long as the
    // program.
    all.insert(place, this);
}

void Table::AddColumn(const reflect::Field& field) {
    const auto isMember = [&](const std::string& name) { return name == field.name; };
    if (std::ranges::any_of(m_Options.transient, isMember)) return;
    Column column{.name = field.name, .field = &field, .isJson = IsStructured(*field.type)};
    if (column.isJson) column.name = "db_" + column.name;
    // Runs after the prefix, so a given name replaces it entirely: `languages` becomes "db_data",
    // not "db_db_data" or "db_languages".
    for (const auto& [member, name] : m_Options.renamed)
        if (isMember(member)) column.name = name;
    column.isNeverNull = std::ranges::any_of(m_Options.neverNull, isMember);
    m_Columns.push_back(std::move(column));
}

const std::vector<const Table*>& Table::All() { return Registered(); }

const Table& Table::Of(const reflect::Record& record) {
    // Compares addresses, so it takes the very record object that TABLE was given.
    for (const Table* table : Registered())
        if (&table->m_Record == &record) return *table;
    throw std::logic_error(std::string(record.name ? record.name : "a record") + " is no table");
}

const char* Table::SqlType(const Column& column) const {
    if (column.isJson) return "varchar";
    const reflect::Type& type = ValueType(*column.field->type);
    switch (type.kind) {
        case Kind::Bool:
            return "integer";
        case Kind::Int:
        case Kind::UInt:
            return type.size == 8 ? "bigint" : "integer";
        case Kind::Float:
        case Kind::Double:
            return "float";
        case Kind::Text:
            return "varchar";
        case Kind::Time:
            return "datetime";
        default:
            throw std::logic_error(std::string(Name()) + "." + column.name + " can't be a column");
    }
}
