#include "economy/heroes/HeroCosts.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/state/GameConfigManager.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

namespace HeroUtils {

int GetMaxLevel() {
    const auto cap = MyUtils::ParseConfigFunc("level_hero_room_func", "0", {"room_level"});
    return ToInt(std::floor(cap({double(DBHelper::GetRoomLevel(HomeRoom::Equipment))})));
}

static bool IsAscension(int newLevel) {
    const int every = DBHelper::GetConfigInt("ascension_hero_per_level", 10);
    return every > 0 && newLevel % every == 0;
}

LevelUpCost CostOfNextLevel(int heroId, int storedLevel, int evolve) {
    const int level = std::max(storedLevel, 1);
    LevelUpCost cost;
    cost.gold = ToInt(std::floor(MyUtils::fnGoldRequire()({double(level)})));
    if (GameConfigManager::getInstance()->CF_ENABLE_HERO_BADGE)
        cost.badges = MyUtils::fnBadgeRequire()({double(evolve)});
    if (!IsAscension(level + 1)) return cost;
    const int rarity = DBHelper::GetHeroRarity(heroId);
    cost.ruby = MyUtils::fnRubyRequire()({double(level + 1), double(DBHelper::GetAscensionHeroRubyCost(rarity))});
    const bool isLegendary = DBHelper::GetHeroDisplayRarity(rarity, level) >= static_cast<int>(ItemRarity::Legendary);
    cost.shards = isLegendary ? 0 : DBHelper::GetRaiseTierHeroShardRequire(rarity);
    return cost;
}

int ShardsToEvolve(int evolve) {
    return ToInt(MyUtils::ParseConfigFunc("hero_evolve_shard_fn", "(2*evolve-1)*30", {"evolve"})({double(evolve)}));
}

bool IsFullyGrown(const DBPlayerHero& hero) {
    const int rarity = DBHelper::GetHeroDisplayRarity(DBHelper::GetHeroRarity(hero.hero_ref_id), hero.level);
    return hero.evolve >= kMostEvolved && rarity >= static_cast<int>(ItemRarity::Legendary);
}

UpgradeNeed CanUpgradeHero(const HeroModel& hero) {
    if (hero.m_Evolve >= kMostEvolved) return {};
    const int shards = hero.m_IsUnlock ? ShardsToEvolve(hero.m_Evolve)
                                       : DBHelper::GetHeroUnlockShardRequire(static_cast<int>(hero.m_Rarity));
    return {.can = hero.m_HeroShard && hero.m_HeroShard->count >= shards, .shards = shards};
}

LevelUpNeed CanLevelUpHero(const HeroModel& hero) {
    const auto save = DBHelper::GetGameData();
    if (!hero.m_IsUnlock || !save) return {};
    const auto cost = CostOfNextLevel(hero.m_HeroConfigId, hero.m_Level, hero.m_Evolve);
    DBBadge badges = save->data ? save->data->badges : DBBadge();
    const int held = badges.BadgeOfClass(hero.m_HeroClass).m;
    const int shards = hero.m_HeroShard ? hero.m_HeroShard->count : 0;
    const bool can = hero.m_Level < GetMaxLevel() && cost.gold <= save->gold &&
                     (held == DBBadge::BADGE_ERROR || cost.badges <= held) && cost.ruby <= double(save->ruby) &&
                     cost.shards <= shards;
    return {
        .can = can, .gold = cost.gold, .badges = ToInt(cost.badges), .ruby = ToInt(cost.ruby), .shards = cost.shards};
}

}
