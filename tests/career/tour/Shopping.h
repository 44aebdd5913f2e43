#pragma once
#include "arena/market/ArenaShopItem.h"
#include "career/tour/Ways.h"

constexpr int kNewGoods = 100; // rubies, in either market

bool BuyTheFirstThingHeCanPay(Career& player); // in an open market
bool BuyStamina(Career& player);
