/*
 * Shows a weapon's sprite and keeps its model, which must not be null because SetWeapon
 * dereferences it.
 */
#include "hero_screens/WeaponHighlight.h"

#include "framework/AssetLoaders.h"

REFLECT_COMPONENT(WeaponHighlight, Component, FIELDS(m_WeaponSprite), METHODS())

void WeaponHighlight::SetWeapon(const Shared<WeaponModel>& weapon) {
    m_WeaponModel = weapon;
    m_WeaponSprite->SetPicture(GameUtils::LoadWeaponSprite(*weapon));
}
