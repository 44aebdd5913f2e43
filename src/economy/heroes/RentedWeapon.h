#pragma once

// A rented weapon is an ordinary one until its time is over. Who rents one stores the hero, the weapon worn before and
// the rented one (GamePlayerPrefs::PREF_RENT_WEAPON_HERO_UID and its neighbours).
namespace HeroUtils {
void ClearRentWeapon(); // the hero gets the old one back
}
