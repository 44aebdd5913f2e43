#pragma once
#include "data/store/DBQueries.h"

// What can be had for money, rubies, codes and ads.
namespace DBHelper {

constexpr auto GetListShopItems = DBQueries::GetListShopItems;
constexpr auto GetShopItemsByType = DBQueries::GetShopItemByType;
constexpr auto GetShopItemsByName = DBQueries::GetShopItemByName;
constexpr auto GetShopItemById = DBQueries::GetShopItemById;
constexpr auto GetActiveOffers = &DBQueries::GetActiveOffers;
constexpr auto GetOfferById = DBQueries::GetOfferById;
constexpr auto GetListWatchAdReward = DBQueries::GetListWatchAdReward;
constexpr auto GetWatchAdReward = DBQueries::GetWatchAdReward;

// Made up when missing.
Row<DBPlayerStamina> GetPlayerStamina(int staminaId, const Text& time_frame); // packs bought in the period
Row<DBPlayerGiftCode> GetPlayerGiftCode(const Text& name_code);

}
