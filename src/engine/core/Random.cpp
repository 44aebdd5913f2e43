/*
 * Numbers are drawn from one 64-bit generator behind a lock, so threads may share it; a seed
 * repeats a run only if the order of draws repeats too.
 */
#include "engine/core/Random.h"

#include <mutex>
#include <random>

namespace Random {

static std::mutex s_Lock;
static std::mt19937_64 s_Source{std::random_device{}()};

static std::uint64_t Next() {
    std::lock_guard hold(s_Lock);
    return s_Source();
}

void Seed(std::uint64_t seed) {
    std::lock_guard hold(s_Lock);
    s_Source.seed(seed);
}
int Range(int from, int below) {
    if (below <= from) return from;
    return static_cast<int>(from +
                            static_cast<std::int64_t>(Next() % static_cast<std::uint64_t>(std::int64_t(below) - from)));
}
// The top 53 bits, which a double holds exactly, over 2^53 - 1: both 0 and 1 can come out.
float Value() { return static_cast<float>(static_cast<double>(Next() >> 11) / 9007199254740991.0); }
float Range(float from, float to) { return from + (to - from) * Value(); }

}
