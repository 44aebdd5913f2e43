#pragma once
#include "hero_screens/craft/CraftPicker.h"
#include "hero_screens/craft/ItemCraftHeroItem.h"

// Who shall craft: any owned hero who isn't busy.
class PopupSelectCraftHero : public SingletonPopup<PopupSelectCraftHero, CraftPicker> {
    COMPONENT(PopupSelectCraftHero)
public:
    using Chosen = std::function<void(const Shared<HeroModel>&)>;

    using PopupBase::Show;
    void Show(Chosen onChosen);

private:
    void OnClickHero(const Shared<HeroModel>& hero);

    Ref<ItemCraftHeroItem> m_PrefabHeroItem;
    Chosen m_OnChosen;
};
