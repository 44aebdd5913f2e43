#pragma once
#include "engine/ui/UI.h"

// One part of a price: out of sight when it is nothing, red when the player has less.
void ShowCost(Object& group, Label& text, int cost, std::int64_t held);
