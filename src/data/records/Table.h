#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Reflect.h"

// A row's key in the read cache; often not its primary key.
class CachableObject {
public:
    virtual ~CachableObject() = default;
    virtual std::string getId() const = 0;
    virtual void UpdateComputed() {} // members that follow from others; called as a row is read or written
};

// An id as a cache key: none gives the empty text, which is never cached.
inline std::string KeyOf(const std::optional<int>& id) { return id ? std::to_string(*id) : std::string(); }

// Rows that the cache hands out are shared: changed in place, then saved.
template <class T>
using Row = std::shared_ptr<T>;
template <class T>
using Rows = List<Row<T>>;

// Records are tables: a .cpp lists the members once with REFLECT and adds one TABLE line.
//
//     REFLECT(DBShopItem, id, shopId, name, data, rewards)
//     TABLE(DBShopItem)
//     TABLE(DBPlayerHero, .isAutoincrement = true, .transient = {"HeroEquipment"})
//     TABLE(DBErrorCode, .renamed = {{"languages", "db_data"}})
//
// Plain members are columns of the same name, in order of declaration. Lists, maps and sub-records are stored as JSON
// text in a column "db_" + name. The key is `id`. A member that shall be neither stored nor part of the JSON form is
// left out of REFLECT_DERIVED(DBX, CachableObject, ...), which doesn't ask for every member.
struct TableOptions {
    bool isAutoincrement = false;
    std::vector<std::string> transient = {};                       // never stored
    std::vector<std::pair<std::string, std::string>> renamed = {}; // member, column
    std::vector<std::string> neverNull = {};                       // members stored as the text "null" when absent
};

struct Column {
    std::string name;
    const reflect::Field* field = nullptr;
    bool isJson = false;
    bool isNeverNull = false;
};

class Table {
public:
    using MakeRow = Row<CachableObject> (*)();

    Table(const reflect::Record& record, MakeRow makeRow, TableOptions options);
    static const std::vector<const Table*>& All();         // by name
    static const Table& Of(const reflect::Record& record); // throws for a record without a TABLE line
    template <class T>
    static const Table& Of() {
        static const Table& table = Of(reflect::recordOf<T>);
        return table;
    }

    const char* Name() const { return m_Record.name; }
    const reflect::Record& Record() const { return m_Record; }
    const std::vector<Column>& Columns() const { return m_Columns; }
    const Column& Key() const { return m_Columns[m_Key]; }
    bool IsAutoincrement() const { return m_Options.isAutoincrement; }
    const char* SqlType(const Column& column) const;
    Row<CachableObject> NewRow() const { return m_MakeRow(); }

private:
    void AddColumn(const reflect::Field& field);

    const reflect::Record& m_Record;
    MakeRow m_MakeRow;
    TableOptions m_Options;
    std::vector<Column> m_Columns;
    std::size_t m_Key = 0;
};

// A row as it is read: it remembers the texts of members that couldn't be read, so that saving doesn't lose them.
struct UnreadableTexts {
    virtual ~UnreadableTexts() = default;
    std::vector<std::pair<const Column*, Text>> unreadable;
};
template <class T>
struct StoredRow final : T, UnreadableTexts {};

#define TABLE(T, ...)                                                                                     \
    static const Table RF_NAME(s_Table, __COUNTER__)(                                                     \
        ::reflect::recordOf<T>, []() -> Row<CachableObject> { return std::make_shared<StoredRow<T>>(); }, \
        TableOptions{__VA_ARGS__});
