/*
 * Lists what a hero can put into one slot, with the worn item in a row of its own beside its
 * upgrade price. Show stores the hero's uid and the slot, and UpdateUI rebuilds everything from
 * these two, so it can run again after each change. Equip and ClickUpgrade send a request and
 * leave the display alone until the answer comes. A success goes through Changed, which refreshes
 * the popup and then tells the opener.
 */
#include "hero_screens/PopupItemList.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "economy/HeroPower.h"
#include "economy/ItemCosts.h"
#include "engine/core/Notifications.h"
#include "engine/resources/Resources.h"
#include "engine/values/Number.h"
#include "framework/GameDataUtils.h"
#include "framework/Notices.h"
#include "framework/ObjectUtils.h"
#include "framework/Toast.h"
#include "shell/BasicSlotItem.h"

REFLECT_COMPONENT(PopupItemList, PopupBase,
                  FIELDS(currentRow, listItems, txtNoItems, currentItem, txtName, txtPower, txtGold, txtMaterial,
                         txtRuby, rubyPrice),
                  METHODS(ClickUpgrade, ClickClose))

void PopupItemList::Show(const Text& heroUid, GearType slot) {
    m_HeroUid = heroUid;
    m_GearType = slot;
    UpdateUI();
    PopupBase::Show();
}

std::vector<PopupItemList::Item> PopupItemList::FindItems() const {
    std::vector<Item> items;
    const auto hero = DBHelper::GetHeroFromPlayerHeroId(m_HeroUid);
    if (m_GearType == GearType::Weapon)
        for (const auto& w : HeroUtils::GetListWeaponForHero(*hero, true))
            items.push_back({w->m_PlayerWeaponUId, w->m_Name, w->m_Rarity, w->m_Level, w->CalcPower()});
    else
        for (const auto& g : HeroUtils::GetListGearForHero(*hero, m_GearType, true))
            items.push_back({g->m_PlayerGearUId, g->m_Name, g->m_Rarity, g->m_Level, g->CalcPower()});
    // Stable, so items of equal power keep the order of the hero's list: 30, 50, 30 becomes 50,
    // 30, 30 with the first 30 still ahead of the second.
    std::ranges::stable_sort(items, std::greater(), &Item::power);
    return items;
}

void PopupItemList::UpdateUI() {
    const auto hero = DBHelper::GetHeroFromPlayerHeroId(m_HeroUid);
    // Must come before the worn uid is read from m_HeroEquipment, or the row could show what was
    // worn before the last change.
    hero->ReloadHeroEquipment();
    m_WornUid = MyUtils::GetCurrentGearId(hero->m_HeroEquipment.get(), m_GearType);
    // Stays hidden unless ShowCurrent finds the worn item; AddCell reads this state to know
    // whether m_Worn counts.
    currentRow->SetActive(false);
    MyUtils::RemoveAllChildrenObject(*listItems);
    int others = 0;
    for (const Item& item : FindItems()) {
        if (item.uid == m_WornUid) {
            ShowCurrent(item);
            continue;
        }
        AddCell(item);
        others++;
    }
    // The worn item is not counted, so the notice also appears when it is the only one that fits.
    txtNoItems->SetActive(others == 0);
}

void PopupItemList::ShowCurrent(const Item& item) {
    m_Worn = item;
    currentRow->SetActive(true);
    currentItem->SetItem(m_GearType, item.uid);
    txtName->SetText(item.name);
    txtPower->SetText(std::to_string(static_cast<int>(item.power)));
    const auto price = HeroUtils::CostOfNextItemLevel(item.rarity, item.level);
    txtGold->SetText(std::to_string(price.gold_price));
    txtMaterial->SetText(std::to_string(price.material));
    txtRuby->SetText(std::to_string(price.ruby_price));
    rubyPrice->SetActive(price.ruby_price > 0);
}

void PopupItemList::AddCell(const Item& item) {
    Object* cell = Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Items/BasicSlotItem"), listItems.Get());
    auto* slot = cell->GetComponent<BasicSlotItem>();
    slot->SetItem(m_GearType, item.uid);
    // Cells come strongest first, so those stronger than the worn item are added while the row is
    // still hidden and are compared with 0. With powers 50, 40 (worn) and 30, the 50 gets the mark
    // against 0, and the 30 gets none against 40.
    slot->ShowPowerUp(item.power > (currentRow->IsActive() ? m_Worn.power : 0));
    // Copies the uid, because the item belongs to a list that is gone once UpdateUI ends.
    const auto choose = [popup = Ref(this), uid = item.uid](const auto&) { popup->Equip(uid); };
    slot->OnClickWeapon = choose;
    slot->OnClickGear = choose;
}

void PopupItemList::Equip(const Text& uid) {
    // The popup may be closed before the answer arrives, so it is tested first; an error is shown
    // either way.
    const auto done = [popup = Ref(this)](bool ok, int, const HeroEquipmentResponse* answer) {
        if (!ok) return ErrorMgr::ShowError(answer);
        if (popup) popup->Changed();
    };
    if (m_GearType == GearType::Weapon)
        APIHelper::EquipWeapon(m_HeroUid, uid, done);
    else
        APIHelper::EquipGear(m_HeroUid, uid, done);
}

// An item never passes the player's level; the refusal says so.
void PopupItemList::ClickUpgrade() {
    const auto player = DBHelper::GetGameData();
    if (!player) return;
    // Equal levels are refused too: with a player of level 12, an item of level 11 may go up to
    // 12, but one of level 12 may not.
    if (m_Worn.level >= player->level) {
        const Text why = ErrorMgr::getErrorCodeString(23);
        return Toast::getInstance()->showToast(why.empty() ? Text("Reach a higher level first.") : why, 2);
    }
    APIHelper::UpgradeItem(static_cast<int>(m_GearType), m_WornUid,
                           HeroUtils::CostOfNextItemLevel(m_Worn.rarity, m_Worn.level),
                           [popup = Ref(this)](bool ok, int, const UpgradeItemResponse* answer) {
                               if (!ok) return ErrorMgr::ShowError(answer);
                               // Posted before the popup is tested, so listeners hear of the
                               // upgrade even if the popup has gone.
                               Notifications::Post(GameEvent::EVENT_ITEM_UPGRADE);
                               if (popup) popup->Changed();
                           });
}

void PopupItemList::Changed() {
    Notifications::Post(GameEvent::UPDATE_MONEY);
    // Refreshes before onChange, so the opener's callback finds the popup already up to date.
    UpdateUI();
    if (onChange) onChange();
}
