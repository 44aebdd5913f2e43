#pragma once
#include "backend/records/ItemResponses.h"
#include "data/records/Kinds.h"
#include "economy/kit/Price.h"

namespace HeroUtils {
ItemUpgradeConfig CostOfNextItemLevel(ItemRarity rarity, int level); // rubies on every tenth level only
Price PriceOf(const ItemUpgradeConfig& upgrade);
}
