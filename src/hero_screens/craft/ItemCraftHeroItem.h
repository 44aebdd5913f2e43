#pragma once
#include "shell/cards/ItemHero.h"

// A hero who may be sent to work. A busy one wears the badge of that work.
class ItemCraftHeroItem : public Component {
    COMPONENT(ItemCraftHeroItem)
public:
    Ref<ItemHero> itemHero;
    std::function<void(const Shared<HeroModel>&)> OnClickHeroItem;

    void SetHero(const Shared<HeroModel>& hero);
    void SetSelected(bool on) { itemHero->SetSelected(on); }
    void SetBusy(int status); // 0: idle

private:
    Ref<Object> m_BusyHolder;
    Ref<Image> m_ImgBusy;
};
