#pragma once
#include "data/records/ShopConfig.h"
#include "economy/kit/Price.h"

// Chests are sold one at a time, or by the ten.
inline Price PriceOfChests(const DBChestConfig& chest, int num) {
    return Price::Ruby(num == 1 ? chest.price_ruby_1 : chest.price_ruby_10);
}
