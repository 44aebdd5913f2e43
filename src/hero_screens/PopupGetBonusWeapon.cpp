/*
 * Offers a bonus weapon in return for watching an ad. Show fills the popup and keeps the callback;
 * an earned reward asks the server for the weapon, and the answer leads to the equip offer, a
 * retry or the way out. Leave closes the popup and hands the callback the weapons received, an
 * empty list if there were none.
 */
#include "hero_screens/PopupGetBonusWeapon.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "data/facade/Items.h"
#include "engine/values/Number.h"
#include "framework/LanguageUtils.h"
#include "framework/PopupLoading.h"
#include "hero_screens/PopupEquipWeapon.h"
#include "hero_screens/WeaponHighlight.h"
#include "services/AdUtils.h"
#include "services/HMGameLog.h"
#include "services/MyFirebase.h"
#include "shell/BasicSlotItem.h"
#include "shell/PopupError.h"

REFLECT_COMPONENT(PopupGetBonusWeapon, PopupBase, FIELDS(slotItem, txtName, txtPower, weaponHightlight, btnCancel),
                  METHODS(ClickWatch, ClickCancel, ShowCancel))

void PopupGetBonusWeapon::Show(const WeaponItem& item, Next onClose) {
    _weaponItem = item;
    nextAction = std::move(onClose);
    const auto weapon = DBHelper::GetWeaponConfig(item.weapon_id);
    // With no weapon to show, the callback still runs, so the caller can go on.
    if (!weapon) return Leave();
    weapon->m_Level = item.level;
    weaponHightlight->SetWeapon(weapon);
    slotItem->SetWeapon(weapon);
    txtName->SetText(LanguageUtils::GetLocalizeShort(weapon->m_Name));
    txtPower->SetText(ToText(std::nearbyint(weapon->CalcPower())));
    btnCancel->SetActive(false);
    Show();
    // Cancel appears after a wait, 1.5 unless the remote config says otherwise.
    CallLater(&PopupGetBonusWeapon::ShowCancel, MyFirebase::GetRemoteConfigFloat("ad_close_wait", 1.5f));
    HMGameLog::ShowBonusWeapon();
}

void PopupGetBonusWeapon::ClickWatch() {
    HMGameLog::BonusWeaponOk();
    AdUtils::ShowRewardedVideo("bonus_weapon", [popup = Ref(this)](bool isEarned) {
        // The popup may be gone when the ad ends. An ad that earned nothing counts as leaving.
        if (popup) isEarned ? popup->GetBonusWeapon() : popup->Leave();
    });
}

void PopupGetBonusWeapon::ClickCancel() {
    HMGameLog::BonusWeaponCancel();
    Leave();
}

void PopupGetBonusWeapon::GetBonusWeapon() {
    PopupLoading::Show("Loading...");
    APIHelper::GetBonusWeapon(_weaponItem, [popup = Ref(this)](bool ok, int code, const WatchAdRewardResponse* answer) {
        PopupLoading::Hide();
        if (popup) ok ? popup->OnReceived(answer->data.weapons) : popup->OnRefused(code, answer);
    });
}

void PopupGetBonusWeapon::OnReceived(const Rows<DBPlayerWeapon>& weapons) {
    // Only hidden, because the weapons and the callback are still needed when the equip popup
    // calls Leave.
    Hide();
    listReceivedWeapons = weapons;
    if (!PopupEquipWeapon::CheckNewWeapon(weapons, [popup = Ref(this)] { popup->Leave(); })) return;
    PopupEquipWeapon* offer = PopupEquipWeapon::getInstance();
    if (offer->btnEquip->GetObject()->IsActive()) offer->ClickEquip();
}

void PopupGetBonusWeapon::OnRefused(int errorCode, const BaseResponse* answer) {
    // A server error or a missing answer can be retried with the same item. Any other refusal is
    // final, so the popup leaves before the error is shown.
    if (errorCode != ErrorCode::SERVER_ERROR && errorCode != ErrorCode::kNoAnswer) {
        Leave();
        return ErrorMgr::ShowError(answer);
    }
    PopupError::Show(ErrorMgr::getErrorCodeString(errorCode), LanguageUtils::Caption("notice"),
                     LanguageUtils::Caption("retry"), [popup = Ref(this)] { popup->GetBonusWeapon(); });
}

void PopupGetBonusWeapon::Leave() {
    // Callback and weapons are taken out before RemovePopup, so nothing is read from the popup
    // afterwards. Emptying nextAction also keeps a second Leave from calling it again.
    const Next next = std::exchange(nextAction, nullptr);
    const Rows<DBPlayerWeapon> received = listReceivedWeapons;
    RemovePopup();
    if (next) next(received);
}
