/*
 * Works out what the next step of a hero costs and where growth ends. Formulas and settings are
 * read from the config on each call, so nothing is remembered between calls.
 */
#include "economy/HeroCosts.h"

#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/state/GameConfigManager.h"
#include "engine/values/Number.h"
#include "framework/Formulas.h"

namespace HeroUtils {

int GetMaxLevel() {
    constexpr int kHeroRoom = 2;
    const auto cap = MyUtils::ParseConfigFunc("level_hero_room_func", "0", {"room_level"});
    return ToInt(std::floor(cap({double(DBHelper::GetPlayerRoom(kHeroRoom)->level)})));
}

static bool IsAscension(int newLevel) {
    const int every = DBHelper::GetConfigInt("ascension_hero_per_level", 10);
    // Zero or less turns ascensions off; the test comes first because a remainder by zero is
    // undefined.
    return every > 0 && newLevel % every == 0;
}

LevelUpCost CostOfNextLevel(int heroId, int storedLevel, int evolve) {
    const int level = std::max(storedLevel, 1);
    LevelUpCost cost;
    cost.gold = ToInt(std::floor(MyUtils::fnGoldRequire()({double(level)})));
    if (GameConfigManager::getInstance()->CF_ENABLE_HERO_BADGE)
        cost.badges = MyUtils::fnBadgeRequire()({double(evolve)});
    // The level being reached counts: with 10, going from 9 to 10 also costs ruby and perhaps
    // shards, while 10 to 11 does not.
    if (!IsAscension(level + 1)) return cost;
    const int rarity = DBHelper::GetHeroRarity(heroId);
    cost.ruby = MyUtils::fnRubyRequire()({double(level + 1), double(DBHelper::GetAscensionHeroRubyCost(rarity))});
    const bool isLegendary = DBHelper::GetHeroDisplayRarity(rarity, level) >= static_cast<int>(ItemRarity::Legendary);
    cost.shards = isLegendary ? 0 : DBHelper::GetRaiseTierHeroShardRequire(rarity);
    return cost;
}

int ShardsToEvolve(int evolve) {
    // By the default formula evolve 1 needs 30 shards, 2 needs 90 and 3 needs 150.
    return ToInt(MyUtils::ParseConfigFunc("hero_evolve_shard_fn", "(2*evolve-1)*30", {"evolve"})({double(evolve)}));
}

bool IsFullyGrown(const DBPlayerHero& hero) {
    const int rarity = DBHelper::GetHeroDisplayRarity(DBHelper::GetHeroRarity(hero.hero_ref_id), hero.level);
    return hero.evolve >= kMostEvolved && rarity >= static_cast<int>(ItemRarity::Legendary);
}

}
