#pragma once
#include "backend/api/BaseResponse.h"

// Heroes and what they wear.

struct EquipData { // the item chosen for each slot, by uid
    Text weapon_uid;
    Text helmet_uid;
    Text gloves_uid;
    Text armor_uid;
    Text bag_uid;
    Text boots_uid;
    Text belt_uid;

    void setData(int slot, const Text& uid); // by GearType; other slots change nothing
};

struct HeroEquipmentData {
    Row<DBHeroEquipment> hero_equipment;
};
using HeroEquipmentResponse = ResponseWith<HeroEquipmentData>;

struct LevelUpHeroData {
    Row<DBGameData> game_data;
    Row<DBPlayerHero> player_hero;
    int gold_required = 0;
};
struct LevelUpHeroResponse : ResponseWith<LevelUpHeroData> {
    int shard_need = 0; // still missing
};

struct EvolveHeroData {
    Row<DBHeroShard> shard;
    Row<DBPlayerHero> player_hero;
};
using EvolveHeroResponse = ResponseWith<EvolveHeroData>;

struct UnlockHeroData {
    Row<DBPlayerHero> player_hero;
    Row<DBHeroShard> shard;
};
using UnlockHeroResponse = ResponseWith<UnlockHeroData>;

using V2_CheckHeroShopTokenResponse = BaseRewardResponse;

struct RentWeapon { // an offer to rent a weapon, as configured
    Text type;      // "gold", "ruby" or "ad"
    int price = 0;
    Text fprice;  // formulas, of player_level ...
    Text frarity; // ... rarity
    Text flevel;  // ... and max_level
};
struct RentWeaponData : BaseRewardData {
    Row<DBPlayerWeapon> rent_weapon;
};
using RentWeaponResponse = ResponseWith<RentWeaponData>;
