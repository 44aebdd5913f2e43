#pragma once
#include <unordered_map>

#include "data/records/Table.h"

// One table's rows in memory, as the objects that were stored. Lists hold every row; a single look-up goes by getId(),
// where the row stored last wins. A row without that key isn't kept.
class CacheTable {
public:
    explicit CacheTable(const Table& table) : m_Table(table) {}

    const std::vector<Row<CachableObject>>& All() const { return m_Rows; }
    Row<CachableObject> GetItem(const std::string& id) const;
    void SaveItem(const Row<CachableObject>& row);
    void DeleteId(const std::string& id); // the first row that has it
    void DeleteItem(const CachableObject& row);
    void ClearItems();

private:
    std::string PrimaryKey(const CachableObject& row) const;
    void DeleteAt(std::size_t place);

    const Table& m_Table;
    std::vector<Row<CachableObject>> m_Rows;
    std::unordered_map<std::string, std::size_t> m_ByPrimaryKey, m_ById;
};

// What the data facade keeps of the tables; it never reads or writes the database itself. An empty table counts as not
// loaded.
class MemoryCache {
public:
    template <class T>
    bool NeedReloadCache() const {
        const auto found = m_Tables.find(&Table::Of<T>());
        return found == m_Tables.end() || found->second.All().empty();
    }
    template <class T>
    Row<T> GetItem(const std::string& id) {
        return std::static_pointer_cast<T>(GetCacheTable<T>().GetItem(id));
    }
    template <class T>
    const std::vector<Row<CachableObject>>& AllRows() {
        return GetCacheTable<T>().All();
    }
    template <class T>
    Rows<T> GetListItems() { // a new list; null when there is no row
        Rows<T> rows;
        for (const auto& row : GetCacheTable<T>().All()) rows.Add(std::static_pointer_cast<T>(row));
        return rows;
    }
    template <class T>
    void SaveItem(const Row<T>& row) {
        GetCacheTable<T>().SaveItem(row);
    }
    template <class T>
    void AddItems(const Rows<T>& rows) {
        for (const auto& row : rows) SaveItem(row);
    }
    template <class T>
    void ReplaceItems(const Rows<T>& rows) { // absent or empty: the table ends empty
        GetCacheTable<T>().ClearItems();
        AddItems(rows);
    }
    template <class T>
    void SaveConfigs(const Rows<T>& rows) { // absent or empty: the table stays as it is
        if (!rows.empty()) ReplaceItems(rows);
    }
    template <class T>
    void DeleteIds(const List<Text>& ids) {
        for (const Text& id : ids) GetCacheTable<T>().DeleteId(id);
    }
    template <class T>
    void DeleteItem(const Row<T>& row) {
        GetCacheTable<T>().DeleteItem(*row);
    }
    void ClearCache() { m_Tables.clear(); }

private:
    template <class T>
    CacheTable& GetCacheTable() {
        const Table& table = Table::Of<T>();
        return m_Tables.try_emplace(&table, table).first->second;
    }
    std::unordered_map<const Table*, CacheTable> m_Tables;
};
