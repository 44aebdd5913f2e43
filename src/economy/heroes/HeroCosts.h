#pragma once
#include "data/models/HeroModel.h"
#include "economy/kit/Price.h"

// What raising heroes costs, and how far they may be raised.
namespace HeroUtils {

int GetMaxLevel(); // by the level of the heroes' room

// Gold and badges of the class; on the levels of an ascension rubies and the hero's shards, too.
Price PriceOfNextLevel(int heroId, HeroClass heroClass, int level, int evolve);
Price PriceOfNextLevel(const HeroModel& hero);

constexpr int kMostEvolved = 5;
int ShardsToEvolve(int evolve);

struct UpgradeNeed {
    bool can = false;
    int shards = 0; // to unlock a hero, or to evolve an owned one; 0 when nothing is left to evolve
};
UpgradeNeed CanUpgradeHero(const HeroModel& hero);

struct LevelUpNeed {
    bool can = false;
    int gold = 0, badges = 0, ruby = 0, shards = 0;
};
LevelUpNeed CanLevelUpHero(const HeroModel& hero); // an owned one
bool IsFullyGrown(const DBPlayerHero& hero);       // its shards buy things in the shop instead

int GoldForBadges(); // for all that the player has

}
