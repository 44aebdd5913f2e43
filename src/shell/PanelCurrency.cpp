/*
 * Shows stamina as text and chooses which extra counter stands beside the money. The IconStamina
 * setters all write the same label, so the last call wins, while PanelCurrency keeps at most one
 * of its two counters visible.
 */
#include "shell/PanelCurrency.h"

#include "data/facade/Config.h"
#include "engine/ui/Theme.h"
#include "shell/HomeRoom.h"

REFLECT_COMPONENT(IconStamina, Component, FIELDS(txtValue), METHODS())
REFLECT_COMPONENT(PanelCurrency, Component, FIELDS(lb_Stamina, lb_HeroSkill), METHODS())

static constexpr char kUnlimited[] = "∞";

void IconStamina::SetValue(int type, int value, const Text& prefix) {
    // Any type but the regenerating one shows the infinity sign, and both value and prefix are
    // ignored.
    txtValue->SetText(type == DBStamina::kRegenerates ? prefix + std::to_string(value) : kUnlimited);
}

void IconStamina::SetValue(const std::optional<DBStamina>& stamina) {
    if (stamina)
        SetValue(stamina->type, stamina->value, "");
    else
        SetValue(DBStamina::kRegenerates, 100, "+");
}

void IconStamina::SetValueWithMax(const std::optional<DBStamina>& stamina) {
    const int most = DBHelper::GetConfigInt("stamina_max", -1);
    if (!stamina) return SetValue(DBStamina::kRegenerates, most, "+");
    const bool isCounted = stamina->type == DBStamina::kRegenerates;
    txtValue->SetText(isCounted ? std::to_string(stamina->value) + "/" + std::to_string(most) : kUnlimited);
    // With a maximum of 100, 40 reads "40/100" in white, while 100 or 120 takes the "good" colour,
    // as unlimited stamina does. Without a record the method has already returned, leaving the
    // colour alone.
    SetColor(Theme::ColorOf(isCounted && stamina->value < most ? "white" : "good"));
}

void IconStamina::SetColor(Color color) { txtValue->SetColor(color); }

void PanelCurrency::HideOption() {
    lb_Stamina->SetActive(false);
    lb_HeroSkill->SetActive(false);
}
void PanelCurrency::ShowStamina() {
    HideOption();
    lb_Stamina->SetActive(true);
}
void PanelCurrency::ShowBadge() {
    HideOption();
    lb_HeroSkill->SetActive(true);
}
void PanelCurrency::CheckRoom(int roomId) {
    if (roomId == static_cast<int>(HomeRoom::Equipment))
        ShowBadge();
    else
        ShowStamina();
}
