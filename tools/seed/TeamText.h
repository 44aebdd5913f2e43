#pragma once
#include "data/records/Boards.h"
#include "seed/Names.h"

// A hero of somebody's arena team: "Hank 12 Rare 10 2" has level 12 and two stars, and wears what his class has in that
// rarity, of level 10. Without a last number he has one star.
namespace TeamText {
DBArenaHero Parse(const Names& names, std::string_view text);
}
