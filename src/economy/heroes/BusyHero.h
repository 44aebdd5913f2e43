#pragma once
#include "data/records/PlayerInventory.h"

enum class HeroWork { None, Craft, Assignment }; // DBPlayerHero::busy_status

namespace OfflineLogic {
// Saves it and tells the backend. None for an unknown hero.
Row<DBPlayerHero> SetWork(const Text& heroUid, HeroWork work);
}
