#pragma once
#include "data/records/PlayerAccount.h"
#include "data/records/PlayerInventory.h"

// What every answer says, of the backend as of the game's own actions. Concrete ones add their `data`.
struct BaseResponse {
    int success = 0; // 1 for yes
    int error_code = 0;
    Text requestPath;
    float requestTime = 0;
    int gold_need = 0; // what is missing
    int ruby_need = 0;
    int ruby_price = 0; // where gold is missing: what the same price takes in rubies
};
template <class Data>
struct ResponseWith : BaseResponse {
    Data data;
};

// Who asks is told whether it worked, the error code, and the answer: none when nothing readable came. The answer ends
// with the call; a copy shares its lists.
template <class Response>
using ResponseCallback = std::function<void(bool ok, int errorCode, const Response* response)>;

// What a grant gave. Payloads with rewards derive from it.
struct BaseRewardData {
    Row<DBGameData> game_data; // afterwards
    Rows<DBHeroShard> shards = Rows<DBHeroShard>::Empty();
    Map<Text, int> shard_inc = Map<Text, int>::Empty(); // by the hero's id
    Rows<DBPlayerGear> gears = Rows<DBPlayerGear>::Empty();
    Rows<DBPlayerWeapon> weapons = Rows<DBPlayerWeapon>::Empty();
    Rows<DBPlayerChest> chests = Rows<DBPlayerChest>::Empty();
    Rows<DBPlayerMedal> medals = Rows<DBPlayerMedal>::Empty();
    Rows<DBPlayerHero> unlock_heros = Rows<DBPlayerHero>::Empty();
    List<BadgeItem> badges = List<BadgeItem>::Empty();
    int gold = 0;
    int ruby = 0;
    int exp = 0;
    int stamina = 0;
    int revive = 0;
    bool is_next_level = false;
    std::optional<OfferData> level_up_rewards = OfferData();
    Map<Text, int> tokens = Map<Text, int>::Empty();
    int stamina_type = 1;
    int trophy = 0;
    int arena_token = 0;
    int arena_ticket = 0;
    int shop_token = 0;
    int material = 0;
    int bp_token = 0;
    int skill_point = 0;

    void ImportFrom(const BaseRewardData& other) { *this = other; } // lists stay shared
};
using BaseRewardResponse = ResponseWith<BaseRewardData>;
