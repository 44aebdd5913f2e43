#pragma once
#include <functional>

#include "backend/records/HeroResponses.h"
#include "data/models/WeaponModel.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/cards/ItemPowerUp.h"

class BasicSlotItem;

// Opens when a hero is weaker than a mission asks for: ways to grow stronger, a strong weapon to rent, and to play on.
class PopupPowerRequire : public SingletonPopup<PopupPowerRequire> {
    COMPONENT(PopupPowerRequire)
public:
    std::function<void(bool needPower)> ActionPlayNow;
    std::function<void()> ActionPrepare, ActionLevelUp;

    void Show() override;
    void PlayNow();
    void Prepare(); // stays in the room
    void LevelUp();
    void GetBetterGear();
    void Crafting();
    void ClickAction(PowerUpType type);
    void ClickClose() { Hide(); }
    void RentWeapon(const Text& type, int price); // the one on offer, for "gold", "ruby" or an "ad"

private:
    void ShowRow(ItemPowerUp& row);
    void ShowRent(ItemPowerUp& row);
    void OfferRent();
    void DoRentWeapon(const Text& type, int price);
    Shared<WeaponModel> RandomWeapon() const;
    void WearRented(const DBPlayerWeapon& weapon);

    List<Ref<ItemPowerUp>> listItemPowerUp;
    Ref<BasicSlotItem> m_SlotWeapon;
    ::RentWeapon _rentWeapon;
    Shared<WeaponModel> m_RentWeaponModel;
};
