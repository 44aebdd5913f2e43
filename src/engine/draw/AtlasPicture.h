#pragma once
#include "engine/draw/Atlas.h"

// What every Picture is: pixels, and their places in the atlas once they were drawn.
class AtlasPicture final : public Picture {
public:
    explicit AtlasPicture(Pixels pixels) : m_Pixels(std::move(pixels)) {}
    ~AtlasPicture() override;
    Vec2 Size() const override { return {static_cast<float>(m_Pixels.width), static_cast<float>(m_Pixels.height)}; }

    // For drawing it at this fraction of its size; smaller ones come from halved copies, else fine lines would flicker.
    const Atlas::Place& PlaceFor(float scale) const;

private:
    static constexpr int kLevels = 6;
    Pixels m_Pixels;
    mutable std::array<Atlas::Place, kLevels> m_Places{};
};
