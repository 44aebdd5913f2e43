#pragma once
#include "data/facade/ModelCaches.h"
#include "data/store/DBService.h"
#include "data/store/MemoryCache.h"

// Whole tables through the read cache. What it hands out are the rows themselves: change one in place, then save it.
// Every write goes to the database first, then to the cache; one that fails makes the cache forget what it knew.
namespace DBHelper {

extern MemoryCache memoryCache;

void ClearCache();         // rows written past the cache are seen from then on
void ForgetEverything();   // that, and who plays
void ClearAllPlayerData(); // the next account starts empty; configuration and boards stay

template <class T>
void LoadTable() { // an empty one anew each time
    if (memoryCache.NeedReloadCache<T>()) memoryCache.AddItems(DBWrites::GetList<T>());
}

// Configuration that can't be read is logged and reads as empty; the player's rows are too dear for that, and the error
// reaches the caller.
template <class T>
const std::vector<Row<CachableObject>>& LoadedRows() {
    try {
        LoadTable<T>();
    } catch (const DatabaseError& error) {
        if (DBService::IsPlayerData(Table::Of<T>())) throw;
        if (Database::IsOpen()) Log::Caught(Table::Of<T>().Name(), error.what());
    }
    return memoryCache.AllRows<T>();
}

// Each gives a list of the caller's own, with the rows that everyone shares.
template <class T, class Test>
Rows<T> GetListWhere(Test&& isWanted) {
    Rows<T> wanted = Rows<T>::Empty();
    for (const auto& row : LoadedRows<T>())
        if (isWanted(static_cast<const T&>(*row))) wanted.Add(std::static_pointer_cast<T>(row));
    return wanted;
}
template <class T>
Rows<T> GetList() {
    return GetListWhere<T>([](const T&) { return true; });
}
template <class T, class Test>
Row<T> GetFirstWhere(Test&& isWanted) {
    for (const auto& row : LoadedRows<T>())
        if (isWanted(static_cast<const T&>(*row))) return std::static_pointer_cast<T>(row);
    return nullptr;
}

template <class T>
Row<T> GetItemByKey(const Text& key) { // by getId()
    LoadedRows<T>();
    return memoryCache.GetItem<T>(key);
}
template <class T>
Row<T> GetItemById(int itemId) {
    return GetItemByKey<T>(std::to_string(itemId));
}

template <class T>
void AddNewItems(const Rows<T>& rows) { // each replaces the row of its key
    if (rows.empty()) return;
    Transaction all;
    LoadTable<T>(); // a cache that held the new rows alone would pass for the whole table
    DBWrites::AddNewItems(rows);
    all.Commit();
    memoryCache.AddItems(rows);
    for (const auto& row : rows) ModelCaches::RowSaved(row);
}
template <class T>
void AddNewItem(const Row<T>& row) {
    if (row) AddNewItems(Rows<T>{row});
}
template <class T>
void ReplaceItems(const Rows<T>& rows) { // absent or empty: the table ends empty
    Transaction all;
    DBWrites::ReplaceItems(rows);
    all.Commit();
    memoryCache.ReplaceItems(rows);
    ModelCaches::TableReplaced<T>();
}
template <class T>
void SaveConfigs(const Rows<T>& rows) { // absent or empty: the table stays as it is
    if (!rows.empty()) ReplaceItems(rows);
}
template <class T>
void DeleteItems(const Rows<T>& rows) {
    Transaction all;
    for (const auto& row : rows) DBWrites::DeleteItem(row);
    all.Commit();
    for (const auto& row : rows) memoryCache.DeleteItem(row);
}

}
