#pragma once
#include "engine/ui/UI.h"

enum class PowerUpType { BetterEquipment, LevelUpHero, Craft, RentWeapon };

// Of several buttons in one place, those are shown whose objects have one of the names. Answers the last of them.
namespace NamedButton {
Button* Show(const List<Text>& names, const List<Ref<Button>>& buttons);
}

// One way to make a hero stronger, with the button for how it is paid.
class ItemPowerUp : public Component {
    COMPONENT(ItemPowerUp)
public:
    Ref<Label> m_LbMsg;
    Ref<Button> btnAction;
    PowerUpType type = PowerUpType::BetterEquipment;
    std::function<void(PowerUpType)> ActionClick;

    void UpdateUI() { ShowButton({btnType}); }
    Button* ShowButton(const List<Text>& names) { return NamedButton::Show(names, listButtons); }
    void UpdateButtonType(const Text& buttonType, int price); // of a weapon to rent
    void SetWeaponImage(int weaponId);
    void SetActionButton(bool on) { btnAction->SetInteractable(on); }
    void ClickAction();

private:
    List<Ref<Button>> listButtons;
    Ref<Label> txtGold, txtRuby;
    Ref<Image> powerUpIcon;
    Text btnType; // the name of its button; those with a price are "ad", "ruby" and "gold"
};
