#pragma once
#include "engine/core/Random.h"

// SEED=2 plays another run. Without it all runs are the same, whatever was played before.
inline void SeedTheRun(int tries = 0) {
    const char* seed = std::getenv("SEED");
    Random::Seed(static_cast<std::uint32_t>((seed ? std::atoi(seed) : 1) + tries));
}
