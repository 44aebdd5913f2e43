#pragma once
#include "career/Career.h"

// A room, mode or feature that isn't on the road of the campaign. The player goes there once, between two missions, as
// soon as he has the level; the career fails for whatever he never saw.
struct Stop {
    const char* name;
    int fromLevel;
    void (*visit)(Career& player);
};
extern const std::vector<Stop> kTour;
