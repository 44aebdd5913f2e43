#pragma once
#include "data/records/Table.h"

// The arena's state and goods, and the lists that the backend's boards give.

struct DBArenaHeroItem {
    int type = 0; // the slot
    int item_id = 0;
    int item_level = 0;
};

struct DBArenaHero {
    int heroId = 0;
    int level = 0;
    int power = 0;
    int evolve = 0;
    int hp = 0;
    List<DBArenaHeroItem> hero_items;
};

struct DBArenaHeroData {
    int total_power = 0;
    int arena_win = 0;
    int arena_lose = 0;
    int arena_rank = 0;
    List<DBArenaHero> hero_list;
};

struct DBArenaChange {
    int change_trophy = 0;
};

// The player's arena state, or that of somebody listed in DBTopArena.
struct DBPlayerArena : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int bot = 0;
    int trophy = 0;
    int token = 0;
    int board = 0;
    int power = 0;
    Text enemy; // the opponents' player ids, joined by ","
    Text time_frame;
    int ticket = 0;
    std::optional<DBArenaChange> changes;
    std::optional<DBArenaHeroData> heros;

    std::string getId() const override { return std::to_string(playerId); }
};

// What a match did to the opponent; sent, never stored.
struct DBEnemyTrophy {
    int player_id = 0;
    int trophy_change = 0;
};

struct DBArenaShopGenerateItem : CachableObject {
    int id = 0; // numbered by the shop, from 1
    Text item_type;
    int item_id = 0;
    int shop_id = 0;
    int item_count = 0;
    int item_level = 0;
    Text price_unit;
    Text market_type; // "arena" or "black_market"
    int price = 0;
    int status = 0; // above 0: bought

    std::string getId() const override { return std::to_string(id); }
};

struct PlayerHeroWeaponItem {
    int weapon_id = 0;
    int level = 0;
};

struct PlayerHeroItem {
    int hero_ref_id = 0;
    int level = 0;
    int evolve = 0;
    int power = 0;
    std::optional<PlayerHeroWeaponItem> weapon;
};

struct DBLeaderBoard : CachableObject {
    int id = 0;
    Text key; // the board
    int playerId = 0;
    Text username;
    Text avatar;
    int rank = 0;
    int level = 0;
    std::int64_t total_gold = 0;
    int total_power = 0;
    int best_hero = 0;
    List<PlayerHeroItem> hero_list;

    std::string getId() const override { return key + "_" + std::to_string(rank); }
};

struct DBTopArena : CachableObject {
    Text id; // "enemy_" + something of its own, for an opponent
    Text type;
    int playerId = 0; // -1 for a bot
    Text game_id;
    Text username;
    int board = 0; // 100: the current opponents
    int rank = 0;
    Text avatar;
    int level = 0;
    int status = 0; // 1: fought
    std::optional<DBPlayerArena> arena;

    std::string getId() const override { return id; }
};

struct DBTopChallenge : CachableObject {
    int id = 0;
    int playerId = 0;
    Text username;
    Text avatar;
    float time_finish = 0;
    int pack = 0;
    int missionId = 0;
    int rank = 0;
    Text board;

    std::string getId() const override { return std::to_string(id); }
};
