/*
 * Draws one hero as a tile: an unlocked one with class, level and stars, a locked one with a lock
 * and the shards gathered so far. m_HeroData has to be set before UpdateUI, and the notice mark is
 * refreshed separately by UpdateNotice.
 */
#include "shell/ItemHero.h"

#include "data/facade/Heroes.h"
#include "economy/HeroNotices.h"
#include "engine/values/Case.h"
#include "framework/AssetLoaders.h"
#include "framework/Rarities.h"

REFLECT_COMPONENT(ItemHero, Component,
                  FIELDS(m_ImgLock, m_ImgSelected, levelHolder, noti, avatarHeroImg, heroClassImg, avaBorder,
                         shardFillBar, txtLevel, m_UIStar, SHOW_STAR),
                  METHODS(OnClickHeroAva))

void ItemHero::UpdateUI() {
    // Without a hero the tile keeps what it showed before.
    if (!m_HeroData) return;
    const HeroModel& hero = *m_HeroData;
    const int rarity = static_cast<int>(hero.m_Rarity);
    avatarHeroImg->SetPicture(GameUtils::LoadHeroAva(hero));
    heroClassImg->SetPicture(GameUtils::LoadHeroClassIcon(hero.m_HeroClass));
    heroClassImg->SetActive(hero.m_IsUnlock);
    avaBorder->m_Accent = ToLower(GameUtils::GetHeroRarityText(rarity, hero.m_Level));
    m_ImgLock->SetActive(!hero.m_IsUnlock);

    levelHolder->SetActive(hero.m_IsUnlock);
    txtLevel->SetText("LV " + std::to_string(hero.m_Level));
    m_UIStar->SetActive(hero.m_IsUnlock && SHOW_STAR);
    m_UIStar->ChangeStar(hero.m_Evolve);

    shardFillBar->SetActive(!hero.m_IsUnlock);
    // A hero without a shard entry counts as having 0; the amount needed depends on the rarity.
    shardFillBar->SetValue(hero.m_HeroShard ? hero.m_HeroShard->count : 0, DBHelper::GetHeroUnlockShardRequire(rarity));
}

// Without a hero the mark is hidden.
void ItemHero::UpdateNotice() { noti->SetActive(m_HeroData && HeroUtils::ShouldNoticeHero(*m_HeroData)); }

void ItemHero::OnClickHeroAva() {
    if (m_OnClickHeroAva) m_OnClickHeroAva(m_HeroData);
}
