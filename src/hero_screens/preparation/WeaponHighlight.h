#pragma once
#include "data/models/WeaponModel.h"
#include "engine/ui/UI.h"

// A weapon on offer, in the light.
class WeaponHighlight : public Component {
    COMPONENT(WeaponHighlight)
public:
    void SetWeapon(const Shared<WeaponModel>& weapon);
    static void ShowDemo(Image& image, const WeaponModel& weapon); // its plain picture where there is no better one

private:
    Shared<WeaponModel> m_WeaponModel;
    Ref<Image> m_WeaponSprite;
};
