#pragma once
#include "career/Career.h"

// A room, mode or feature beside the road of the campaign. From its level on the player looks in before each mission,
// until the visit says that he has used it; the career fails for whatever he never could.
struct Stop {
    const char* name;
    int fromLevel;
    bool (*visit)(Career& player);
};
using Stops = std::vector<Stop>;

// Of each theme, in the order in which he comes by.
extern const Stops kAtHome, kInRooms, kShopping, kInModes, kInTheArena;
