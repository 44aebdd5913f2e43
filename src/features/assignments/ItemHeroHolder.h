#pragma once
#include "shell/cards/ItemHero.h"

enum class HeroHolderType { Empty, Hero, Class };

struct HeroHolderData {
    HeroHolderType type = HeroHolderType::Empty;
    Text dataId;      // the hero's uid
    int classId = -1; // below 0: any
};

// A job's slot: its hero, or the class that it asks for.
class ItemHeroHolder : public Component {
    COMPONENT(ItemHeroHolder)
public:
    Ref<ItemHero> itemHero;
    std::function<void(HeroHolderData)> ClickHeroHolder;

    void ShowHeroData(const HeroHolderData& data);
    void SetHero(const Shared<HeroModel>& hero); // or none

private:
    void OnClick();

    Ref<Object> layoutNoHero;
    Ref<Image> imgClass, imgAvaDefault;
    HeroHolderData m_Data;
};
