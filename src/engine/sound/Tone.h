#pragma once
#include <span>
#include <string_view>

// A wave with its course, from its first moment to its last.
struct Tone {
    struct Slide {
        float from = 0, to = 0;
    };
    using Wave = float (*)(float phase, float step); // step: of the phase, from one sample to the next

    static Wave WaveNamed(std::string_view name); // null when there is none

    Wave wave = nullptr;
    float at = 0, seconds = 0.2f, volume = 0.5f, attack = 0.002f, fade = 1;
    Slide pitch{440, 440}, low{20000, 20000}, high;
    float wobbleRate = 0, wobbleDepth = 0;

    // Adds what is heard of it from this sample on. Of a loop, what lies behind its length comes at its start.
    void AddTo(std::span<float> mix, std::size_t from, std::size_t loopLength = 0) const;

private:
    float LoudnessAt(float second) const;
};
