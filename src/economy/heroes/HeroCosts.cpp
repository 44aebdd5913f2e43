/*
 * Works out what it costs to unlock, evolve or level up a hero, and whether the player can pay.
 * The formulas come from the configuration and are fed with level, evolve and rarity; the results
 * are joined into one Price. The actions pay that same Price and the screens read its amounts
 * through CanUpgradeHero and CanLevelUpHero, so what is shown and what is charged agree.
 */
#include "economy/heroes/HeroCosts.h"

#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/state/GameConfigManager.h"
#include "data/tuning/HeroTuning.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

namespace HeroUtils {

int GetMaxLevel() {
    const auto cap = MyUtils::ParseConfigFunc(Tuning::LEVEL_HERO_ROOM_FUNC);
    return ToInt(std::floor(cap({double(DBHelper::GetRoomLevel(HomeRoom::Equipment))})));
}

static bool IsAscension(int newLevel) {
    const int every = DBHelper::GetConfigInt(Tuning::ASCENSION_HERO_PER_LEVEL);
    // With 10 levels per ascension, reaching 10 or 20 is one and reaching 11 is not. Zero or less
    // means no ascensions, and the test also prevents a division by zero.
    return every > 0 && newLevel % every == 0;
}

Price PriceOfNextLevel(int heroId, HeroClass heroClass, int storedLevel, int evolve) {
    const int level = std::max(storedLevel, 1);
    const bool needsBadges = GameConfigManager::getInstance()->CF_ENABLE_HERO_BADGE;
    const Price badges = Price::Badges(heroClass, needsBadges ? MyUtils::fnBadgeRequire()({double(evolve)}) : 0);
    // Gold goes by the level being left, but the ascension and its rubies by the level reached:
    // from 9 to 10 gold uses 9 and rubies use 10.
    const Price gold = Price::Gold(std::floor(MyUtils::fnGoldRequire()({double(level)})));
    if (!IsAscension(level + 1)) return badges + gold;
    const int rarity = DBHelper::GetHeroRarity(heroId);
    const double rubies =
        MyUtils::fnRubyRequire()({double(level + 1), double(DBHelper::GetAscensionHeroRubyCost(rarity))});
    // A hero who already shows as legendary at his present level has no tier left to raise, so his
    // ascension takes rubies but no shards.
    const bool isLegendary = DBHelper::GetHeroDisplayRarity(rarity, level) >= static_cast<int>(ItemRarity::Legendary);
    const Price shards = Price::Shards(heroId, isLegendary ? 0 : DBHelper::GetRaiseTierHeroShardRequire(rarity));
    return badges + shards + gold + Price::Ruby(rubies);
}

Price PriceOfNextLevel(const HeroModel& hero) {
    return PriceOfNextLevel(hero.m_HeroConfigId, hero.m_HeroClass, hero.m_Level, hero.m_Evolve);
}

int ShardsToEvolve(int evolve) {
    return ToInt(MyUtils::ParseConfigFunc(Tuning::HERO_EVOLVE_SHARD_FN)({double(evolve)}));
}

bool IsFullyGrown(const DBPlayerHero& hero) {
    const int rarity = DBHelper::GetHeroDisplayRarity(DBHelper::GetHeroRarity(hero.hero_ref_id), hero.level);
    return hero.evolve >= kMostEvolved && rarity >= static_cast<int>(ItemRarity::Legendary);
}

UpgradeNeed CanUpgradeHero(const HeroModel& hero) {
    if (hero.m_Evolve >= kMostEvolved) return {};
    // A locked hero is priced by the unlock for his rarity, an owned one by his next evolve.
    const int shards = hero.m_IsUnlock ? ShardsToEvolve(hero.m_Evolve)
                                       : DBHelper::GetHeroUnlockShardRequire(static_cast<int>(hero.m_Rarity));
    return {.can = Price::Shards(hero.m_HeroConfigId, shards).CanPay(), .shards = shards};
}

LevelUpNeed CanLevelUpHero(const HeroModel& hero) {
    if (!hero.m_IsUnlock) return {};
    const Price price = PriceOfNextLevel(hero);
    // At the highest level can is false, but the amounts are still filled in.
    return {.can = hero.m_Level < GetMaxLevel() && price.CanPay(),
            .gold = price.Amount(Currency::Gold),
            .badges = price.Amount(Currency::Badge),
            .ruby = price.Amount(Currency::Ruby),
            .shards = price.Amount(Currency::Shard)};
}

}
