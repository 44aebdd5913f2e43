/*
 * Declares a popup for choosing an item for one slot, with fields for the hero, the slot and the
 * current item's uid.
 */
#pragma once
#include "data/models/HeroModel.h"
#include "framework/SingletonPopup.h"
#include "shell/BasicSlotItem.h"

// What fits into a slot of a hero, strongest first.
class PopupItemList : public SingletonPopup<PopupItemList> {
    COMPONENT(PopupItemList)
public:
    Ref<Label> txtTitle;
    Ref<Object> gridItemLis;
    Ref<BasicSlotItem> m_PrefabBasicSlotItem;
    std::function<void(const Shared<HeroModel>&, GearType, const Text& worn, const Text& chosen)> ShowReplacePanel;

    using PopupBase::Show;
    // The using line above keeps the base Show callable, which this overload would otherwise hide.
    void Show(GearType slot, const Shared<HeroModel>& hero, const Text& currentUid);
    // Closing removes the popup.
    void Hide() override { RemovePopup(); }

private:
    BasicSlotItem& AddCell();
    void Choose(const Text& uid);

    Shared<HeroModel> currentHeroModel;
    GearType currentSlotType = GearType::Weapon;
    Text currentItemId;
};
