/*
 * Lists the chosen gear and weapons as cards, shows the material they give, and passes the
 * player's answer to the callback that came with Show.
 */
#include "hero_screens/inventory/PopupDisassemble.h"

#include "data/facade/Items.h"
#include "economy/craft/CraftUtils.h"
#include "framework/objects/ObjectUtils.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupDisassemble, PopupBase, FIELDS(listItemHolder, m_PrefabSlotItem, itemReward),
                  METHODS(ClickOk, clickCancel))

void PopupDisassemble::Show(const List<Text>& gearUids, const List<Text>& weaponUids,
                            std::function<void(bool)> onAnswer) {
    actionCallack = std::move(onAnswer);
    MyUtils::RemoveAllChildrenObject(*listItemHolder);
    // A uid that finds no item gets no card, here and for weapons, but the material is still
    // worked out from the full lists.
    for (const Text& uid : gearUids)
        if (const auto gear = DBHelper::GetPlayerGearByUId(uid))
            MyUtils::AddCell(m_PrefabSlotItem, *listItemHolder)->SetGear(gear);
    for (const Text& uid : weaponUids)
        if (const auto weapon = DBHelper::GetPlayerWeaponByUId(uid))
            MyUtils::AddCell(m_PrefabSlotItem, *listItemHolder)->SetWeapon(weapon);

    OfferData gain;
    gain.material = CraftUtils::MaterialOf(weaponUids, gearUids);
    OfferMgr::ShowOneItem(gain, itemReward.Get());
    itemReward->txtCount->SetText(std::to_string(gain.material)); // exactly, however much it is
    Show();
}

void PopupDisassemble::CloseWith(bool isOk) {
    // Taken out of the member before the popup goes, so a second click finds nothing to call and
    // the answer is told at most once.
    const auto tell = std::exchange(actionCallack, nullptr);
    RemovePopup();
    if (tell) tell(isOk);
}
