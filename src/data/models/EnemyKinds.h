#pragma once
#include "data/models/ZombieModel.h"

// All enemies and bosses, by the names of their rows. Apart from the models, which every file reads: so a new one
// rebuilds only what speaks of some.
enum class EnemyClass : std::int32_t {
    Runner,
    Poggy,
    Sharky,
    Ticky,
    Chaser,
    Gunner,
    Thrower,
    Shielder,
    Turret,
    Bat,
    Fish,
    FireBat,
    Dragonfly,
    TransDeath,
    Bouncer,
    GunnerB,
    ChaserB,
    Dog,
    Quadrone,
    None = 10000 // a boss
};
enum class BossClass : std::int32_t {
    None,
    Mantys,
    EvilMech,
    Destroyer,
    BigSharky,
    Sheriff,
    TheHeart,
    PiratesCaptain,
    PyroBat,
    Demolisher,
    Devastator,
    Gremlin,
    Ymir,
    Frank,
    Bulldozer,
    Garm
};
