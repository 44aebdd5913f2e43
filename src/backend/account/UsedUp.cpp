/*
 * Copies a fixed set of preferences, plus one per shop item and ad reward, into the save's used_up
 * map and back. Both directions take their names from Keys, so a preference missing there isn't
 * carried.
 */
#include "backend/account/UsedUp.h"

#include "data/facade/Shop.h"
#include "framework/settings/GamePlayerPrefs.h"

using namespace GamePlayerPrefs;

static std::vector<std::string> Keys() {
    std::vector<std::string> keys = {PREF_CURRENT_GAME_DATE,     PREF_LAST_SHOW_ADS_RUBY,      LAST_TIME_STAMINA_ADS,
                                     PREF_ARENA_LAST_TIME_FRAME, PREF_SHOP_CONVERT_TOKEN,      PREF_RENT_WEAPON_UID,
                                     PREF_RENT_WEAPON_HERO_UID,  PREF_OLD_WEAPON_UID,          PREF_LAST_EVENT_RESET,
                                     PREF_LAST_ASSIGNMENT_RESET, PREF_LAST_DAILY_MISSION_RESET};
    // One counter per row: while the shop and ad tables are empty, these counters are left out in
    // both directions.
    for (const auto& item : DBHelper::GetListShopItems())
        keys.push_back(PREF_SHOP_BUY_COUNT + std::to_string(item->itemId));
    for (const auto& ad : DBHelper::GetListWatchAdReward()) keys.push_back(PREF_WATCH_ADS_COUNT + ad->location);
    return keys;
}

void UsedUp::NoteIn(DBGameData& save) {
    if (!save.data) save.data.emplace();
    // Starts from a new map, so a preference emptied since the last call leaves no old entry.
    save.data->used_up = Map<Text, Text>::Empty();
    for (const std::string& key : Keys())
        if (const Text value = GetString(key); !value.empty()) save.data->used_up[key] = value;
}

void UsedUp::TakeFrom(const DBGameData& save) {
    if (!save.data || save.data->used_up.IsNull()) return; // told by an older build
    for (const std::string& key : Keys())
        if (const Text value = save.data->used_up.Get(key); value != GetString(key)) SetString(key, value);
}
