#pragma once
#include "data/models/HeroModel.h"

// What gear sets give, in words. Bonuses that count are green.
namespace SetBonusText {
Text OfHero(const HeroModel& hero);              // of the set that the hero wears; empty without one
Text OfItem(HeroClass gearClass, int wornCount); // of the set that an item belongs to
}
