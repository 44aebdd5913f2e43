#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Reflect.h"

// A row's key in the read cache; often not its primary key.
class CachableObject {
public:
    virtual ~CachableObject() = default;
    virtual std::string getId() const = 0;
};

// Records are tables: a .cpp lists the members once with REFLECT and adds one TABLE line.
//
//     REFLECT(DBShopItem, id, shopId, name, data, rewards)
//     TABLE(DBShopItem)
//     TABLE(DBPlayerHero, .isAutoincrement = true, .transient = {"HeroEquipment"})
//     TABLE(DBErrorCode, .renamed = {{"languages", "db_data"}})
//
// Plain members are columns of the same name, in order of declaration. Lists, maps and sub-records are stored as JSON
// text in a column "db_" + name. The key is `id`.
struct TableOptions {
    bool isAutoincrement = false;
    std::vector<std::string> transient = {};                         // never stored
    std::vector<std::pair<std::string, std::string>> renamed = {};   // member, column
};

struct Column {
    std::string name;
    const reflect::Field* field = nullptr;
    bool isJson = false;
};

class Table {
public:
    Table(const reflect::Record& record, TableOptions options);
    static const std::vector<const Table*>& All(); // by name
    static const Table& Of(const reflect::Record& record); // throws for a record without a TABLE line
    template <class T>
    static const Table& Of() {
        return Of(reflect::recordOf<T>);
    }

    const char* Name() const { return m_Record.name; }
    const reflect::Record& Record() const { return m_Record; }
    const std::vector<Column>& Columns() const { return m_Columns; }
    const Column& Key() const { return m_Columns[m_Key]; }
    bool IsAutoincrement() const { return m_Options.isAutoincrement; }
    const char* SqlType(const Column& column) const;

private:
    const reflect::Record& m_Record;
    TableOptions m_Options;
    std::vector<Column> m_Columns;
    std::size_t m_Key = 0;
};

#define TABLE(T, ...) \
    static const Table RF_NAME(s_Table, __COUNTER__)(::reflect::recordOf<T>, TableOptions{__VA_ARGS__});
