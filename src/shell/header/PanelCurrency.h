#pragma once
#include "data/records/PlayerAccount.h"
#include "engine/ui/UI.h"

void ShowAmount(Label& label, std::int64_t amount); // "123.5K"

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

// How many badges of one class the player has.
class IconBadge : public Component {
    COMPONENT(IconBadge)
public:
    void LoadBadgeClass(HeroClass heroClass);
    void LoadBadgeCount(); // of the same class again

private:
    Ref<Image> icon_badge;
    Ref<Label> badge_count_txt;
    int badge_count = 0;
    std::optional<HeroClass> m_Class;
};

// The counters beside gold and rubies; which ones depends on the screen.
class PanelCurrency : public Component {
    COMPONENT(PanelCurrency)
public:
    void HideOption();
    void ShowStamina();
    void ShowMaterial();
    void ShowBadge(); // what heroes grow by
    void CheckRoom(int roomId);

private:
    Ref<Object> lb_Stamina, lb_Badge, lb_Material, lb_HeroSkill;
};
