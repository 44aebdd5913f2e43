#pragma once
#include "backend/api/BaseResponse.h"

// Owned items and crafting.

struct DecomposeData { // uids of the removed items
    List<Text> weapon_list;
    List<Text> gear_list;
};

struct ItemUpgradeConfig { // what the next level of an item costs
    int gold_price = 0;
    int material = 0;
    int ruby_price = 0;
};
struct SkillUpgradeConfig {
    int skill_point_cost = 0;
};

struct UpgradeItemData {
    GearType gear_type = GearType::Weapon;
    Row<DBPlayerWeapon> player_weapon;
    Row<DBPlayerGear> player_gear;
    int new_level = 0;
};
using UpgradeItemResponse = ResponseWith<UpgradeItemData>;

struct UpgradeSkillData {
    Text skill_namecode;
    int level = 0;
    int skill_point_cost = 0;
};
using UpgradeSkillResponse = ResponseWith<UpgradeSkillData>;

struct ComposeMaterialData {
    Row<DBGameData> game_data;
    Row<DBPlayerComposeMaterial> player_compose_item;
    Row<DBPlayerHero> player_hero;
};
using ComposeMaterialResponse = ResponseWith<ComposeMaterialData>;

struct ComposeGearData {
    Row<DBGameData> game_data;
    Row<DBPlayerComposeGear> player_compose_gear; // the new job
    Row<DBPlayerHero> player_hero;                // busy with it
};
using ComposeGearResponse = ResponseWith<ComposeGearData>;

struct ComposeGearRawItem {
    int item_type = 0;
    int item_id = 0;
    int level = 0;
    int rarity = 0;
    int bonus = 0;
    Text player_item_id;
};

namespace Response {
struct DecomposeData {
    int new_material = 0; // gained
    Row<DBGameData> game_data;
    List<Text> delete_gears;
    List<Text> delete_weapons;
};
struct ComposeGearResult { // one of the two
    Row<DBPlayerWeapon> weapon;
    Row<DBPlayerGear> gear;
};
}
using DecomposeResponse = ResponseWith<Response::DecomposeData>;

struct OpenComposeGearData {
    Row<DBGameData> game_data;
    Row<DBPlayerComposeGear> player_compose_item;
    ComposeGearRawItem raw_item;
    Response::ComposeGearResult new_item;
    Row<DBPlayerHero> player_hero;
};
using OpenComposeGearResponse = ResponseWith<OpenComposeGearData>;
