#pragma once
#include "data/records/Rewards.h"
#include "data/records/Table.h"

// What is bought, opened, crafted and built.

struct ChestConfigData {
    int exp = 0;
    int gold = 0;
    int ruby = 0;
    int ads_time = 0;       // openings by ad a period
    int ads_time_wait = 0;  // minutes between two
    int free_time = 0;      // free openings a period
    int free_time_wait = 0; // minutes between two
    Text ads_desc;
    Text gold_func;
    Text level_min_func;
    Text level_max_func;
    List<float> gear_rate; // weights of the item kinds
    List<float> rarity_rate;
};

struct DBChestConfig : CachableObject {
    int id = 0;
    Text chest_type; // "wood", "iron", "gold", "premium" or "shard"
    int chestId = 0;
    int version = 0;
    Text desc;
    int price_ruby_1 = 0;
    int price_ruby_10 = 0;
    std::optional<ChestConfigData> data;

    std::string getId() const override { return std::to_string(id); }
};

struct ShopItemData {
    Text price_unit; // "ruby", "gold", "token" or "free"
    float price = 0;
    Text item; // the kind of reward
    int quantity = 0;
    List<int> quantity_range; // two numbers: the quantity is drawn between them
    Text quantity_func;
    int bonus = 0;           // the part of the quantity that is a bonus
    int time_count_down = 0; // minutes until a free item comes back
    bool watch_ads = false;
    int x2 = 0;                 // 1: shown as double until it is bought
    List<OfferData> offer_list; // one of them is drawn
    int offer_class = 0;
    int special_hero = 0;    // a featured hero's id, or 0
    List<int> special_range; // the featured hero's share of the shards
};

struct DBShopItem : CachableObject {
    int id = 0;
    int version = 0;
    int itemId = 0;
    Text type; // the shop's tab
    Text name;
    Text desc;
    Text img_code;
    Text icon_code;
    Text label;
    std::optional<ShopItemData> data;

    std::string getId() const override { return std::to_string(id); }
};

struct OfferOptions {
    Text event_segment;
    int event_trigger_time = 0;
    int custom_bg = 0;
};

struct DBOffer : CachableObject {
    int id = 0;
    int version = 0;
    int offerId = 0;
    Text name_code;
    Text trigger;
    int time_open = 0; // minutes
    int level = 0;
    int level_hide = 0;
    Text title;
    Text desc;
    float price = 0;
    float discount = 0; // a fraction
    bool is_active = false;
    Text type;
    Text bg_code;
    Text icon_code;
    int power_up = 0;
    Text segment; // "all", or segments joined with ","
    std::optional<OfferData> data;
    std::optional<OfferOptions> options;

    std::string getId() const override { return std::to_string(id); }
};

struct DBStaminaConfig : CachableObject {
    int id = 0;
    int version = 0;
    int staminaId = 0;
    int type = 0;
    int value = 0;
    Text price_unit;
    int price = 0;
    int count = 0; // packs a period

    std::string getId() const override { return std::to_string(staminaId); }
};

// A "special" recipe has the fixed gold, ruby and time; the others their formulas.
struct DBComposeGearConfig : CachableObject {
    int id = 0;
    int version = 0;
    int compose_id = 0;
    int input_num = 0;
    int input_type = 0; // a rarity, as output_type
    int output_type = 0;
    int input_gold = 0;
    int time = 0; // minutes
    bool watch_ads = false;
    int ruby = 0;
    Text type;
    Text time_func;
    Text ruby_func;
    Text gold_func;
    Text time_ads_func; // minutes that an ad saves

    std::string getId() const override { return std::to_string(id); }
};

struct DBComposeMaterialConfig : CachableObject {
    int id = 0;
    int version = 0;
    int compose_id = 0;
    int input_type = 0;
    int output_type = 0;
    int input_num = 0;
    int input_gold = 0;
    int output_num = 0;
    int time = 0;
    bool watch_ads = false;
    int ruby = 0;
    Text type;
    Text time_func;
    Text ruby_func;
    Text gold_func;
    Text time_ads_func;

    std::string getId() const override { return std::to_string(id); }
};

struct DBRoomConfig : CachableObject {
    int id = 0;
    int roomId = 0;
    Text room_name;
    int unlock_level = 0;
    bool can_upgrade = false;
    int level_init = 0;
    int gold = 0; // to unlock; upgrades have formulas
    int ruby_unlock = 0;
    int ruby_upgrade = 0;
    int time_unlock = 0; // minutes
    bool watch_ads = false;
    Text desc;
    Text lock_msg;
    Text level_func; // the highest level

    std::string getId() const override { return std::to_string(id); }
};

struct ArenaShopData {
    int rarity = 0;
    int item_id = 0;
    Text level;
    int item_count = 0;
};

struct DBArenaShop : CachableObject {
    int id = 0;
    int version = 0;
    int shopId = 0;
    Text shop_type; // "random": drawn; otherwise fixed
    Text item_type;
    int count = 0;
    Text price_unit;
    Text price;
    Text market_type; // "arena" or "black_market"
    std::optional<ArenaShopData> data;

    std::string getId() const override { return std::to_string(shopId); }
};
