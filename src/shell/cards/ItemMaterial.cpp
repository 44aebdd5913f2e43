/*
 * Puts an icon beside an amount. The setters for material, gold and ruby differ in icon and number
 * format and go through Show.
 */
#include "shell/cards/ItemMaterial.h"

#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(ItemMaterial, Component, FIELDS(txtValue, imgIcon), METHODS())

static std::string WithSeparators(int number) {
    std::string text = std::to_string(number);
    const std::ptrdiff_t firstDigit = number < 0 ? 1 : 0;
    // Works from the right in threes: 12500 gets its comma at position 2. Stopping at firstDigit
    // keeps -500 from turning into -,500.
    for (auto at = std::ssize(text) - 3; at > firstDigit; at -= 3) text.insert(text.begin() + at, ',');
    return text;
}

void ItemMaterial::SetValue(int amount) { Show("Images/UI/icon_material", WithSeparators(amount)); }
void ItemMaterial::SetGold(int amount) { Show("Images/UI/icon_gold", std::to_string(amount)); }
void ItemMaterial::SetRuby(int amount) { Show("Images/UI/icon_ruby", std::to_string(amount)); }

void ItemMaterial::SetCustom(const PictureRef& icon, const Text& text, Color color) {
    imgIcon->SetPicture(icon);
    txtValue->SetText(text);
    SetTextColor(color);
}

// Leaves the icon as it is, for tickets change only the text, such as 3/5.
void ItemMaterial::SetTicket(int tickets, int maximum) {
    txtValue->SetText(std::to_string(tickets) + "/" + std::to_string(maximum));
}

void ItemMaterial::Show(const Text& iconPath, const Text& text) {
    imgIcon->SetPicture(GameUtils::LoadImageAt(iconPath));
    txtValue->SetText(text);
}
