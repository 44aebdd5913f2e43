#pragma once
#include "engine/values/DateTime.h"

// Game time is scaled and stops in a pause; real time doesn't.
namespace Time {
constexpr double kFixedDelta = 0.02;

double Now();     // game seconds since the world began
double RealNow(); // real seconds since the world began
float Delta();    // game seconds of this frame (of the step, inside a fixed hook)
float RealDelta();
std::uint64_t Frame();
float Scale();
void SetScale(float scale);

DateTime UtcNow(); // the wall clock, as injected
DateTime LocalNow();
// From now on the wall clock starts here and follows the world's real time; for tests.
void SetWallClock(DateTime utc);
}
