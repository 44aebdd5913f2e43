/*
 * Declares the popup that carries a weapon offer from the video through the claim to the caller's
 * callback.
 */
#pragma once
#include "data/records/Rewards.h"
#include "data/records/Table.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class BasicSlotItem;
class WeaponHighlight;
struct BaseResponse;
struct BaseRewardData;
struct DBPlayerWeapon;

// Offers a weapon for a video, after the first victory in some missions.
class PopupGetBonusWeapon : public SingletonPopup<PopupGetBonusWeapon> {
    COMPONENT(PopupGetBonusWeapon)
public:
    using Next = std::function<void(const Rows<DBPlayerWeapon>& received)>;

    using PopupBase::Show;
    void Show(const WeaponItem& item, Next onClose);
    void ClickWatch();
    void ClickCancel();

private:
    void ShowCancel() { btnCancel->SetActive(true); }
    void GetBonusWeapon();
    void OnReceived(const BaseRewardData& reward);
    void OnRefused(const BaseResponse* answer);
    void Leave();

    Ref<BasicSlotItem> slotItem;
    Ref<Label> txtName, txtPower;
    Ref<WeaponHighlight> weaponHightlight;
    Ref<Object> btnCancel;
    WeaponItem _weaponItem;
    // Filled when the claim succeeds; after a cancel or an unfinished video the callback gets it
    // without new weapons.
    Rows<DBPlayerWeapon> listReceivedWeapons;
    // Taken out by Leave, so it runs at most once for each Show.
    Next nextAction;
};
