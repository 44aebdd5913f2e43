#include "data/models/BonusSetItem.h"

#include <regex>

#include "data/facade/Config.h"
#include "engine/json/Json.h"

REFLECT(BonusSetItem, bonus3, bonus5)

namespace {

constexpr char kDefault[] =
    R"({"bonus3":[{0:1500,5:0.1},{1:50,7:0.1},{2:0.1,1:60},{7:0.1,1:50,5:0.1},{3:0.1,0:700,7:0.1}],)"
    R"("bonus5":[{0:2500,5:0.2},{1:150,7:0.2},{2:0.15,1:150,6:0.15},{7:0.2,1:100,5:0.2},{3:0.2,0:1500,7:0.15}]})";

BonusSetItem Parse(const std::string& text) {
    static const std::regex bareKey(R"(([{,]\s*)(\d+)(\s*:))"); // the stats' numbers stand without quotes
    return json::Parse<BonusSetItem>(std::regex_replace(text, bareKey, "$1\"$2\"$3"));
}

}

std::optional<BonusSetItem> BonusSetItem::GetBonusSetItem() {
    const Text configured = DBHelper::GetConfigString("bonus_set_item", kDefault);
    if (configured.empty()) return std::nullopt;
    try {
        return Parse(configured);
    } catch (const JsonError& e) {
        Log::Caught("configuration bonus_set_item", e.what());
        return Parse(kDefault);
    }
}

BonusSetItem::Bonus BonusSetItem::GetBonus(HeroClass heroClass, int count) const {
    const List<Bonus>& all = count == 5 ? bonus5 : bonus3;
    const int place = static_cast<int>(heroClass);
    return count >= 3 && count <= 5 && place >= 0 && place < all.Count() ? all[static_cast<std::size_t>(place)]
                                                                         : nullptr;
}
