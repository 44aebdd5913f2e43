#pragma once
#include "data/records/PlayerAccount.h"
#include "engine/ui/UI.h"

// A number of stamina points: what the player has, or what a mission costs.
class IconStamina : public Component {
    COMPONENT(IconStamina)
public:
    Ref<Label> txtValue;

    void SetValue(int type, int value, const Text& prefix);
    void SetValue(const std::optional<DBStamina>& stamina);
    void SetValueWithMax(const std::optional<DBStamina>& stamina);
    void SetColor(Color color);
};

// The counters beside gold and rubies; which ones depends on the screen.
class PanelCurrency : public Component {
    COMPONENT(PanelCurrency)
public:
    Ref<Object> lb_Stamina, lb_HeroSkill;

    void HideOption();
    void ShowStamina();
    void ShowBadge(); // what heroes grow by
    void CheckRoom(int roomId);
};
