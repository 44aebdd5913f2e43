#include "hero_screens/PanelHeroDetails.h"

#include "data/facade/Heroes.h"
#include "economy/HeroCosts.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/AssetLoaders.h"
#include "framework/LanguageUtils.h"
#include "framework/ObjectUtils.h"
#include "framework/Rarities.h"
#include "framework/TextUtils.h"

REFLECT_COMPONENT(ShardInfo, Component, FIELDS(fillBar), METHODS())
REFLECT_COMPONENT(PanelHeroDetails, Component,
                  FIELDS(txtRarity, txtLevel, txtHeroName, totalPower, txtHp, txtDmg, heroClass, heroStar, shardInfo),
                  METHODS())
REFLECT_COMPONENT(HeroStatsItem, Component, FIELDS(txtName, txtValue), METHODS())
REFLECT_COMPONENT(HeroTabInfo, Component, FIELDS(listInfo, m_PrefabHeroStatsItem, desc, txtHeroMaxUpgrade), METHODS())

static Text Whole(float value) { return std::to_string(ToInt(std::floor(value))); }
static bool IsFullyGrown(const HeroModel& hero) {
    const int rarity = DBHelper::GetHeroDisplayRarity(static_cast<int>(hero.m_Rarity), hero.m_Level);
    return hero.m_Evolve >= HeroUtils::kMostEvolved && rarity >= static_cast<int>(ItemRarity::Legendary);
}

void ShardInfo::SetHero(const HeroModel& hero) {
    const int held = hero.m_HeroShard ? hero.m_HeroShard->count : 0;
    const bool hasAllStars = hero.m_IsUnlock && hero.m_Evolve >= HeroUtils::kMostEvolved;
    fillBar->SetValue(held, hasAllStars ? held : HeroUtils::CanUpgradeHero(hero).shards);
}

void PanelHeroDetails::SetHero(const HeroModel& stats) {
    const int rarity = static_cast<int>(stats.m_Rarity);
    const Color color = GameUtils::GetColorOfHeroRarity(rarity, stats.m_Level);
    txtRarity->SetText(ToUpper(GameUtils::GetHeroRarityText(rarity, stats.m_Level)));
    txtRarity->SetColor(color);
    txtLevel->SetText("<size=14>Lv.</size>" + std::to_string(stats.m_Level) + "/" +
                      std::to_string(HeroUtils::GetMaxLevel()));
    txtHeroName->SetText(ToUpper(stats.m_Name));
    heroClass->SetPicture(GameUtils::LoadHeroClassIcon(stats.m_HeroClass));
    heroStar->SetActive(stats.m_IsUnlock);
    heroStar->ChangeStar(stats.m_Evolve);
    totalPower->SetText(Whole(stats.m_TotalPower));
    txtHp->SetText(Whole(stats.m_HP));
    txtDmg->SetText(Whole(stats.m_Dmg));
    shardInfo->SetHero(stats);
}

void HeroStatsItem::SetValueLocalize(const Text& key, const Text& defaultName, const Text& value) {
    txtName->SetText(LanguageUtils::GetLocalizeString(key, defaultName));
    txtValue->SetText(value);
}

void HeroTabInfo::SetHero(const HeroModel& stats) {
    MyUtils::RemoveAllChildrenObject(*listInfo);
    listInfo->SetActive(stats.m_IsUnlock);
    desc->SetActive(!stats.m_IsUnlock);
    txtHeroMaxUpgrade->SetActive(stats.m_IsUnlock && IsFullyGrown(stats));
    if (!stats.m_IsUnlock) return desc->SetText(LanguageUtils::GetLocalizeShort(stats.m_Desc));
    AddItem("attack", "ATTACK", std::floor(stats.m_Dmg));
    AddItem("hitpoint", "HITPOINT", std::floor(stats.m_HP));
    AddItem("cd_reduce", "CD REDUCE", stats.m_CDReduce);
    AddItem("crit_chance", "CRIT CHANCE", stats.m_CritChance);
    AddItem("reload_reduce", "RELOAD REDUCE", stats.m_ReloadReduce);
    AddItem("max_bullet", "MAX BULLET", stats.m_MaxBullet);
}

void HeroTabInfo::AddItem(const Text& key, const Text& defaultName, double value) {
    Object::Instantiate(*m_PrefabHeroStatsItem->GetObject(), listInfo.Get())
        ->GetComponent<HeroStatsItem>()
        ->SetValueLocalize(key, defaultName, ToText(DoubleValueRound::roundValue(value, 2)));
}
