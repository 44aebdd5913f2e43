#pragma once
#include "engine/ui/UI.h"

// An icon with an amount: a price, or what the player has.
class ItemMaterial : public Component {
    COMPONENT(ItemMaterial)
public:
    Ref<Label> txtValue;
    Ref<Image> imgIcon;

    void SetValue(int amount); // of material, "12,500"
    void SetGold(int amount);
    void SetRuby(int amount);
    void SetCustom(const PictureRef& icon, const Text& text, Color color);
    void SetTicket(int tickets, int maximum);
    void SetTextColor(Color color) { txtValue->SetColor(color); }

private:
    void Show(const Text& iconPath, const Text& text);
};
