/*
 * Shows the details of one item and, when the button to take it apart is clicked, closes and
 * passes the slot and uid to the callback.
 */
#include "hero_screens/inventory/PopupInventoryItem.h"

REFLECT_COMPONENT(PopupInventoryItem, PopupItemOption, FIELDS(slotItemDetails), METHODS(ClickDASM))

void PopupInventoryItem::Show(GearType slot, const Text& uid, ItemAction onDecompose) {
    slotType = slot;
    itemId = uid;
    OnDASM = std::move(onDecompose);
    PopupBase::Show();
    slotItemDetails->Show(slot, uid, "", nullptr);
}

void PopupInventoryItem::ClickDASM() {
    RemovePopup();
    if (OnDASM) OnDASM(slotType, itemId);
}
