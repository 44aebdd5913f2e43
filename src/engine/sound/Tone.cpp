/*
 * Works out the samples of one tone. Play runs the phase of a wave round and round, sends the wave
 * through a low-pass and then a high-pass filter, and scales it by LoudnessAt. Pitch, filters and
 * loudness are looked at once a block, which keeps exp, sin and pow out of the inner loop.
 */
#include "engine/sound/Tone.h"

#include "engine/sound/Synth.h"

namespace {

constexpr float kRelease = 0.008f; // no sound ends with a click
constexpr std::size_t kBlock = 32; // samples between two looks at slides and loudness

// Takes the edge off a leap of 2 at phase 0. Sharp ones whistle at high notes.
float Rounding(float phase, float step) {
    // Just after the leap this is -1 and just before it +1, so a saw, which leaps from 1 to -1,
    // passes through 0 there.
    if (phase < step) return -(1 - phase / step) * (1 - phase / step);
    if (phase > 1 - step) return (1 - (1 - phase) / step) * (1 - (1 - phase) / step);
    return 0;
}

// How far a filter follows, sample by sample, that passes what is lower than this.
float Openness(const Tone::Slide& slide, float done) {
    // A slide at 0 gives 0, so with the usual high the second filter never moves and takes nothing
    // away.
    return 1 - std::exp(-2 * kPi * Lerp(slide.from, slide.to, done) / Synth::kRate);
}

float Sine(float phase, float) { return std::sin(phase * 2 * kPi); }
float Triangle(float phase, float) { return 1 - 4 * std::abs(phase - 0.5f); }
float Saw(float phase, float step) { return 0.6f * (2 * phase - 1 - Rounding(phase, step)); }
float Square(float phase, float step) {
    // The square also leaps down at 0.5, so the same rounding is used half a turn later with its
    // sign turned.
    const float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
    return 0.6f * ((phase < 0.5f ? 1 : -1) + Rounding(phase, step) - Rounding(half, step));
}
float Noise(float, float) {
    // The state lives on between calls, so two plays of the same noise on one thread differ.
    static thread_local std::uint32_t state = 1;
    state = state * 1664525u + 1013904223u;
    return static_cast<float>(static_cast<std::int32_t>(state)) / 2147483648.0f;
}

using Shape = float (*)(float phase, float step); // the phase runs from 0 to 1
constexpr std::pair<std::string_view, Shape> kWaves[] = {
    {"sine", Sine}, {"triangle", Triangle}, {"square", Square}, {"saw", Saw}, {"noise", Noise}}; // as in Tone::Wave

}

std::optional<Tone::Wave> Tone::WaveNamed(std::string_view name) {
    const auto found = std::ranges::find(kWaves, name, &std::pair<std::string_view, Shape>::first);
    if (found == std::end(kWaves)) return std::nullopt;
    // The place in kWaves is the enum's value: "square" is at 2, as is Wave::Square.
    return static_cast<Wave>(found - std::begin(kWaves));
}

bool Tone::SoundsLike(const Tone& other) const {
    Tone moved = other;
    moved.at = at;
    return moved == *this;
}

float Tone::LoudnessAt(float second) const {
    const float start = attack > 0 ? std::min(1.0f, second / attack) : 1;
    if (fade <= 0) return volume * start;
    // Play asks one block ahead, which can be past the end. A negative base would make pow return
    // NaN.
    const float left = std::max(0.0f, seconds - second);
    return volume * start * std::pow(left / seconds, fade) * std::min(1.0f, left / kRelease);
}

void Tone::Play(std::vector<float>& samples) const {
    const Shape shape = kWaves[static_cast<std::size_t>(wave)].second;
    samples.resize(static_cast<std::size_t>(seconds * Synth::kRate));
    float phase = 0, filtered = 0, deep = 0;
    for (std::size_t block = 0; block < samples.size(); block += kBlock) {
        const float second = static_cast<float>(block) / Synth::kRate, done = second / seconds;
        const float wobble = 1 + wobbleDepth * std::sin(second * wobbleRate * 2 * kPi);
        const float step = Lerp(pitch.from, pitch.to, done) * wobble / Synth::kRate;
        const float openness = Openness(low, done), rumble = Openness(high, done);
        float loudness = LoudnessAt(second);
        const float change = (LoudnessAt(second + float(kBlock) / Synth::kRate) - loudness) / kBlock;
        for (std::size_t i = block; i < std::min(samples.size(), block + kBlock); i++, loudness += change) {
            phase += step;
            // Taking 1 away, not starting at 0, keeps the part beyond the turn and so the pitch.
            if (phase >= 1) phase -= 1;
            filtered += (shape(phase, step) - filtered) * openness;
            deep += (filtered - deep) * rumble;
            samples[i] = (filtered - deep) * loudness;
        }
    }
}
