#pragma once
#include "data/records/ShopConfig.h"
#include "economy/kit/Price.h"

// The rules of the shop that its screens and its actions share.
namespace ShopUtils {

bool IsFree(const DBShopItem& item);
Price PriceOf(const DBShopItem& item);
int QuantityOf(const DBShopItem& item); // before a range is drawn, and before the double

// ---- free items
bool HasLevelForFreeItems();
Text FreeTimerKey(const DBShopItem& item);          // in the save row's shop_time
int MinutesUntilFree(const DBShopItem& item);       // rounded up; 0 when it can be taken
bool ShouldNotiShop(const Rows<DBShopItem>& items); // one of them can be taken for free

// ---- the first purchase
bool IsX2Shop(const DBShopItem& item);
bool IsDoubled(const DBShopItem& item); // an amount from a formula never is
void IncreaseBuy(const DBShopItem& item);

// At the rate of the shop's bag of gold, rounded down but never free. None when the tables give no rate.
std::optional<Price> PriceOfGold(int gold);

void ConvertShardToShopToken(); // what five-star heroes below Legendary need for no tier; once

}
