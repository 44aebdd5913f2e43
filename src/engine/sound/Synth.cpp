#include "engine/sound/Synth.h"

static constexpr std::size_t kAtOnce = 10 * Synth::kRate; // a long tune would need three times its own memory

Synth::Samples Synth::Play(float pitch) const {
    std::vector<Tone> tones = m_Score.Tones();
    for (Tone& tone : tones)
        for (Tone::Slide* slide : {&tone.pitch, &tone.low, &tone.high}) slide->from *= pitch, slide->to *= pitch;

    const std::size_t length = static_cast<std::size_t>(Length() * kRate);
    Samples samples;
    samples.reserve(length);
    while (samples.size() < length) {
        std::vector<float> mix(std::min(kAtOnce, length - samples.size()));
        for (const Tone& tone : tones) tone.AddTo(mix, samples.size(), m_Score.IsLoop() ? length : 0);
        for (const float v : mix) samples.push_back(static_cast<std::int16_t>(std::tanh(v) * 32000)); // stays soft
    }
    return samples;
}
