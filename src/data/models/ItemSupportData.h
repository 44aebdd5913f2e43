#pragma once
#include "engine/values/List.h"
#include "engine/values/Text.h"

// A line of an item's stats, perhaps compared with another item's.
enum class SupportDataDisplayType : std::int32_t { Normal, Better, Worse };

struct ItemSupportData {
    Text key;
    float value = 0;
    Text type; // "weapon" or "gear"
    int hero_class = 0;
    SupportDataDisplayType displayType = SupportDataDisplayType::Normal;

    void Mark(bool isBetter) {
        displayType = isBetter ? SupportDataDisplayType::Better : SupportDataDisplayType::Worse;
    }
};
