#include "data/store/MemoryCache.h"

#include "engine/json/Json.h"

std::string CacheTable::PrimaryKey(const CachableObject& row) const {
    const reflect::Field& key = *m_Table.Key().field;
    const std::string text = json::Write(*key.type, key.In(&row));
    return text == "null" ? "new " + row.getId() : text;
}

Row<CachableObject> CacheTable::GetItem(const std::string& id) const {
    const auto found = m_ById.find(id);
    return found == m_ById.end() ? nullptr : m_Rows[found->second];
}

void CacheTable::SaveItem(const Row<CachableObject>& row) {
    const std::string id = row ? row->getId() : "";
    if (id.empty()) return;
    const std::size_t place = m_ByPrimaryKey.try_emplace(PrimaryKey(*row), m_Rows.size()).first->second;
    if (place == m_Rows.size()) m_Rows.emplace_back();
    m_Rows[place] = row;
    m_ById[id] = place;
}

void CacheTable::DeleteId(const std::string& id) {
    const auto first = std::ranges::find_if(m_Rows, [&](const auto& row) { return row->getId() == id; });
    if (first != m_Rows.end()) DeleteAt(static_cast<std::size_t>(first - m_Rows.begin()));
}
void CacheTable::DeleteItem(const CachableObject& row) {
    if (const auto found = m_ByPrimaryKey.find(PrimaryKey(row)); found != m_ByPrimaryKey.end()) DeleteAt(found->second);
}

void CacheTable::DeleteAt(std::size_t place) {
    const auto before = std::exchange(m_Rows, {});
    ClearItems();
    for (std::size_t i = 0; i < before.size(); i++)
        if (i != place) SaveItem(before[i]);
}
void CacheTable::ClearItems() {
    m_Rows.clear();
    m_ByPrimaryKey.clear();
    m_ById.clear();
}
