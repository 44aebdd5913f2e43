#pragma once
#include "data/records/Kinds.h"
#include "data/records/Table.h"

// The account and the save row. Points in time are UTC.

struct DBPlayer : CachableObject {
    int id = 0; // the backend's; the local guest has 1
    Text username;
    Text game_id;
    Text email;
    Text fbid;
    Text avatar; // the address of the picture of `fbid`
    Text device_id;
    Text session_token;
    Text config_set_name;
    Text os_type;
    Text country_code;
    int hack = 0;
    int last_config = 0;
    int first_config = 0;

    std::string getId() const override { return std::to_string(id); }
    void UpdateComputed() override;
};

struct HeroBadge {
    int m = 0;
};

struct DBBadge {
    static constexpr int BADGE_ERROR = -1;

    HeroBadge badge_assault;
    HeroBadge badge_sniper;
    HeroBadge badge_tanker;
    HeroBadge badge_hitman;
    HeroBadge badge_merc;

    HeroBadge& BadgeOfClass(HeroClass class_hero);
    HeroBadge& BadgeOfClass(int class_id) { return BadgeOfClass(static_cast<HeroClass>(class_id)); }
};

struct BPSeason {
    Text time_frame;
    int token = 0;
    Text purchase;
};

struct DBUserProperty {
    int ad_watched = 0;
    int gold_spent = 0;
    int ruby_spent = 0;
    int chest_opened = 0;
    int login_day_count = 0;
    int purchase_count = 0;
    int ad_watched_step = 0;
    Text mail_rewards; // ids of mails whose reward was taken, joined by ","
    DBBadge badges;
    int skillpoint = 0;
    Map<Text, int> hero_skill; // level by the skill's name code
    Text user_segment;
    Text bp_time_frame; // the battle-pass season that bp_token belongs to
    int bp_token = 0;
    Text bp_purchase;        // the season whose premium pass was bought
    BPSeason bp_left;        // the one before, as it was left: a wrong clock may lead back to it
    Map<Text, Text> used_up; // preferences that follow the player, by name
    int told = 0;            // times that a backend may have heard of it: an older database has fewer
    int choices = 0;         // times that he gave up his account's other game for this one
};

struct DBStamina {
    static constexpr int kRegenerates = 1; // any other type is unlimited

    int type = 0;
    int value = 0;
    DateTime start_time;
};

struct MaterialData {
    int m = 0;
};

struct ChestTimeData {
    DateTime reset_time;
    std::optional<DateTime> last_free_open;
    int free_open = 0;
};

struct ChestTimeWoodData {
    DateTime reset_time;
    std::optional<DateTime> last_free_open;
    int free_open = 0;
    int ads_open = 0;
    std::optional<DateTime> last_ads_open;
};

struct ChestPremiumData {
    DateTime reset_time;
    int ads_open = 0;
    std::optional<DateTime> last_ads_open;
};

struct ChestTime {
    std::optional<ChestTimeWoodData> chest_wood;
    std::optional<ChestTimeData> chest_iron;
    std::optional<ChestTimeData> chest_gold;
    std::optional<ChestPremiumData> chest_premium;
    std::optional<ChestTimeWoodData> chest_shard;
};

struct ShopTime {
    std::optional<DateTime> last_free_open;
};

struct DBGameData : CachableObject {
    std::optional<int> id;
    std::int64_t gold = 0;
    std::int64_t ruby = 0;
    int exp = 0;
    int level = 0;
    int medal = 0;
    int name_change_count = 0;
    int compose_slot = 0;
    int last_mission_id = 0;
    int playerId = 0;
    int revive = 0;
    int total_power = 0;
    int best_hero = 0;
    std::int64_t total_gold = 0; // held and ever spent
    DateTime daily_reset_time;
    int shop_token = 0;
    std::optional<DBUserProperty> data;
    std::optional<DBStamina> stamina;
    std::optional<MaterialData> material;
    std::optional<ChestTime> chest_time;
    Map<Text, ShopTime> shop_time; // by "free_item_" + the shop item's id, or what came once
    Map<Text, int> tokens;         // of events, by name

    std::string getId() const override { return std::to_string(playerId); }
    int GetTokenCount(const Text& tokenName) const { return tokens.Get(tokenName); }
    bool IsTester() const; // the current player, whatever the row
};
