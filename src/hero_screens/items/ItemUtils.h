#pragma once
#include <vector>

#include "engine/values/Text.h"

// What fills the bar of an item's stat.
struct MaxStat {
    Text type; // "weapon" or "gear"
    int hero_class = 0;
    Text key;
    float max = 0;
};

namespace ItemUtils {
const std::vector<MaxStat>& GetMaxStats();
float GetMaxStat(const Text& type, int hero_class, const Text& key); // 0 where nothing is known
}
