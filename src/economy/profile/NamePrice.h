#pragma once
#include "economy/kit/Price.h"

Price PriceOfNewName(const DBGameData& save); // the first one is free
