#pragma once

// A rented weapon is an ordinary one until its time is over. The hero, the weapon worn before and the rented one are
// kept in the preferences (GamePlayerPrefs::PREF_RENT_WEAPON_HERO_UID and its neighbours).
namespace HeroUtils {
bool IsRented(const Text& weaponUid);
void ClearRentWeapon(); // the hero gets the old one back, if he still wears the rented one and nobody else the old one
}
