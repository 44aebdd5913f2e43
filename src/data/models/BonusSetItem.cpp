/*
 * Reads the set bonuses from configuration text and picks the one for a hero class and a number of
 * worn pieces.
 */
#include "data/models/BonusSetItem.h"

#include <regex>

#include "data/facade/Config.h"
#include "data/tuning/ItemTuning.h"
#include "engine/json/Json.h"

REFLECT(BonusSetItem, bonus3, bonus5)

namespace {

BonusSetItem Parse(const std::string& text) {
    static const std::regex bareKey(R"(([{,]\s*)(\d+)(\s*:))"); // the stats' numbers stand without quotes
    // JSON wants quoted keys, so {1:0.5,2:3} becomes {"1":0.5,"2":3} before it is parsed.
    return json::Parse<BonusSetItem>(std::regex_replace(text, bareKey, "$1\"$2\"$3"));
}

}

std::optional<BonusSetItem> BonusSetItem::GetBonusSetItem() {
    const Text configured = DBHelper::GetConfigString(Tuning::BONUS_SET_ITEM);
    if (configured.empty()) return std::nullopt;
    try {
        return Parse(configured);
    } catch (const JsonError& e) {
        Log::Caught("configuration bonus_set_item", e.what());
        // Only the configured text has this fallback; an error in the default itself reaches the
        // caller.
        return Parse(Tuning::BONUS_SET_ITEM.defaultValue);
    }
}

BonusSetItem::Bonus BonusSetItem::GetBonus(HeroClass heroClass, int count) const {
    // Three or four pieces take bonus3 and five take bonus5; the range check below turns other
    // counts, and classes beyond the list, into null.
    const List<Bonus>& all = count == 5 ? bonus5 : bonus3;
    const int place = static_cast<int>(heroClass);
    return count >= 3 && count <= 5 && place >= 0 && place < all.Count() ? all[static_cast<std::size_t>(place)]
                                                                         : nullptr;
}
