/*
 * Fills the labels, class icon, stars and shard display for one hero. The numbers are taken from
 * the model as they stand, so its stats must be computed beforehand.
 */
#include "hero_screens/PanelHeroDetails.h"

#include "economy/HeroCosts.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/AssetLoaders.h"
#include "framework/LanguageUtils.h"
#include "framework/Rarities.h"

REFLECT_COMPONENT(PanelHeroDetails, Component,
                  FIELDS(txtRarity, txtLevel, txtHeroName, totalPower, txtHp, txtDmg, heroClass, heroStar, shardInfo),
                  METHODS())

static Text Whole(float value) { return std::to_string(ToInt(std::floor(value))); }

void PanelHeroDetails::SetHero(const HeroModel& stats) {
    const int rarity = static_cast<int>(stats.m_Rarity);
    // The level goes in along with the rarity, here and for the text below, so both must be set
    // again when the level changes.
    const Color color = GameUtils::GetColorOfHeroRarity(rarity, stats.m_Level);
    txtRarity->SetText(ToUpper(GameUtils::GetHeroRarityText(rarity, stats.m_Level)));
    txtRarity->SetColor(color);
    txtLevel->SetText("<size=11>Lv.</size>" + std::to_string(stats.m_Level) + "/" +
                      std::to_string(HeroUtils::GetMaxLevel()));
    txtHeroName->SetText(ToUpper(stats.m_Name));
    heroClass->SetPicture(GameUtils::LoadHeroClassIcon(stats.m_HeroClass));
    // A locked hero's stars are hidden, though their number is set all the same.
    heroStar->SetActive(stats.m_IsUnlock);
    heroStar->ChangeStar(stats.m_Evolve);
    // Rounded down: 99.9 is shown as 99.
    totalPower->SetText(Whole(stats.m_TotalPower));
    txtHp->SetText(Whole(stats.m_HP));
    txtDmg->SetText(Whole(stats.m_Dmg));
    shardInfo->SetHero(stats);
}
