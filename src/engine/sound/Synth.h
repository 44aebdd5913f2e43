#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A sound that a text describes, one voice a line:
//
//     noise for .15 volume .9 low 4000 400       a shot: noise, ever duller
//     square for .12 pitch 220 60                a tone that falls
//     beat .16                                   from here on, the length of a note
//     triangle for .3 notes c4 . e4 g4 - c5      a tune: "." is silent, "-" holds; "x" plays at the voice's own pitch
//
// Waves: sine, triangle, square, saw, noise. Keys: at SECOND, for SECONDS, volume V, pitch FROM TO, low FROM TO (cuts
// what is higher), attack SECONDS, fade POWER (0: loud to the end, for loops), wobble RATE DEPTH, times N (repeats a
// tune).
class Synth {
public:
    static constexpr int kRate = 44100;
    using Samples = std::vector<std::int16_t>; // one channel

    Synth(std::string_view file, std::string_view text); // logs mistakes with file and line
    float Length() const { return m_Length; }
    Samples Play() const;

private:
    struct Slide {
        float from = 0, to = 0;
    };
    struct Voice {
        float (*wave)(float phase) = nullptr;
        float at = 0, seconds = 0.2f, volume = 0.5f, attack = 0.002f, fade = 1;
        Slide pitch{440, 440}, low{20000, 20000};
        float wobbleRate = 0, wobbleDepth = 0;

        float LoudnessAt(float second) const;
    };
    void AddTune(Voice voice, const std::vector<std::string>& notes, int times);
    static void Add(const Voice& voice, std::vector<float>& mix);

    std::vector<Voice> m_Voices;
    float m_Length = 0, m_Beat = 0.2f;
};
