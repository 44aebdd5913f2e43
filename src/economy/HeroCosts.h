#pragma once
#include "data/models/HeroModel.h"

// What raising heroes costs, and how far they may be raised.
namespace HeroUtils {

int GetMaxLevel(); // by the level of the heroes' room

struct LevelUpCost {
    int gold = 0;
    double badges = 0; // of the hero's class
    double ruby = 0;   // on the levels of an ascension only, as the shards
    int shards = 0;
};
LevelUpCost CostOfNextLevel(int heroId, int level, int evolve);

constexpr int kMostEvolved = 5;
int ShardsToEvolve(int evolve);
bool IsFullyGrown(const DBPlayerHero& hero); // its shards buy things in the shop instead

}
