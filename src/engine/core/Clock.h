#pragma once
#include <cstdint>
#include <optional>

#include "engine/values/DateTime.h"

// The world's time; everyone else reads it through Time.
struct Clock {
    double now = 0, real = 0;
    double delta = 0, realDelta = 0;
    float scale = 1;
    std::uint64_t frame = 0, step = 0; // the latest ones
    bool isInFixedStep = false;
    std::optional<DateTime> wallStart; // at real time 0
};
