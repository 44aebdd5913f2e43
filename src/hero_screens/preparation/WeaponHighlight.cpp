/*
 * Shows a weapon's picture, starting with the plain sprite and then asking for the demo image.
 */
#include "hero_screens/preparation/WeaponHighlight.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/assets/RemoteImage.h"

REFLECT_COMPONENT(WeaponHighlight, Component, FIELDS(m_WeaponSprite), METHODS())

void WeaponHighlight::SetWeapon(const Shared<WeaponModel>& weapon) {
    m_WeaponModel = weapon;
    ShowDemo(*m_WeaponSprite, *weapon);
}

void WeaponHighlight::ShowDemo(Image& image, const WeaponModel& weapon) {
    const PictureRef plain = GameUtils::LoadWeaponSprite(weapon);
    image.SetPicture(plain);
    // The plain sprite is also the placeholder, so the weapon stays visible while the demo image
    // is being fetched.
    image.GetObject()->GetOrAddComponent<RemoteImage>()->SetPlaceholder(plain);
    GameUtils::LoadWeaponDemoImage(image.GetObject(), weapon.m_NameCode);
}
