#pragma once
#include <cstddef>

#include "engine/core/Random.h"

// One of a list that isn't empty, each as likely as the others.
template <class Items>
auto AnyOf(const Items& items) {
    return items[static_cast<std::size_t>(Random::Range(0, static_cast<int>(items.size())))];
}
