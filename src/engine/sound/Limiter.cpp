/*
 * Amplifies the mix and holds it under a ceiling, using a peak that rises at once and fades
 * slowly.
 */
#include "engine/sound/Limiter.h"

#include "engine/sound/Synth.h"

namespace {
constexpr float kGain = 0.7f * Limiter::kRoom; // a single sound stays below the ceiling by itself
constexpr float kCeiling = 29000;
constexpr float kRecovery = 0.25f; // seconds
}

void Limiter::Apply(std::span<std::int16_t> samples) {
    for (std::int16_t& sample : samples) {
        const float wanted = sample * kGain;
        // A sample of 20000 wants 56000, lifts the peak to that and leaves as 29000.
        m_Peak = std::max({std::abs(wanted), m_Peak * (1 - 1 / (kRecovery * Synth::kRate)), kCeiling});
        sample = static_cast<std::int16_t>(wanted * kCeiling / m_Peak);
    }
}
