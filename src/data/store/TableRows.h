#pragma once
#include <concepts>

#include "data/records/Table.h"
#include "data/store/Sqlite.h"

// A test of one column. Nothing equals nothing.
struct Condition {
    enum class Is { Equal, Other, AtMost, AtLeast };
    const char* column;
    SqlValue value;
    Is is = Is::Equal;
};

template <std::integral N>
SqlValue ToSql(N value) {
    return static_cast<std::int64_t>(value);
}
inline SqlValue ToSql(const Text& value) { return value; }

// The rows of one record's table; every record goes through the same few statements.
class TableRows {
public:
    TableRows(Sqlite& database, const Table& table);
    template <class T>
    static TableRows Of(Sqlite& database) {
        return {database, Table::Of<T>()};
    }

    // Both give the row its new key when it had none; inserting leaves an autoincrement key to the database.
    void Insert(CachableObject& row) const;
    void InsertOrReplace(CachableObject& row) const;
    void Update(CachableObject& row) const; // the row of the same key, if there is one
    void Delete(const CachableObject& row) const;
    void DeleteAll() const;

    // In the table's order, or by one column. A member that can't be read is absent and keeps its text.
    std::vector<Row<CachableObject>> Read(const std::vector<Condition>& where = {}, int atMost = -1,
                                          const char* orderBy = nullptr) const;

    // Makes the tables that are missing and adds the columns that older ones lack.
    static void CompleteTables(Sqlite& database);

private:
    struct Statements;
    static const Statements& StatementsOf(const Table& table);

    void Write(const std::string& sql, CachableObject& row) const;
    void Bind(Sqlite::Statement& statement, const CachableObject& row, bool withKey) const;
    void TakeNewKey(CachableObject& row) const;

    Sqlite& m_Database;
    const Table& m_Table;
    const Statements& m_Statements;
};
