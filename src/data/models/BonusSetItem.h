#pragma once
#include "data/records/Kinds.h"
#include "engine/values/Map.h"

// What a hero gains who wears several pieces of gear of one class.
struct BonusSetItem {
    using Bonus = Map<int, float>; // by the number of a BaseStat

    List<Bonus> bonus3; // by hero class
    List<Bonus> bonus5;

    static std::optional<BonusSetItem> GetBonusSetItem(); // as configured; none: there are no such bonuses
    Bonus GetBonus(HeroClass heroClass, int count) const; // null when this many pieces give none
};
