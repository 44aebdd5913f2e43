/*
 * Declares the popup in which the player picks an item for a hero's slot.
 */
#pragma once
#include "hero_screens/items/PopupItemOption.h"
#include "shell/cards/BasicSlotItem.h"

// What fits into a slot of a hero, strongest first.
class PopupItemList : public SingletonPopup<PopupItemList, PopupItemOption> {
    COMPONENT(PopupItemList)
public:
    Ref<Object> gridItemLis;
    // Called once the popup has been told to close, with the hero, the slot, the worn uid and the
    // chosen one. It may be left unset.
    Choice ShowReplacePanel;

    using PopupBase::Show;
    void Show(GearType slot, const Shared<HeroModel>& hero, const Text& currentUid);

private:
    void ListWeapons();
    void ListGear();
    BasicSlotItem& AddCell(const char* name);
    void Choose(const Text& uid);

    Ref<Label> txtTitle;
    Ref<BasicSlotItem> m_PrefabBasicSlotItem;
    Shared<HeroModel> currentHeroModel;
    GearType currentSlotType = GearType::Weapon;
    Text currentItemId;
};
