#include "hero_screens/craft/ItemCraftHeroItem.h"

#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(ItemCraftHeroItem, Component, FIELDS(itemHero, m_BusyHolder, m_ImgBusy), METHODS())

void ItemCraftHeroItem::SetHero(const Shared<HeroModel>& hero) {
    GetObject()->SetName("itemCraftHero" + hero->m_NameCode);
    itemHero->m_HeroData = hero;
    itemHero->UpdateUI();
    itemHero->m_OnClickHeroAva = [this](const Shared<HeroModel>& clicked) {
        if (OnClickHeroItem) OnClickHeroItem(clicked);
    };
}

void ItemCraftHeroItem::SetBusy(int status) {
    m_BusyHolder->SetActive(status > 0);
    if (status > 0) m_ImgBusy->SetPicture(GameUtils::LoadHeroBusyIcon(status));
}
