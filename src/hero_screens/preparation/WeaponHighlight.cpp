#include "hero_screens/preparation/WeaponHighlight.h"

#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(WeaponHighlight, Component, FIELDS(m_WeaponSprite), METHODS())

void WeaponHighlight::SetWeapon(const Shared<WeaponModel>& weapon) {
    m_WeaponModel = weapon;
    m_WeaponSprite->SetPicture(GameUtils::LoadWeaponSprite(*weapon));
}
