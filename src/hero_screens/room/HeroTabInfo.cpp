/*
 * Shows a locked hero's shards and description, or an unlocked hero's stats and growth.
 * HeroTabInfo switches between the two panels and fills just the visible one. The upgrade panel
 * rebuilds its lines on each call and then decides whether shards are still of use.
 */
#include "hero_screens/room/HeroTabInfo.h"

#include "data/facade/Heroes.h"
#include "economy/heroes/HeroCosts.h"
#include "engine/values/Number.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/TextUtils.h"

REFLECT_COMPONENT(HeroBasicInfo, Component, FIELDS(shardInfo, desc), METHODS())
REFLECT_COMPONENT(HeroUpgradeInfo, Component,
                  FIELDS(star, shardInfo, listInfo, m_PrefabHeroStatsItem, txtHeroMaxUpgrade), METHODS())
REFLECT_COMPONENT(HeroTabInfo, Component, FIELDS(basicInfo, upgradeInfo), METHODS())

void HeroBasicInfo::SetHero(const HeroModel& hero) {
    shardInfo->SetHero(hero);
    desc->SetText(LanguageUtils::GetLocalizeShort(hero.m_Desc));
}

void HeroUpgradeInfo::SetHero(const HeroModel& stats) {
    // Lines are added anew below, so without this they would pile up with each hero shown.
    MyUtils::RemoveAllChildrenObject(*listInfo);
    // Attack and hitpoints drop their fraction, so 120.9 shows as 120; the other stats keep up to
    // two decimals through AddItem.
    AddItem("ic_stat_atk", "attack", "ATTACK", std::floor(stats.m_Dmg));
    AddItem("ic_stat_hp", "hitpoint", "HITPOINT", std::floor(stats.m_HP));
    AddItem("ic_stat_cd_reduce", "cd_reduce", "CD REDUCE", stats.m_CDReduce);
    AddItem("ic_stat_crit_chance", "crit_chance", "CRIT CHANCE", stats.m_CritChance);
    AddItem("ic_stat_reload_reduce", "reload_reduce", "RELOAD REDUCE", stats.m_ReloadReduce);
    AddItem("ic_stat_max_bullet", "max_bullet", "MAX BULLET", stats.m_MaxBullet);
    ShowGrowth(stats);
}

void HeroUpgradeInfo::AddItem(const Text& icon, const Text& key, const Text& defaultName, double value) {
    MyUtils::AddCell(m_PrefabHeroStatsItem, *listInfo)
        ->SetValueLocalize(icon, key, defaultName, ToText(DoubleValueRound::roundValue(value, 2)));
}

// With all stars, shards still raise the tier.
void HeroUpgradeInfo::ShowGrowth(const HeroModel& hero) {
    // The displayed tier depends on the level as well as on the hero's own rarity.
    const int tier = DBHelper::GetHeroDisplayRarity(static_cast<int>(hero.m_Rarity), hero.m_Level);
    const bool hasAllStars = hero.m_Evolve >= HeroUtils::kMostEvolved;
    // Both are needed: a hero with all stars but a tier below Legendary still sees his shards.
    const bool isFullyGrown = hasAllStars && tier >= static_cast<int>(ItemRarity::Legendary);
    star->ChangeStar(hero.m_Evolve);
    txtHeroMaxUpgrade->SetActive(isFullyGrown);
    shardInfo->SetActive(!isFullyGrown);
    // No next star sets a target here, so the held amount is passed for both numbers: 35 shards
    // give 35 and 35.
    if (hasAllStars)
        shardInfo->SetShard(ShardInfo::HeldBy(hero), ShardInfo::HeldBy(hero));
    else
        shardInfo->SetHero(hero);
}

void HeroTabInfo::SetHero(const HeroModel& stats) {
    // Exactly one panel is active, chosen by whether the hero is unlocked.
    basicInfo->SetActive(!stats.m_IsUnlock);
    upgradeInfo->SetActive(stats.m_IsUnlock);
    if (stats.m_IsUnlock)
        upgradeInfo->SetHero(stats);
    else
        basicInfo->SetHero(stats);
}
