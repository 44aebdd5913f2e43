/*
 * Holds the hero, slot and uid given to Show, and hands them to a callback of the owner when the
 * player replaces or removes the item. Upgrade and money events refresh the card in place, without
 * another Show.
 */
#pragma once
#include "hero_screens/items/ItemUpgradeController.h"
#include "hero_screens/items/PopupItemOption.h"
#include "hero_screens/items/SlotItemDetails.h"

// The item that a hero wears in a slot: upgrade it, take it off or choose another one.
class PopupSlotItem : public SingletonPopup<PopupSlotItem, PopupItemOption> {
    COMPONENT(PopupSlotItem)
public:
    using ItemAction = std::function<void(const Shared<HeroModel>&, GearType, const Text& uid)>;

    // An empty one only closes the popup. The uid passed is that of the worn item.
    ItemAction RemoveItemAction, ShowListItem;

    using PopupBase::Show;
    void Show(const Shared<HeroModel>& hero, GearType slot, int remainingCount);
    void ShowReplace() { CloseAnd(ShowListItem); }
    void ClickRemoveItem() { CloseAnd(RemoveItemAction); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnItemUpgrade();
    void OnUpdateMoney();
    void CloseAnd(ItemAction action);

    Ref<SlotItemDetails> slotItemDetails;
    Ref<ItemUpgradeController> itemUpgradeController;
    Ref<Label> txtRemainingCount;
    Ref<Button> btnReplace, btnRemove;
    Shared<HeroModel> m_Hero;
    GearType slotType = GearType::Weapon;
    Text currentItemId;
};
