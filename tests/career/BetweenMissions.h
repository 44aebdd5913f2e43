#pragma once
#include "career/Career.h"

// What the player does before each mission of the campaign with all that he has earned, in this order.
struct Errand {
    const char* name;
    void (*run)(Career& player);
};
extern const std::vector<Errand> kErrands;

bool TakeSpareItemsApart(Career& player);
