/*
 * Offers one weapon in exchange for a rewarded video, claims it from the backend, and then either
 * starts equipping it or shows it as an ordinary reward. Show keeps the offered item and the
 * caller's callback, and the video's result decides between GetBonusWeapon and Leave. A claim that
 * fails can be repeated from an error dialog, while OnReceived stores the weapons won. Leave is
 * the common way out and hands those weapons to the callback.
 */
#include "hero_screens/preparation/PopupGetBonusWeapon.h"

#include "backend/api/ErrorMgr.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/ItemOperations.h"
#include "data/facade/Items.h"
#include "engine/core/UnlessGone.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupError.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hero_screens/preparation/WeaponHighlight.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/AdKeys.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/rewards/RewardShower.h"

REFLECT_COMPONENT(PopupGetBonusWeapon, PopupBase, FIELDS(slotItem, txtName, txtPower, weaponHightlight, btnCancel),
                  METHODS(ClickWatch, ClickCancel, ShowCancel))

void PopupGetBonusWeapon::Show(const WeaponItem& item, Next onClose) {
    _weaponItem = item;
    nextAction = std::move(onClose);
    const auto weapon = DBHelper::GetWeaponConfig(item.weapon_id);
    // The callback is stored before this check, so a weapon without a configuration still ends in
    // onClose.
    if (!weapon) return Leave();
    // The level must be set before the power is computed and the weapon is drawn.
    weapon->m_Level = item.level;
    weaponHightlight->SetWeapon(weapon);
    slotItem->SetWeapon(weapon);
    txtName->SetText(LanguageUtils::GetLocalizeShort(weapon->m_Name));
    txtPower->SetText(ToText(std::nearbyint(weapon->CalcPower())));
    btnCancel->SetActive(false);
    Show();
    CallLater(&PopupGetBonusWeapon::ShowCancel, GetRemoteConfigFloat(MyFirebase::AD_CLOSE_WAIT));
    HMGameLog::ShowBonusWeapon();
}

void PopupGetBonusWeapon::ClickWatch() {
    HMGameLog::BonusWeaponOk();
    const auto close = [this](bool isEarned) { isEarned ? GetBonusWeapon() : Leave(); };
    AdUtils::ShowRewardedVideo("bonus_weapon", AdUtils::OnceDecided(this, close));
}

void PopupGetBonusWeapon::ClickCancel() {
    HMGameLog::BonusWeaponCancel();
    Leave();
}

void PopupGetBonusWeapon::GetBonusWeapon() {
    const auto receive = [this](const WatchAdRewardResponse& answer) { OnReceived(answer.data); };
    APIHelper::GetBonusWeapon(_weaponItem,
                              WhenDone(this, receive).Behind("Loading...").OnRefused(&PopupGetBonusWeapon::OnRefused));
}

void PopupGetBonusWeapon::OnReceived(const BaseRewardData& reward) {
    Hide();
    // Kept in a member because Leave runs later, from another dialog's callback, and passes the
    // list on.
    listReceivedWeapons = reward.weapons;
    const auto leave = UnlessGone(this, &PopupGetBonusWeapon::Leave);
    const auto isOffered = [](const auto& weapon) {
        return PopupEquipWeapon::CheckNewWeaponEquip(weapon->uid) != nullptr;
    };
    // An empty list satisfies none_of too, so a reward without weapons also takes this way.
    if (std::ranges::none_of(reward.weapons, isOffered)) // nobody can use it yet
        return RewardShower(reward).ShowReward([leave](bool /*gotoChest*/) { leave(); });
    PopupEquipWeapon::CheckNewWeapon(reward.weapons, leave);
    PopupEquipWeapon* offer = PopupEquipWeapon::getInstance();
    // Presses the button for the player, so the weapon just won needs no second confirmation.
    if (offer->btnEquip->GetObject()->IsActive()) offer->ClickEquip();
}

void PopupGetBonusWeapon::OnRefused(const BaseResponse* answer) {
    // No answer at all is treated like a code of its own and so reaches the retry dialog.
    const int errorCode = answer ? answer->error_code : ErrorCode::kNoAnswer;
    if (errorCode != ErrorCode::SERVER_ERROR && errorCode != ErrorCode::kNoAnswer &&
        errorCode != ErrorCode::kLocalFailure) {
        Leave();
        return ErrorMgr::ShowError(answer);
    }
    PopupError::Show(ErrorMgr::getErrorCodeString(errorCode), LanguageUtils::Caption("notice"),
                     LanguageUtils::Caption("retry"), UnlessGone(this, &PopupGetBonusWeapon::GetBonusWeapon));
}

void PopupGetBonusWeapon::Leave() {
    // Emptying nextAction keeps a second Leave from running the callback again. The list is copied
    // as well, so nothing is read from the popup after RemovePopup.
    const Next next = std::exchange(nextAction, nullptr);
    const Rows<DBPlayerWeapon> received = listReceivedWeapons;
    RemovePopup();
    if (next) next(received);
}
