/*
 * Renders a score as 16-bit samples. Play scales a copy of the tones, sorts them and mixes them
 * window by window; Add puts into each window what reaches into it, and reuses the last sound
 * while the tones are alike.
 */
#include "engine/sound/Synth.h"

static constexpr std::size_t kAtOnce = 60 * Synth::kRate; // a long tune would need three times its own memory

// A tune repeats its notes, so those that sound alike are made once.
static void Add(const std::vector<Tone>& tones, std::size_t from, std::vector<float>& mix) {
    const Tone* last = nullptr;
    std::vector<float> sound;
    for (const Tone& tone : tones) {
        // Relative to the window, so it is negative for a tone that began earlier: at -0.5 seconds
        // in the first window it is -22050, and that many samples are skipped.
        const auto start = static_cast<std::ptrdiff_t>(tone.at * Synth::kRate) - static_cast<std::ptrdiff_t>(from);
        if (start >= std::ssize(mix) || static_cast<float>(start) + tone.seconds * Synth::kRate <= 0) continue;
        if (!last || !tone.SoundsLike(*last)) tone.Play(sound);
        last = &tone;
        const std::ptrdiff_t end = std::min(std::ssize(mix), start + std::ssize(sound));
        for (std::ptrdiff_t i = std::max<std::ptrdiff_t>(0, start); i < end; i++) mix[i] += sound[i - start];
    }
}

Synth::Samples Synth::Play(float pitch) const {
    std::vector<Tone> tones = m_Score.Tones();
    // The filter limits move along with the pitch.
    for (Tone& tone : tones)
        for (Tone::Slide* slide : {&tone.pitch, &tone.low, &tone.high}) slide->from *= pitch, slide->to *= pitch;
    std::ranges::sort(tones, std::less());

    const std::size_t length = static_cast<std::size_t>(Length() * kRate);
    Samples samples;
    samples.reserve(length);
    std::vector<float> mix;
    while (samples.size() < length) {
        mix.assign(std::min(kAtOnce, length - samples.size()), 0);
        Add(tones, samples.size(), mix);
        // tanh keeps the sum of many tones within 32000 either way, so the cast can't overflow; 1
        // becomes about 24371.
        for (const float v : mix) samples.push_back(static_cast<std::int16_t>(std::tanh(v) * 32000)); // stays soft
    }
    return samples;
}
