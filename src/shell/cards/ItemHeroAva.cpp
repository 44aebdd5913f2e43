/*
 * Shows a hero's picture over a background tinted by rarity, at the start if the model was set by
 * then, or whenever LoadAva is called.
 */
#include "shell/cards/ItemHeroAva.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/text/Rarities.h"

REFLECT_COMPONENT(ItemHeroAva, Component, FIELDS(m_HeroAva, m_AvaBg), METHODS())

void ItemHeroAva::OnStart() {
    if (m_HeroModel) LoadAva(m_HeroModel);
}

// The hero is read without a check, so it must not be null.
void ItemHeroAva::LoadAva(Shared<HeroModel> heroModel) {
    m_HeroModel = std::move(heroModel);
    m_HeroAva->SetPicture(GameUtils::LoadHeroAva(*m_HeroModel));
    m_AvaBg->m_Color = GameUtils::GetColorOfQuality(m_HeroModel->m_Rarity);
}
