#pragma once
#include "engine/values/List.h"

// What the heroes of generated arena opponents are made of. Ranges have two entries.
struct ArenaHeroBotConfig {
    List<float> hero_popular; // how often each is picked, from hero 1 on
    List<int> level;          // both ends included
    List<int> weapon;         // ids a bot may carry
    List<int> weapon_level;   // both ends included
    List<int> hp;             // the upper end excluded
};

namespace MyFirebase {
ArenaHeroBotConfig GetBuiltInArenaHeroBotConfig();
}
