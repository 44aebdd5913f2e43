#pragma once
#include "engine/reflect/Reflect.h"

// What a special chest holds, and the kind of chest it is shown as.
struct ChestData {
    int item_id = 0; // 0 or below: one of item_rand_id
    List<int> item_rand_id = List<int>::Empty();
    Text item_type;
    int item_level = 0; // 0 or below: a random level
    int item_rarity = 0;
    Text fake_type = "";
};

struct ChestReward {
    std::optional<ChestData> data;
    Text chest_type;
    int chest_ref_id = 0;
};

// An id or level of 0 or below is drawn once and kept under `key`; `flevel` is the formula of the level.
struct WeaponItem {
    int weapon_id = 0;
    int level = 0;
    int rarity = -1;
    Text key;
    Text flevel;
};

struct GearItem {
    int gear_id = 0;
    int level = 0;
    int rarity = -1;
    Text key;
    Text flevel;
};

struct ShardItem {
    int id_shard = 0; // the hero's id
    int num_shard = 0;
};

struct BadgeItem {
    int id_badge = 0; // the hero class
    int num_badge = 0;
};

enum class RewardType : std::int32_t {
    gold,
    exp,
    ruby,
    shard,
    badge,
    gear,
    weapon,
    chest,
    medal,
    material,
    token,
    revive,
    stamina,
    trophy,
    arena_token,
    arena_ticket,
    shop_token,
    bp_token,
    skill_point
};

// One row of a shown reward.
struct ItemRewardData {
    RewardType type = RewardType::gold;
    int itemId = 0;
    Text e_name_code;
    int count = 0;
    int level = 0;
    int rarity = 0;
    Text chestType;
    Text tokenName;
    int stamina_type = 1;
};

// Everything that the game gives at once: a chest's content, an offer, a mission's star, a day's gift.
struct OfferData {
    int exp = 0;
    int gold = 0;
    int ruby = 0;
    int revive = 0;
    int stamina = 0;
    int trophy = 0;
    int arena_token = 0;
    int material = 0;
    int skill_point = 0;
    int bp_token = 0;
    List<ChestReward> chests = List<ChestReward>::Empty();
    List<ShardItem> shards = List<ShardItem>::Empty();
    List<BadgeItem> badges = List<BadgeItem>::Empty();
    List<GearItem> gears = List<GearItem>::Empty();
    List<WeaponItem> weapons = List<WeaponItem>::Empty();
    List<int> medals = List<int>::Empty();
    Map<Text, int> tokens = Map<Text, int>::Empty();

    OfferData Clone() const;               // with entries of its own; a plain copy shares them with the configuration
    int CountItems() const;                // without medals
    void AddOffer(const OfferData& other); // all but medals
    List<ItemRewardData> GetListItems() const; // its rows, as they are shown
};
