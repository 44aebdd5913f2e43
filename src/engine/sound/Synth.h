#pragma once
#include <cstdint>

#include "engine/sound/Score.h"

// Makes the samples of a sound that a text describes.
class Synth {
public:
    static constexpr int kRate = 44100;
    using Samples = std::vector<std::int16_t>; // one channel

    Synth(std::string_view file, std::string_view text) : m_Score(file, text) {}
    const Score& Text() const { return m_Score; }
    float Length() const { return m_Score.Length(); }
    Samples Play(float pitch = 1) const; // higher by this factor, and as long

private:
    Score m_Score;
};
