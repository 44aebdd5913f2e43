#include "economy/items/ItemCosts.h"

#include "data/facade/Config.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

// An amount whose base and rate are lists by rarity.
static int Configured(const char* formula, const Text& usual, const std::string& rateName, const Text& usualRates,
                      double base, int rarity, int level) {
    const auto cost = MyUtils::ParseConfigFunc(formula, usual, {"base", rateName, "level"});
    const double rate = double(DBHelper::GetConfigNumber(rateName, usualRates, rarity));
    return ToInt(std::floor(cost({base, rate, double(level)})));
}

ItemUpgradeConfig HeroUtils::CostOfNextItemLevel(ItemRarity itemRarity, int level) {
    constexpr double kMaterialBase = 10;
    const int rarity = static_cast<int>(itemRarity);
    const auto base = [&](const char* name, const char* usual) {
        return double(DBHelper::GetConfigNumber(name, usual, rarity));
    };
    ItemUpgradeConfig price;
    price.gold_price =
        Configured("upgrade_cost_fn", "base*upgrade_cost_rate^(level-1)", "upgrade_cost_rate", "1.2|1.3|1.33|1.35|1.38",
                   base("upgrade_base_cost", "100|130|200|250|300"), rarity, level);
    price.material = Configured("upgrade_material_fn", "base*upgrade_material_rate^(level-1)", "upgrade_material_rate",
                                "1.2|1.22|1.25|1.28|1.3", kMaterialBase, rarity, level);
    const int step = DBHelper::GetConfigInt("ascension_item_per_level", 10);
    if (step > 0 && (level + 1) % step == 0)
        price.ruby_price = Configured("ascension_item_fn", "base*ascension_item_cost_rate^level",
                                      "ascension_item_cost_rate", "1.06|1.06|1.06|1.06|1.06",
                                      base("ascension_item_cost_base", "10|30|50|80|120"), rarity, level + 1);
    return price;
}

Price HeroUtils::PriceOf(const ItemUpgradeConfig& upgrade) {
    return Price::Gold(upgrade.gold_price) + Price::Material(upgrade.material) + Price::Ruby(upgrade.ruby_price);
}
