/*
 * Declares the comparison of two items for the same slot of a hero; what a replacement does is
 * left to the callback, which takes the hero, the slot and both uids.
 */
#pragma once
#include "data/models/HeroModel.h"
#include "framework/SingletonPopup.h"
#include "hero_screens/ItemUpgradeController.h"
#include "hero_screens/SlotItemDetails.h"

// The worn item, on the left, against the chosen one.
class PopupReplaceItem : public SingletonPopup<PopupReplaceItem> {
    COMPONENT(PopupReplaceItem)
public:
    Ref<SlotItemDetails> leftSlotItem, rightSlotItem;
    Ref<ItemUpgradeController> itemUpgradeController; // of the chosen one
    Ref<Label> txtReplace;
    std::function<void(const Shared<HeroModel>&, GearType, const Text& worn, const Text& chosen)> ActionClickReplace;

    using PopupBase::Show;
    // The left uid is the worn item and the right one the chosen, in the same order as the
    // callback's last two arguments.
    void Show(const Shared<HeroModel>& hero, GearType slot, const Text& leftUid, const Text& rightUid);
    void ClickReplace();
    // Closing removes the popup.
    void Hide() override { RemovePopup(); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnItemUpgrade();

    Shared<HeroModel> m_Hero;
    GearType slotType = GearType::Weapon;
    Text leftItemId, rightItemId;
};
