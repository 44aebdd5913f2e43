#pragma once
#include <functional>

#include "backend/records/HeroResponses.h"
#include "data/models/WeaponModel.h"
#include "engine/ui/UI.h"
#include "framework/SingletonPopup.h"

class BasicSlotItem;

// Opens when a hero is weaker than a mission asks for: ways to grow stronger, a strong weapon to rent, and to play on.
class PopupPowerRequire : public SingletonPopup<PopupPowerRequire> {
    COMPONENT(PopupPowerRequire)
public:
    std::function<void(bool needPower)> ActionPlayNow;
    std::function<void()> ActionLevelUp;
    Ref<Object> rentRow;
    Ref<BasicSlotItem> m_SlotWeapon;
    Ref<Label> txtRentWeapon, txtRentPrice;
    Ref<Button> btnBetterGear, btnCraft;

    void Show() override;
    void PlayNow();
    void LevelUp();
    void GetBetterGear();
    void Crafting();
    void ClickRent();
    void ClickClose() { Hide(); }

private:
    void OfferRent();
    Shared<WeaponModel> RandomWeapon() const;
    void WearRented(const DBPlayerWeapon& weapon);

    ::RentWeapon _rentWeapon;
    Shared<WeaponModel> m_RentWeaponModel;
};
