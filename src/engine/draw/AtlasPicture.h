#pragma once
#include "engine/draw/Atlas.h"

class PaintJob;

// What every Picture is: pixels, or the job that paints them, and their places in the atlas once they were drawn.
class AtlasPicture final : public Picture {
public:
    explicit AtlasPicture(Pixels pixels);
    AtlasPicture(Vec2 size, std::shared_ptr<PaintJob> job, std::size_t layer = 0)
        : m_Size(size), m_Job(std::move(job)), m_Layer(layer) {}
    ~AtlasPicture() override;
    Vec2 Size() const override { return m_Size; }

    const Pixels& GetPixels() const;                  // on any thread; waits for them
    std::optional<Color> PlainColor(Rect part) const; // where that part is a row or column of equal pixels
    // For drawing it at this fraction of its size; smaller ones come from halved copies, else fine lines would flicker.
    // Without a texture when the frame can't wait for its painting.
    Atlas::Place PlaceFor(float scale) const;

private:
    static constexpr int kLevels = 6;
    Vec2 m_Size;
    Pixels m_Pixels;
    std::shared_ptr<PaintJob> m_Job;
    std::size_t m_Layer = 0;
    mutable std::array<Atlas::Place, kLevels> m_Places{};
};
