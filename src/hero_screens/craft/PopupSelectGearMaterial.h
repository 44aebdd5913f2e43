#pragma once
#include "hero_screens/craft/ComposeItemIcon.h"
#include "hero_screens/craft/CraftPicker.h"

enum class BuyMaterialResult;

// By which recipe to craft, and so in which rarity. Missing material is offered on the way.
class PopupSelectGearMaterial : public SingletonPopup<PopupSelectGearMaterial, CraftPicker> {
    COMPONENT(PopupSelectGearMaterial)
public:
    using Recipe = Row<DBComposeGearConfig>;
    using Chosen = std::function<void(const Recipe&)>;

    using PopupBase::Show;
    void Show(const Rows<DBComposeGearConfig>& recipes, HeroClass heroClass, CraftItemType type, Chosen onChosen);

private:
    void OnClickGearRarity(const Recipe& recipe, int price);
    void OnBuyMaterial(const Recipe& pending, BuyMaterialResult result);

    Ref<ComposeItemIcon> m_PrefabIcon;
    Chosen m_OnChosen;
};
