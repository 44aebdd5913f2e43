#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/PlayerFeatures.h"

// Chests, the shop, offers, stamina, currencies and rewards for watching ads.

struct OpenChestData {
    Rows<DBPlayerChest> player_chests = Rows<DBPlayerChest>::Empty();
    Rows<DBPlayerGear> player_gears = Rows<DBPlayerGear>::Empty();
    Rows<DBPlayerWeapon> player_weapons = Rows<DBPlayerWeapon>::Empty();
    Row<DBGameData> game_data = std::make_shared<DBGameData>();
    BaseRewardData reward;
    int gold = 0; // granted with the chest
    int ruby = 0;
};
using OpenChestResponse = ResponseWith<OpenChestData>;

struct BuyItemData {
    Rows<DBHeroShard> shards = Rows<DBHeroShard>::Empty();
    List<BadgeItem> badges = List<BadgeItem>::Empty();
    Row<DBGameData> game_data;
    int shop_token = 0;
    int exp = 0;
    int gold = 0;
    int ruby = 0;
    Rows<DBPlayerHero> unlock_heros = Rows<DBPlayerHero>::Empty();
    Map<Text, int> shard_inc = Map<Text, int>::Empty();
};
using BuyItemResponse = ResponseWith<BuyItemData>;

using V2_ShopOfferResponse = BaseRewardResponse;
struct PurchaseOfferData : BaseRewardData {};
using PurchaseOfferResponse = ResponseWith<PurchaseOfferData>;

struct BuyStaminaData {
    Row<DBGameData> game_data;
    Row<DBPlayerStamina> player_stamina;
    int stamina_type = 0;
    int stamina_value = 0;
};
using BuyStaminaResponse = ResponseWith<BuyStaminaData>;

struct GainStaminaData {
    Row<DBGameData> game_data;
};
using GainStaminaResponse = ResponseWith<GainStaminaData>;

using BuyGoldPopupResponse = BaseRewardResponse;
using BuyMaterialPopupResponse = BaseRewardResponse;

struct WatchAdRewardData : BaseRewardData {};
using WatchAdRewardResponse = ResponseWith<WatchAdRewardData>;
using WatchAdsRubyResponse = BaseRewardResponse;
