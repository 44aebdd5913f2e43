#pragma once
#include "engine/reflect/Reflect.h"
#include "seed/RewardText.h"

// Puts the text of a cell into the member that its column names; assets/tables/README.md tells the notation.
// Throws with what is wrong.
class Members {
public:
    // Random items of rewards are remembered under keys that begin with the row's name.
    Members(const Names& names, std::string record, const std::string& rowName)
        : m_Names(names), m_Record(std::move(record)), m_Rewards(names, m_Record + "_" + rowName) {}

    void Set(const reflect::Record& record, void* row, std::string_view column, std::string_view text);

private:
    void SetValue(const reflect::Type& type, void* value, std::string_view text);
    void SetList(const reflect::Type& type, void* list, std::string_view text);
    void SetMap(const reflect::Type& type, void* map, std::string_view text);

    const Names& m_Names;
    std::string m_Record;
    std::string m_Column; // the last part of its path
    RewardText m_Rewards;
};
