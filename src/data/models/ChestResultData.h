#pragma once
#include "data/records/PlayerAccount.h"
#include "data/records/PlayerInventory.h"

// What an action gave, as the reward presentation shows it. Absent lists count as empty.
struct ChestResultData {
    Row<DBGameData> game_data; // after the action
    Rows<DBHeroShard> listShards;
    Map<Text, int> shard_inc; // by the hero's id
    Rows<DBPlayerGear> listGears;
    Rows<DBPlayerWeapon> listWeapons;
    Rows<DBPlayerChest> listChest;
    List<BadgeItem> listBadges;
    Map<Text, int> tokens;
    std::optional<OfferData> level_up_rewards;
    int exp = 0;
    int gold = 0;
    int ruby = 0;
    int revive = 0;
    int stamina = 0;
    int stamina_type = 1; // 2: unlimited for a while
    int trophy = 0;
    int arena_token = 0;
    int arena_ticket = 0;
    int shop_token = 0;
    int bp_token = 0;
    int material = 0;
    int skill_point = 0;
    bool disableGoToChest = false;
    bool showBtnChange = false;

    bool HasGears() const { return !listWeapons.empty() || !listGears.empty(); }
    bool HasChest() const { return !listChest.empty(); }
    int GetMaxRarity() const;        // of its weapons and gear
    bool HasOnlyOneWeapon() const;   // which may then be equipped at once
    bool HasHeroShardLegend() const; // shards of a legendary hero
};
