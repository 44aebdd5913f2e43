#pragma once
#include "engine/core/Time.h"

namespace MyUtils {
// How much of a wait is over that began then. All of it where the clock was set back by more than that: it would last
// until the clock has caught up, perhaps for a year.
inline double SecondsWaited(const DateTime& start, double wait) {
    const double passed = Time::UtcNow() - start;
    return passed < -wait ? wait : std::max(passed, 0.0);
}
inline double MinutesWaited(const DateTime& start, double wait) { return SecondsWaited(start, wait * 60) / 60; }
}
