#pragma once
#include "hero_screens/items/PopupItemOption.h"
#include "hero_screens/items/SlotItemDetails.h"

// An item that none of the player's heroes can use: all that is left is to take it apart.
class PopupInventoryItem : public SingletonPopup<PopupInventoryItem, PopupItemOption> {
    COMPONENT(PopupInventoryItem)
public:
    using ItemAction = std::function<void(GearType, const Text& uid)>;

    using PopupBase::Show;
    void Show(GearType slot, const Text& uid, ItemAction onDecompose);
    void ClickDASM();

private:
    Ref<SlotItemDetails> slotItemDetails;
    Text itemId;
    GearType slotType = GearType::Weapon;
    ItemAction OnDASM;
};
