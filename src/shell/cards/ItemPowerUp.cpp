/*
 * Shows one way to strengthen a hero and reports a press on it through ActionClick, together with
 * its type. The payment button is chosen by object name from listButtons, and btnType remembers
 * the choice so that UpdateUI can show it again.
 */
#include "shell/cards/ItemPowerUp.h"

#include "data/facade/Items.h"
#include "engine/core/Make.h"
#include "engine/templates/Values.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/TextUtils.h"
#include "services/remote/UserSegmentUtils.h"

REFLECT_COMPONENT(ItemPowerUp, Component,
                  FIELDS(listButtons, txtGold, txtRuby, m_LbMsg, btnAction, powerUpIcon, type, btnType),
                  METHODS(ClickAction))
static const TemplateValues::Named<PowerUpType> s_Named;

Button* NamedButton::Show(const List<Text>& names, const List<Ref<Button>>& buttons) {
    Button* shown = nullptr;
    for (const auto& button : buttons) {
        // Buttons without a listed name are hidden here, so one call switches from the former
        // choice to the new one.
        const bool isNamed = std::ranges::find(names, Text(button->GetObject()->Name())) != names.end();
        button->SetActive(isNamed);
        if (isNamed) shown = button.Get();
    }
    // Null if no name matched, so callers have to check.
    return shown;
}

void ItemPowerUp::UpdateButtonType(const Text& buttonType, int price) {
    // An offer for an ad turns into one for rubies when ShouldSpendRuby says so. From here on
    // btnType counts, not buttonType.
    btnType = buttonType == "ad" && MonetizationManager::ShouldSpendRuby() ? Text("ruby") : buttonType;
    const Button* shown = ShowButton({btnType});
    const Text priceText = AbbrevationUtils::AbbreviateNumber(static_cast<float>(price));
    if (btnType == "ruby") txtRuby->SetText(priceText);
    if (btnType == "gold") txtGold->SetText(priceText);
    if (const Object* caption = shown ? shown->GetObject()->FindChild("Text") : nullptr)
        Need<Label>(*caption).SetText(LanguageUtils::Caption("rent"));
}

void ItemPowerUp::SetWeaponImage(int weaponId) {
    // An unknown weapon id leaves the icon as it was.
    if (const auto weapon = DBHelper::GetWeaponConfig(weaponId))
        GameUtils::LoadWeaponImage(powerUpIcon->GetObject(), weapon->m_HeroClass, weapon->m_NameCode);
}

void ItemPowerUp::ClickAction() {
    if (ActionClick) ActionClick(type);
}
