#pragma once
#include "data/records/Boards.h"
#include "data/records/Rewards.h"
#include "economy/kit/Price.h"
#include "framework/rules/TimeFrames.h"

// The arena's shop and the black market. Each has a stock that is drawn once in a frame, and sells every item once.
namespace ArenaShopUtils {

inline constexpr char MARKET_ARENA[] = "arena";
inline constexpr char MARKET_BLACK[] = "black_market";

Rows<DBArenaShopGenerateItem> GetListShopItems(const Text& market_type); // by id; a new stock when one is due
void ResetShopItems(const Text& market_type);
TimeFrame CurrentFrame(const Text& market_type);
Price PriceOfNewStock(const Text& market_type);

Price PriceOf(const DBArenaShopGenerateItem& item);
std::optional<OfferData> GetArenaShopItemReward(const DBArenaShopGenerateItem& item); // none for an unknown thing
bool CanBuy(const Text& market_type); // the player's arena tokens cover an item, bought or not

}
