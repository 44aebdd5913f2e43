#pragma once
#include <cstdint>

// The numbers behind the class, rarity, slot and stat columns of many tables.
enum class HeroClass : std::int32_t { None = -1, Tanker, Hitman, Sniper, Assault, Merc, Ship = 10000 };
enum class ItemRarity : std::int32_t { Common, UnCommon, Rare, Epic, Legendary };
enum class GearType : std::int32_t { Weapon, Helmet, Gloves, Armor, Bag, Belt, Boots };
enum class BaseStat : std::int32_t {
    HP,
    Dmg,
    Crit,
    Crit_Chance,
    Move_Speed,
    CD_Reduce,
    Max_Bullet,
    Reload_Reduce,
    Aim_Range,
    Attack
};
