/*
 * Reads and sets the clock of the current world, so these calls need a world; UtcNow alone turns
 * to the system clock when there is none.
 */
#include "engine/core/Time.h"

#include <chrono>

#include "engine/core/Clock.h"

namespace Time {

static Clock& TheClock() { return World::Get().Module<Clock>(); }

double Now() { return TheClock().now; }
double RealNow() { return TheClock().real; }
float Delta() {
    const Clock& clock = TheClock();
    return static_cast<float>(clock.isInFixedStep ? kFixedDelta : clock.delta);
}
float RealDelta() { return static_cast<float>(TheClock().realDelta); }
std::uint64_t Frame() { return TheClock().frame; }
float Scale() { return TheClock().scale; }
void SetScale(float scale) { TheClock().scale = std::max(0.0f, scale); }

DateTime UtcNow() {
    if (World::Exists())
        if (const Clock& clock = TheClock(); clock.wallStart) return clock.wallStart->AddSeconds(clock.real);
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    const auto micros = std::chrono::duration_cast<std::chrono::microseconds>(sinceEpoch).count();
    // One microsecond makes ten ticks, so one second adds 10,000,000.
    return {DateTime::kUnixEpoch + micros * 10, DateTime::Kind::Utc};
}
DateTime LocalNow() { return UtcNow().ToLocal(); }
void SetWallClock(DateTime utc) {
    utc.kind = DateTime::Kind::Utc;
    Clock& clock = TheClock();
    // Stored as the moment of real time zero: set to 12:00:00 at real second 30, it holds
    // 11:59:30.
    clock.wallStart = utc.AddSeconds(-clock.real);
}

}
