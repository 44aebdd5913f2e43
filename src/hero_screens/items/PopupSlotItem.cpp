/*
 * Fills the popup for one worn item and keeps it fresh while it is open. Show stores hero, slot
 * and uid, and the upgrade event redraws from them. A money event redraws the cost alone.
 */
#include "hero_screens/items/PopupSlotItem.h"

#include "framework/objects/Notices.h"
#include "framework/rules/GameDataUtils.h"

REFLECT_COMPONENT(PopupSlotItem, PopupItemOption,
                  FIELDS(slotItemDetails, itemUpgradeController, txtRemainingCount, btnReplace, btnRemove),
                  METHODS(ShowReplace, ClickRemoveItem, OnItemUpgrade, OnUpdateMoney))

void PopupSlotItem::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_ITEM_UPGRADE);
    Notifications::Observe(this, GameEvent::UPDATE_MONEY);
}
void PopupSlotItem::OnDisable() { Notifications::Leave(this); }

void PopupSlotItem::Show(const Shared<HeroModel>& hero, GearType slot, int remainingCount) {
    m_Hero = hero;
    slotType = slot;
    currentItemId = MyUtils::GetCurrentGearId(hero->m_HeroEquipment.get(), slot);
    txtRemainingCount->SetText(std::to_string(remainingCount));
    // With no other item to put on, replacing can't be clicked.
    btnReplace->SetInteractable(remainingCount > 0);
    PopupBase::Show();
    OnItemUpgrade();
}

void PopupSlotItem::OnItemUpgrade() {
    if (!m_Hero) return;
    // Goes first, because OnUpdateMoney takes the price from this controller.
    itemUpgradeController->Show(slotType, currentItemId);
    slotItemDetails->Show(slotType, currentItemId, "", m_Hero.get());
    slotItemDetails->HideDMGGain();
    OnUpdateMoney();
}
void PopupSlotItem::OnUpdateMoney() { slotItemDetails->ShowUpgradeCost(itemUpgradeController->Price()); }

void PopupSlotItem::CloseAnd(ItemAction action) {
    // The popup goes before the action runs; an empty action just closes it.
    RemovePopup();
    if (action) action(m_Hero, slotType, currentItemId);
}
