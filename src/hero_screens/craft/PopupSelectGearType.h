#pragma once
#include "hero_screens/craft/CraftIcons.h"
#include "hero_screens/craft/CraftPicker.h"

// For which slot to craft.
class PopupSelectGearType : public SingletonPopup<PopupSelectGearType, CraftPicker> {
    COMPONENT(PopupSelectGearType)
public:
    using PopupBase::Show;
    void Show(std::function<void(CraftItemType)> onChosen);

private:
    Ref<ItemCraftItemType> m_PrefabItemType;
    Ref<Label> txtDesc;
    std::function<void(CraftItemType)> m_OnChosen;
};
