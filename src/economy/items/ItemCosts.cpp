/*
 * Prices one upgrade step of an item from config formulas, with bases and rates looked up by
 * rarity, and turns the result into a Price. Gold and material are computed from the current
 * level, rubies from the level being reached.
 */
#include "economy/items/ItemCosts.h"

#include "data/facade/Config.h"
#include "data/tuning/ItemTuning.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

// An amount whose base and rate are lists by rarity.
static int Configured(const Tuning::FormulaKey& formula, const Tuning::TextKey& rates, double base, int rarity,
                      int level) {
    const auto cost = MyUtils::ParseConfigFunc(formula);
    const double rate = double(DBHelper::GetConfigNumber(rates, rarity));
    return ToInt(std::floor(cost({base, rate, double(level)})));
}

ItemUpgradeConfig HeroUtils::CostOfNextItemLevel(ItemRarity itemRarity, int level) {
    constexpr double kMaterialBase = 10;
    const int rarity = static_cast<int>(itemRarity);
    const auto base = [&](const Tuning::TextKey& key) { return double(DBHelper::GetConfigNumber(key, rarity)); };
    ItemUpgradeConfig price;
    price.gold_price =
        Configured(Tuning::UPGRADE_COST_FN, Tuning::UPGRADE_COST_RATE, base(Tuning::UPGRADE_BASE_COST), rarity, level);
    price.material =
        Configured(Tuning::UPGRADE_MATERIAL_FN, Tuning::UPGRADE_MATERIAL_RATE, kMaterialBase, rarity, level);
    const int step = DBHelper::GetConfigInt(Tuning::ASCENSION_ITEM_PER_LEVEL);
    // With a step of 10, level 9 gives 10 % 10 == 0 and costs rubies, level 10 gives 11 % 10 == 1
    // and doesn't. A step of 0 must not reach the modulo.
    if (step > 0 && (level + 1) % step == 0)
        price.ruby_price = Configured(Tuning::ASCENSION_ITEM_FN, Tuning::ASCENSION_ITEM_COST_RATE,
                                      base(Tuning::ASCENSION_ITEM_COST_BASE), rarity, level + 1);
    return price;
}

Price HeroUtils::PriceOf(const ItemUpgradeConfig& upgrade) {
    // Price::Check goes by this order, so missing material is reported before missing gold.
    return Price::Material(upgrade.material) + Price::Gold(upgrade.gold_price) + Price::Ruby(upgrade.ruby_price);
}
