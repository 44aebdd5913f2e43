/*
 * Builds a table of the highest stat values by kind of item, hero class and stat key, and looks
 * values up in it. The table is made on first use and then kept.
 */
#include "hero_screens/items/ItemUtils.h"

#include "data/records/Kinds.h"
#include "engine/values/Case.h"

namespace {

struct Limit {
    const char* key;
    float max, ofTankers; // they have more of some
};
constexpr Limit kOfGear[] = {{"hp", 8820, 8820},  {"crit_chance", 5, 5},   {"max_bullet", 5, 150},
                             {"cd_reduce", 5, 5}, {"reload_reduce", 5, 5}, {"attack", 1500, 1500}};
constexpr Limit kOfWeapons[] = {{"dps", 2820, 2820}, {"reload", 3, 5}, {"rate", 5, 5}, {"range", 30, 30}};

std::vector<MaxStat> ListMaxStats() {
    using enum HeroClass;
    std::vector<MaxStat> all;
    // Each limit becomes four rows, one for each class: 6 for gear and 4 for weapons give 24 + 16
    // = 40. For max_bullet the Tanker row holds 150, the others 5.
    const auto add = [&](const char* type, const auto& limits) {
        for (HeroClass of : {Tanker, Hitman, Sniper, Assault})
            for (const Limit& limit : limits)
                all.push_back({type, static_cast<int>(of), limit.key, of == Tanker ? limit.ofTankers : limit.max});
    };
    add("gear", kOfGear);
    add("weapon", kOfWeapons);
    return all;
}

}

const std::vector<MaxStat>& ItemUtils::GetMaxStats() {
    static const std::vector<MaxStat> all = ListMaxStats();
    return all;
}

float ItemUtils::GetMaxStat(const Text& type, int hero_class, const Text& key) {
    // The arguments are lowercased to match the table, so "DPS" finds "dps".
    for (const MaxStat& stat : GetMaxStats())
        if (stat.hero_class == hero_class && stat.type == ToLower(type) && stat.key == ToLower(key)) return stat.max;
    return 0;
}
