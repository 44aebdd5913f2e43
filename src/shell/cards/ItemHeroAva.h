#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

// A hero's portrait, framed in the colour of its rarity.
class ItemHeroAva : public Component {
    COMPONENT(ItemHeroAva)
public:
    Shared<HeroModel> m_HeroModel; // set before the start, it is shown then
    Ref<Image> m_HeroAva, m_AvaBg;

    void LoadAva(Shared<HeroModel> heroModel);

protected:
    void OnStart() override;
};
