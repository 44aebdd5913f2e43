#include "engine/sound/Synth.h"

#include "engine/resources/TextLines.h"

namespace {

constexpr float kRelease = 0.008f; // no sound ends with a click
constexpr std::size_t kBlock = 32; // samples between two looks at slides and loudness

float Noise(float) {
    static std::uint32_t state = 1;
    state = state * 1664525u + 1013904223u;
    return static_cast<float>(static_cast<std::int32_t>(state)) / 2147483648.0f;
}

const std::map<std::string_view, float (*)(float)> kWaves = {
    {"sine", [](float phase) { return std::sin(phase * 2 * kPi); }},
    {"triangle", [](float phase) { return 1 - 4 * std::abs(phase - 0.5f); }},
    {"square", [](float phase) { return phase < 0.5f ? 0.6f : -0.6f; }},
    {"saw", [](float phase) { return 1.2f * phase - 0.6f; }},
    {"noise", Noise},
};

// "c4", "f#3"; a4 is 440.
float PitchOf(const std::string& note) {
    static constexpr std::string_view kSteps = "c d ef g a b";
    const std::size_t step = kSteps.find(note[0]);
    const bool isSharp = note.size() == 3 && note[1] == '#';
    const int octave = note.back() - '0';
    if (step == kSteps.npos || note[0] == ' ' || note.size() != (isSharp ? 3u : 2u) || octave < 0 || octave > 9)
        throw std::invalid_argument("'" + note + "' is no note");
    const int fromA4 = static_cast<int>(step) + (isSharp ? 1 : 0) - 9 + (octave - 4) * 12;
    return 440 * std::pow(2.0f, fromA4 / 12.0f);
}

}

Synth::Synth(std::string_view file, std::string_view text) {
    for (const TextLine& line : TextLine::Read(file, text))
        line.Guard([&] {
            if (line[0] == "beat") {
                m_Beat = line.Number(1);
                return;
            }
            const auto wave = kWaves.find(line[0]);
            if (wave == kWaves.end()) throw std::invalid_argument("there is no wave '" + line[0] + "'");
            Voice voice{.wave = wave->second};
            float times = 1;
            const std::map<std::string_view, std::vector<float*>> keys = {
                {"at", {&voice.at}},
                {"for", {&voice.seconds}},
                {"volume", {&voice.volume}},
                {"attack", {&voice.attack}},
                {"fade", {&voice.fade}},
                {"pitch", {&voice.pitch.from, &voice.pitch.to}},
                {"low", {&voice.low.from, &voice.low.to}},
                {"wobble", {&voice.wobbleRate, &voice.wobbleDepth}},
                {"times", {&times}},
            };
            std::size_t i = 1;
            while (i < line.Count() && line[i] != "notes") {
                const auto key = keys.find(line[i]);
                if (key == keys.end()) throw std::invalid_argument("unknown word '" + line[i] + "'");
                i++;
                for (float* value : key->second) *value = line.Number(i++);
            }
            if (i < line.Count())
                AddTune(voice, {line.Words().begin() + i + 1, line.Words().end()}, static_cast<int>(times));
            else
                m_Voices.push_back(voice);
        });
    for (const Voice& voice : m_Voices) m_Length = std::max(m_Length, voice.at + voice.seconds);
}

void Synth::AddTune(Voice voice, const std::vector<std::string>& notes, int times) {
    const float start = voice.at, seconds = voice.seconds;
    const float end = start + m_Beat * static_cast<float>(notes.size() * times);
    // A tune ends with its last beat, so that it can be looped.
    const auto hold = [&](Voice& last) { last.seconds = std::min(last.seconds + m_Beat, end - last.at); };
    bool isSounding = false;
    for (std::size_t i = 0; i < notes.size() * times; i++) {
        const std::string& note = notes[i % notes.size()];
        if (note == "-") {
            if (isSounding) hold(m_Voices.back());
            continue;
        }
        isSounding = note != ".";
        if (!isSounding) continue;
        voice.at = start + m_Beat * static_cast<float>(i);
        voice.seconds = std::min(seconds, end - voice.at);
        if (note != "x") voice.pitch = {PitchOf(note), PitchOf(note)};
        m_Voices.push_back(voice);
    }
    m_Length = std::max(m_Length, end);
}

float Synth::Voice::LoudnessAt(float second) const {
    const float start = attack > 0 ? std::min(1.0f, second / attack) : 1;
    if (fade <= 0) return volume * start;
    const float left = std::max(0.0f, seconds - second);
    return volume * start * std::pow(left / seconds, fade) * std::min(1.0f, left / kRelease);
}

void Synth::Add(const Voice& voice, std::vector<float>& mix) {
    const std::size_t first = static_cast<std::size_t>(voice.at * kRate);
    const std::size_t end = std::min(mix.size(), first + static_cast<std::size_t>(voice.seconds * kRate));
    float phase = 0, filtered = 0;
    for (std::size_t block = first; block < end; block += kBlock) {
        const float second = static_cast<float>(block - first) / kRate, done = second / voice.seconds;
        const float wobble = 1 + voice.wobbleDepth * std::sin(second * voice.wobbleRate * 2 * kPi);
        const float step = Lerp(voice.pitch.from, voice.pitch.to, done) * wobble / kRate;
        const float openness = 1 - std::exp(-2 * kPi * Lerp(voice.low.from, voice.low.to, done) / kRate);
        float loudness = voice.LoudnessAt(second);
        const float change = (voice.LoudnessAt(second + float(kBlock) / kRate) - loudness) / kBlock;
        for (std::size_t i = block; i < std::min(end, block + kBlock); i++, loudness += change) {
            phase += step;
            phase -= std::floor(phase);
            filtered += (voice.wave(phase) - filtered) * openness;
            mix[i] += filtered * loudness;
        }
    }
}

Synth::Samples Synth::Play() const {
    std::vector<float> mix(static_cast<std::size_t>(m_Length * kRate));
    for (const Voice& voice : m_Voices) Add(voice, mix);
    Samples samples;
    samples.reserve(mix.size());
    for (const float v : mix) samples.push_back(static_cast<std::int16_t>(std::tanh(v) * 32000)); // loud ones stay soft
    return samples;
}
