/*
 * Shows one fighter on a card and follows him through events. SetHero has to come first: it stores
 * the hero, listens for his death and hands him the card's controls. SetupAI then listens to his
 * bot for damage, and StartControl readies the skill buttons when the fight begins.
 */
#include "arena/battle/ItemHeroArena.h"

#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "shell/cards/Star.h"

REFLECT_COMPONENT(ItemHeroArena, AbstractItemUI,
                  FIELDS(levelHolder, m_SprDie, txtLevel, txtTotalDam, avatarHeroImg, heroClassImg, avaBg,
                         m_HeroEventHandler, m_UIStar),
                  METHODS())

void ItemHeroArena::OnCreate() { m_SprDie->SetActive(false); }

void ItemHeroArena::SetHero(HeroController* hero) {
    m_Hero = hero;
    hero->m_OnDie.Add(this, &ItemHeroArena::OnHeroDie);
    hero->SetHeroControl(m_HeroEventHandler.Get());
    m_SprDie->SetActive(false);
    txtTotalDam->SetText("0");
    // The stars are set only here; UpdateUI doesn't touch them.
    m_UIStar->ChangeStar(hero->m_HeroData->m_Evolve);
    UpdateUI();
}

void ItemHeroArena::UpdateUI() {
    // The card of an empty slot has no hero and stays as it is.
    if (!m_Hero) return;
    const HeroModel& hero = *m_Hero->m_HeroData;
    m_HeroEventHandler->SetActive(true);
    avatarHeroImg->SetPicture(GameUtils::LoadHeroAva(hero));
    heroClassImg->SetPicture(GameUtils::LoadHeroClassIcon(hero.m_HeroClass));
    heroClassImg->SetActive(hero.m_IsUnlock);
    avaBg->m_Accent = GameUtils::GetAccentOfQuality(hero.m_Rarity);
    levelHolder->SetActive(true);
    txtLevel->SetText(LanguageUtils::GetLocalizeShort("LV") + " " + std::to_string(hero.m_Level));
}

// The hero must have his bot by now, as the event belongs to it.
void ItemHeroArena::SetupAI() { m_Hero->m_AIPvP->m_OnDamToHero.Add(this, &ItemHeroArena::OnDamToHero); }
// Writes the bot's running total and adds nothing up here, so the label can't drift from the
// figure in the result.
void ItemHeroArena::OnDamToHero(AIHeroPvP& bot) { txtTotalDam->SetText(std::to_string(ToInt(bot.m_TotalDamPvP))); }

void ItemHeroArena::StartControl() {
    m_HeroEventHandler->SetActive(true);
    for (const Ref<BtnSkill>& button : m_HeroEventHandler->m_BtnSkills) {
        button->Setup();
        button->IS_ONE_TIME = false;
        // The charge is emptied before UpdateChargeState, so that the button is drawn with the new
        // value.
        button->m_CurCharge = 0;
        button->SetEnable(true);
        button->SetCanActive(true);
        button->UpdateChargeState();
    }
}
