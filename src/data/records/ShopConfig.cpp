/*
 * Registers the shop, chest, crafting, room and arena configuration for reflection, and makes a
 * table of each record that is a row by itself. The TABLE lines pass no options, so columns keep
 * their default names and ids aren't autoincremented.
 */
#include "data/records/ShopConfig.h"

// ChestConfigData, ShopItemData, OfferOptions and ArenaShopData have no TABLE line because they
// live inside a row as JSON: `data` of DBChestConfig becomes the column "db_data", `options` of
// DBOffer "db_options". They still need REFLECT, else their members couldn't be walked.
REFLECT(ChestConfigData, exp, gold, ruby, ads_time, ads_time_wait, free_time, free_time_wait, ads_desc, gold_func,
        level_min_func, level_max_func, gear_rate, rarity_rate)
REFLECT(DBChestConfig, id, chest_type, chestId, version, desc, price_ruby_1, price_ruby_10, data)
REFLECT(ShopItemData, price_unit, price, item, quantity, quantity_range, quantity_func, bonus, time_count_down,
        watch_ads, x2, offer_list, offer_class, special_hero, special_range)
REFLECT(DBShopItem, id, version, itemId, type, name, desc, img_code, icon_code, label, data)
REFLECT(OfferOptions, event_segment, event_trigger_time, custom_bg)
REFLECT(DBOffer, id, version, offerId, name_code, trigger, time_open, level, level_hide, title, desc, price, discount,
        is_active, type, bg_code, icon_code, power_up, segment, data, options)
REFLECT(DBStaminaConfig, id, version, staminaId, type, value, price_unit, price, count)
REFLECT(DBComposeGearConfig, id, version, compose_id, input_num, input_type, output_type, input_gold, time, watch_ads,
        ruby, type, time_func, ruby_func, gold_func, time_ads_func)
REFLECT(DBComposeMaterialConfig, id, version, compose_id, input_type, output_type, input_num, input_gold, output_num,
        time, watch_ads, ruby, type, time_func, ruby_func, gold_func, time_ads_func)
REFLECT(DBRoomConfig, id, roomId, room_name, unlock_level, can_upgrade, level_init, gold, ruby_unlock, ruby_upgrade,
        time_unlock, watch_ads, desc, lock_msg, level_func)
REFLECT(ArenaShopData, rarity, item_id, level, item_count)
REFLECT(DBArenaShop, id, version, shopId, shop_type, item_type, count, price_unit, price, market_type, data)

TABLE(DBChestConfig)
TABLE(DBShopItem)
TABLE(DBOffer)
TABLE(DBStaminaConfig)
TABLE(DBComposeGearConfig)
TABLE(DBComposeMaterialConfig)
TABLE(DBRoomConfig)
TABLE(DBArenaShop)
