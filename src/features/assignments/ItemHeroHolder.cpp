/*
 * Draws one slot of a job as a hero, as the icon of a wanted class, or as a default picture, and
 * returns the slot's own data on a click.
 */
#include "features/assignments/ItemHeroHolder.h"

#include "data/facade/Heroes.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(ItemHeroHolder, Component, FIELDS(layoutNoHero, itemHero, imgClass, imgAvaDefault), METHODS(OnClick))

void ItemHeroHolder::ShowHeroData(const HeroHolderData& data) {
    m_Data = data;
    // Types other than Hero pass null, which also clears a hero shown before.
    SetHero(data.type == HeroHolderType::Hero ? DBHelper::GetHeroFromPlayerHeroId(data.dataId) : nullptr);
    const bool asksForClass = data.type == HeroHolderType::Class && data.classId >= 0;
    imgClass->SetActive(asksForClass);
    imgAvaDefault->SetActive(!asksForClass);
    if (!asksForClass) return;
    const Text name = ToLower(Text(EnumName(static_cast<HeroClass>(data.classId))));
    imgClass->SetPicture(GameUtils::LoadImageAt("Images/IconClass/icon_" + name + "_big"));
}

void ItemHeroHolder::SetHero(const Shared<HeroModel>& hero) {
    layoutNoHero->SetActive(!hero);
    itemHero->SetActive(hero != nullptr);
    if (!hero) return;
    itemHero->m_HeroData = hero;
    itemHero->SetSelected(false);
    itemHero->UpdateUI();
    // A click on the hero's picture takes the same way as one on the slot, so the listener gets
    // m_Data in both cases.
    itemHero->m_OnClickHeroAva = [this](const Shared<HeroModel>&) { OnClick(); };
}

void ItemHeroHolder::OnClick() {
    if (ClickHeroHolder) ClickHeroHolder(m_Data);
}
