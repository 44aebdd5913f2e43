#pragma once
#include "data/records/ShopConfig.h"
#include "economy/kit/Price.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

// Chests are sold one at a time, or by the ten.
inline Price PriceOfChests(const DBChestConfig& chest, int num) {
    return Price::Ruby(num == 1 ? chest.price_ruby_1 : chest.price_ruby_10);
}

// What each video pays at the premium chest.
inline int GoldOfChest(const ChestConfigData& chest, int playerLevel) {
    if (chest.gold_func.empty()) return chest.gold;
    const auto gold = MyUtils::ParseFuncOr(chest.gold_func, std::to_string(chest.gold), {"player_level"});
    return ToInt(std::floor(gold({double(playerLevel)})));
}
