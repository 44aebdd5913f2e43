/*
 * Draws the small counters for stamina, badges and other currencies. IconStamina and IconBadge
 * write their own labels, while PanelCurrency only decides which counters are visible. Each of its
 * Show methods starts with HideOption, so nothing of the former screen stays on.
 */
#include "shell/header/PanelCurrency.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rooms.h"
#include "data/state/GameConfigManager.h"
#include "data/tuning/StaminaTuning.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/TextUtils.h"

REFLECT_COMPONENT(IconStamina, Component, FIELDS(txtValue), METHODS())
REFLECT_COMPONENT(IconBadge, Component, FIELDS(icon_badge, badge_count_txt), METHODS())
REFLECT_COMPONENT(PanelCurrency, Component, FIELDS(lb_Stamina, lb_Badge, lb_Material, lb_HeroSkill), METHODS())

static constexpr char kUnlimited[] = "∞";

void ShowAmount(Label& label, std::int64_t amount) {
    // A float holds about seven digits, more than the short form shows.
    label.SetText(AbbrevationUtils::AbbreviateNumber(static_cast<float>(amount)));
}

void IconStamina::SetValue(int type, int value, const Text& prefix) {
    // For an unlimited type both value and prefix are ignored.
    txtValue->SetText(type == DBStamina::kRegenerates ? prefix + std::to_string(value) : kUnlimited);
}

void IconStamina::SetValue(const std::optional<DBStamina>& stamina) {
    if (stamina)
        SetValue(stamina->type, stamina->value, "");
    else
        SetValue(DBStamina::kRegenerates, 100, "+");
}

void IconStamina::SetValueWithMax(const std::optional<DBStamina>& stamina) {
    const int most = DBHelper::GetConfigInt(Tuning::STAMINA_MAX_OR_NONE);
    // Without a record the label gives the maximum with a plus, such as "+100" for 100, and the
    // colour stays as it was.
    if (!stamina) return SetValue(DBStamina::kRegenerates, most, "+");
    const bool isCounted = stamina->type == DBStamina::kRegenerates;
    txtValue->SetText(isCounted ? std::to_string(stamina->value) + "/" + std::to_string(most) : kUnlimited);
    // With a maximum of 100, a value of 40 reads "40/100" in white; 100 or more, and unlimited,
    // take the "good" colour.
    SetColor(Theme::ColorOf(isCounted && stamina->value < most ? "white" : "good"));
}

void IconStamina::SetColor(Color color) { txtValue->SetColor(color); }

void IconBadge::LoadBadgeClass(HeroClass heroClass) {
    m_Class = heroClass;
    icon_badge->SetPicture(GameUtils::LoadBadgeSprite(static_cast<int>(heroClass)));
    LoadBadgeCount();
}

void IconBadge::LoadBadgeCount() {
    const auto save = DBHelper::GetGameData();
    // Stays 0 until LoadBadgeClass has chosen a class, so the header can refresh this icon before
    // that.
    badge_count = m_Class && save && save->data ? save->data->badges.BadgeOfClass(*m_Class).m : 0;
    ShowAmount(*badge_count_txt, badge_count);
}

void PanelCurrency::HideOption() {
    for (const auto& counter : {lb_Stamina, lb_Badge, lb_Material, lb_HeroSkill}) counter->SetActive(false);
}
void PanelCurrency::ShowStamina() {
    HideOption();
    lb_Stamina->SetActive(true);
}
void PanelCurrency::ShowMaterial() {
    HideOption();
    lb_Material->SetActive(true);
}
void PanelCurrency::ShowBadge() {
    HideOption();
    // The badge counter depends on the config flag; the skill counter shows either way.
    lb_Badge->SetActive(GameConfigManager::getInstance()->CF_ENABLE_HERO_BADGE);
    lb_HeroSkill->SetActive(true);
}
void PanelCurrency::CheckRoom(int roomId) {
    if (roomId == static_cast<int>(HomeRoom::Equipment))
        ShowBadge();
    else
        ShowStamina();
}
