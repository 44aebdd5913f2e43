#pragma once
#include <cstdint>

// One source for the whole program; tests seed it.
namespace Random {
void Seed(std::uint64_t seed);
int Range(int from, int below);    // the maximum is excluded; `from` when the range is empty
float Range(float from, float to); // the maximum is included
float Value();                     // 0 to 1
inline bool Chance(float probability) { return Value() < probability; }
}
