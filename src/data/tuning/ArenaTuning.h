#pragma once
#include "data/tuning/Key.h"

// The arena.
namespace Tuning {
inline constexpr IntKey ARENA_MAX_TICKET{"arena_max_ticket", 3};
}
