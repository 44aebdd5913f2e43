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
    const bool areIdsUnique = m_ById.size() == m_Rows.size();
    if (const auto found = m_ById.find(id);
        areIdsUnique && found != m_ById.end() && m_Rows[found->second]->getId() == id)
        return DeleteAt(found->second);
    const auto first = std::ranges::find_if(m_Rows, [&](const auto& row) { return row->getId() == id; });
    if (first != m_Rows.end()) DeleteAt(static_cast<std::size_t>(first - m_Rows.begin()));
}
void CacheTable::DeleteItem(const CachableObject& row) {
    if (const auto found = m_ByPrimaryKey.find(PrimaryKey(row)); found != m_ByPrimaryKey.end()) DeleteAt(found->second);
}

void CacheTable::DeleteAt(std::size_t place) {
    m_Rows.erase(m_Rows.begin() + static_cast<std::ptrdiff_t>(place));
    for (auto* index : {&m_ByPrimaryKey, &m_ById})
        for (auto entry = index->begin(); entry != index->end();) {
            const bool isGone = entry->second == place;
            if (entry->second > place) entry->second--;
            entry = isGone ? index->erase(entry) : std::next(entry);
        }
    if (m_ById.size() == m_Rows.size()) return;
    m_ById.clear(); // some rows share an id, and one of them may have been hidden by this one
    for (std::size_t i = 0; i < m_Rows.size(); i++) m_ById[m_Rows[i]->getId()] = i;
}
void CacheTable::ClearItems() {
    m_Rows.clear();
    m_ByPrimaryKey.clear();
    m_ById.clear();
}
