#pragma once
#include "data/records/PlayerInventory.h"

// Rows of things that the player gets. Whoever asks for one saves it.
namespace NewItems {
Text Uid(); // a random GUID
Row<DBPlayerWeapon> Weapon(int weaponId, int level);
Row<DBPlayerGear> Gear(int gearId, int level);
Row<DBPlayerHero> Hero(int heroId);
Row<DBPlayerChest> Chest(const ChestReward& chest); // unopened
}
