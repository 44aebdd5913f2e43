#pragma once
#include <cstdint>
#include <span>

// The last step of the mix. Sounds are added up far below full scale, so that their sum fits; this brings the sum back
// up, and for a moment turns down what would be too loud.
class Limiter {
public:
    static constexpr float kRoom = 4; // sounds are mixed that much quieter

    void Apply(std::span<std::int16_t> samples);

private:
    float m_Peak = 0; // the loudest of late, fading
};
