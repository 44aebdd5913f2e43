#pragma once
#include "data/records/Rewards.h"
#include "data/records/Table.h"

// What the player owns. `playerId` is the owner; owned things are known by their `uid`, a fresh GUID.

// What one hero wears: owned items by uid, or empty texts.
struct DBHeroEquipment : CachableObject {
    std::optional<int> id;
    Text hero_uid;
    Text weapon_uid;
    Text helmet_uid;
    Text gloves_uid;
    Text armor_uid;
    Text bag_uid;
    Text boots_uid;
    Text belt_uid;

    std::string getId() const override { return KeyOf(id); }
    static Text DBHeroEquipment::*UidOfSlot(int slot);         // by GearType; none for any other number
    void UpdateHeroEquipmentId(const Text& gearUid, int slot); // other slots change nothing
};

struct DBPlayerHero : CachableObject {
    std::optional<int> id;
    int level = 0;
    int evolve = 0;
    int current_skin = 0;
    int playerId = 0;
    int hero_ref_id = 0;
    int busy_status = 0; // above 0 during a craft job
    int power = 0;
    int hp = 0;
    Text uid;
    Row<DBHeroEquipment> HeroEquipment; // attached in memory

    std::string getId() const override { return uid; }
};

struct DBHeroShard : CachableObject {
    std::optional<int> id;
    int count = 0;
    int playerId = 0;
    int hero_ref_id = 0;

    std::string getId() const override { return std::to_string(hero_ref_id); }
};

struct DBPlayerHeroSkill : CachableObject {
    std::optional<int> id;
    Text name_code;
    int level = 0;

    std::string getId() const override { return name_code; }
};

struct DBPlayerWeapon : CachableObject {
    std::optional<int> id;
    int level = 0;
    int playerId = 0;
    int weapon_ref_id = 0;
    float power = 0; // as the backend sent it; what is shown comes from the model
    Text uid;

    std::string getId() const override { return uid; }
};

struct DBPlayerGear : CachableObject {
    std::optional<int> id;
    int level = 0;
    int bonus = 0;
    int playerId = 0;
    int gear_ref_id = 0;
    float power = 0;
    Text uid;

    std::string getId() const override { return uid; }
};

struct DBPlayerChest : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int chest_ref_id = 0;
    Text chest_type;
    bool is_opened = false;
    Text uid;
    Text result; // what opening gave, as JSON
    Text source;
    std::optional<ChestData> data;

    std::string getId() const override { return uid; }
};

struct ComposeGearResult {
    Text item_type;
    int player_item_id = 0;
    int item_id = 0;
    int level = 0;
    int bonus = 0;
    int rarity = 0;
};

struct DBPlayerComposeGear : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int compose_ref_id = 0;
    int hero_class = 0;
    int gear_slot = 0;
    DateTime time_start;
    bool is_finished = false;
    int ad_time = 0; // minutes taken off by watching ads
    Text hero_uid;
    Text uid;
    std::optional<ComposeGearResult> output;

    std::string getId() const override { return uid; }
};

struct DBPlayerComposeMaterial : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int compose_ref_id = 0;
    DateTime time_start;
    bool is_finished = false;
    Text open_type;
    int ad_time = 0;
    Text hero_uid;
    Text uid;

    std::string getId() const override { return uid; }
};

struct DBPlayerMedal : CachableObject {
    int id = 0;
    int playerId = 0;
    int medal_ref_id = 0;
    int count = 0;

    std::string getId() const override { return std::to_string(id); }
};

struct DBPlayerRoom : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int room_ref_id = 0;
    int level = 0;
    bool is_upgrading = false;
    std::optional<DateTime> time_start;
    int ad_time = 0;

    std::string getId() const override { return std::to_string(room_ref_id); }
};
