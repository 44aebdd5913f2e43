#pragma once
#include <compare>
#include <optional>
#include <string_view>
#include <vector>

// A wave with its course, from its first moment to its last.
struct Tone {
    enum class Wave { Sine, Triangle, Square, Saw, Noise };
    struct Slide {
        float from = 0, to = 0;
        auto operator<=>(const Slide&) const = default;
    };

    static std::optional<Wave> WaveNamed(std::string_view name);

    Wave wave = Wave::Sine;
    float seconds = 0.2f, volume = 0.5f, attack = 0.002f, fade = 1;
    Slide pitch{440, 440}, low{20000, 20000}, high;
    float wobbleRate = 0, wobbleDepth = 0;
    float at = 0; // last, so that those that sound alike are neighbours in their order

    auto operator<=>(const Tone&) const = default;
    bool SoundsLike(const Tone& other) const;
    void Play(std::vector<float>& samples) const; // Synth::kRate a second, in place of what it holds

private:
    float LoudnessAt(float second) const;
};
