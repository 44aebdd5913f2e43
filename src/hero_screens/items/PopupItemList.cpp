/*
 * Offers the items that could go into a hero's slot and passes on the one that is picked. Show
 * stores the hero, the slot and the worn uid, then empties the grid and fills it with weapons or
 * gear. A click on a cell leads to Choose, which closes the popup and calls ShowReplacePanel with
 * the stored values and the new uid.
 */
#include "hero_screens/items/PopupItemList.h"

#include "data/facade/Items.h"
#include "data/rules/HeroPower.h"
#include "engine/values/Case.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupItemList, PopupItemOption, FIELDS(txtTitle, gridItemLis, m_PrefabBasicSlotItem), METHODS())

void PopupItemList::Show(GearType slot, const Shared<HeroModel>& hero, const Text& currentUid) {
    currentHeroModel = hero;
    currentSlotType = slot;
    currentItemId = currentUid;
    MyUtils::RemoveAllChildrenObject(*gridItemLis);
    PopupBase::Show();
    const bool isWeapon = slot == GearType::Weapon;
    txtTitle->SetText(ToUpper(LanguageUtils::GetLocalizeString(isWeapon ? "select_weapon" : "select_gear", "Select")));

    if (isWeapon)
        ListWeapons();
    else
        ListGear();
}

void PopupItemList::ListWeapons() {
    const auto worn = DBHelper::GetPlayerWeaponByUId(currentItemId);
    auto weapons = HeroUtils::GetListWeaponForHero(*currentHeroModel, /*excludeEquipped*/ true);
    // Highest power first; the stable sort leaves weapons of equal power in the order they came.
    std::ranges::stable_sort(weapons, std::greater(), [](const auto& weapon) { return weapon->CalcPower(); });
    for (const auto& weapon : weapons) {
        // The worn uid is skipped here as well, so the current weapon can't be offered as its own
        // replacement.
        if (weapon->m_PlayerWeaponUId == currentItemId) continue;
        BasicSlotItem& cell = AddCell("itemWeapon");
        cell.SetWeapon(weapon);
        // An empty slot counts as 0. Only a real gain is marked: against a worn power of 120, 121
        // is and 120 isn't.
        cell.ShowPowerUp((worn ? worn->CalcPower() : 0) < weapon->CalcPower());
        cell.OnClickWeapon = [this](const auto& chosen) { Choose(chosen->m_PlayerWeaponUId); };
    }
}

// Works like ListWeapons, but without sorting: gear stays in the order that GetListGearForHero
// gives.
void PopupItemList::ListGear() {
    const auto worn = DBHelper::GetPlayerGearByUId(currentItemId);
    for (const auto& gear :
         HeroUtils::GetListGearForHero(*currentHeroModel, currentSlotType, /*excludeEquipped*/ true)) {
        if (gear->m_PlayerGearUId == currentItemId) continue;
        BasicSlotItem& cell = AddCell("itemGear");
        cell.SetGear(gear);
        cell.ShowPowerUp((worn ? worn->CalcPower() : 0) < gear->CalcPower());
        cell.OnClickGear = [this](const auto& chosen) { Choose(chosen->m_PlayerGearUId); };
    }
}

BasicSlotItem& PopupItemList::AddCell(const char* name) {
    BasicSlotItem* cell = MyUtils::AddCell(m_PrefabBasicSlotItem, *gridItemLis);
    cell->GetObject()->SetName(name);
    return *cell;
}

void PopupItemList::Choose(const Text& uid) {
    constexpr float kToast = 3;
    // Items can be looked at for a locked hero but not chosen; the popup stays open.
    if (!currentHeroModel->m_IsUnlock)
        return Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort("Please Unlock Hero To Equip"), kToast);
    // This also fires OnClosed, so that runs before ShowReplacePanel.
    RemovePopup();
    if (ShowReplacePanel) ShowReplacePanel(currentHeroModel, currentSlotType, currentItemId, uid);
}
