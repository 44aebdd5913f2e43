/*
 * Finds the value that fills a stat's bar in a small table, by item type and stat key.
 */
#include "hero_screens/ItemUtils.h"

#include "data/records/Kinds.h"
#include "engine/values/Case.h"

namespace {
struct MaxStat {
    const char *type, *key;
    float max, ofTankers; // they have more of some
};
constexpr MaxStat kMaxStats[] = {
    {"gear", "hp", 8820, 8820},    {"gear", "crit_chance", 5, 5},   {"gear", "max_bullet", 5, 150},
    {"gear", "cd_reduce", 5, 5},   {"gear", "reload_reduce", 5, 5}, {"gear", "attack", 1500, 1500},
    {"weapon", "dps", 2820, 2820}, {"weapon", "reload", 3, 5},      {"weapon", "rate", 5, 5},
    {"weapon", "range", 30, 30},
};
}

float ItemUtils::GetMaxStat(const Text& type, int hero_class, const Text& key) {
    // Class numbers below 0, or from Merc upwards, have no maximum and get 0.
    if (hero_class < 0 || hero_class >= static_cast<int>(HeroClass::Merc)) return 0;
    // Capitals in both names are ignored. For gear and max_bullet the row holds 150 for Tanker and
    // 5 for the rest.
    for (const MaxStat& stat : kMaxStats)
        if (ToLower(type) == stat.type && ToLower(key) == stat.key)
            return hero_class == static_cast<int>(HeroClass::Tanker) ? stat.ofTankers : stat.max;
    return 0;
}
