/*
 * Draws a hero's card with face, class, rarity, level and stars. UpdateUI draws the hero as if
 * unlocked through UpdateSimpleIcon, then turns a locked one into a lock with a bar of shards.
 * SetBasicHero draws from a config row instead and leaves m_HeroData as it is, so a press still
 * reports the hero held there.
 */
#include "shell/cards/ItemHero.h"

#include "data/facade/Heroes.h"
#include "economy/heroes/HeroNotices.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"

REFLECT_COMPONENT(ItemHero, AbstractItemUI,
                  FIELDS(m_ImgLock, m_ImgSelected, levelHolder, m_Notice, avatarHeroImg, heroClassImg, avaBorder,
                         shardFillBar, txtLevel, m_UIStar, SHOW_STAR),
                  METHODS(OnClickHeroAva))

void ItemHero::UpdateUI() {
    if (!m_HeroData) return;
    UpdateSimpleIcon();
    const HeroModel& hero = *m_HeroData;
    if (hero.m_IsUnlock) return;
    // Has to follow UpdateSimpleIcon, which ends in ShowRank and so takes the lock off.
    ShowLocked(true);
    // A hero without a shard row counts as having 0 of those its rarity requires.
    shardFillBar->SetValue(hero.m_HeroShard ? hero.m_HeroShard->count : 0,
                           DBHelper::GetHeroUnlockShardRequire(static_cast<int>(hero.m_Rarity)));
}

void ItemHero::UpdateSimpleIcon() {
    if (!m_HeroData) return;
    ShowFace(*m_HeroData);
    heroClassImg->SetActive(m_HeroData->m_IsUnlock);
    SetRarityColor(static_cast<int>(m_HeroData->m_Rarity), m_HeroData->m_Level);
    ShowRank(m_HeroData->m_Level, m_HeroData->m_Evolve);
}

void ItemHero::SetBasicHero(const Row<DBHeroConfig>& config, int level, int evolve) {
    const auto hero = config ? DBHelper::GetHeroFromConfig(config) : nullptr;
    if (!hero) return;
    ShowFace(*hero);
    heroClassImg->SetActive(true);
    // The border takes its colour for level 1, whatever level the card shows.
    SetRarityColor(static_cast<int>(config->rarity), 1);
    ShowRank(level, evolve);
}

void ItemHero::SetRarityColor(int rarity, int level) {
    avaBorder->m_Accent = ToLower(GameUtils::GetHeroRarityText(rarity, level));
}

void ItemHero::ShowFace(const HeroModel& hero) {
    avatarHeroImg->SetPicture(GameUtils::LoadHeroAva(hero));
    heroClassImg->SetPicture(GameUtils::LoadHeroClassIcon(hero.m_HeroClass));
}

void ItemHero::ShowRank(int level, int evolve) {
    ShowLocked(false);
    txtLevel->SetText(LanguageUtils::GetLocalizeShort("LV") + " " + std::to_string(level));
    m_UIStar->ChangeStar(evolve);
}

void ItemHero::ShowLocked(bool isLocked) {
    m_ImgLock->SetActive(isLocked);
    shardFillBar->SetActive(isLocked);
    levelHolder->SetActive(!isLocked);
    // Stars need both an unlocked hero and SHOW_STAR, so a card can be set up without them.
    m_UIStar->SetActive(!isLocked && SHOW_STAR);
}

void ItemHero::UpdateNotice() { m_Notice->SetActive(m_HeroData && HeroUtils::ShouldNoticeHero(*m_HeroData)); }

void ItemHero::OnClickHeroAva() {
    if (m_OnClickHeroAva) m_OnClickHeroAva(m_HeroData);
}
