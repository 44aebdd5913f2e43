#pragma once
#include <array>
#include <vector>

#include "engine/values/Color.h"
#include "engine/values/Vec2.h"

class AtlasPicture;

// A quad of a frame, in the window's pixels from its upper left corner.
struct Patch {
    std::array<Vec2, 4> corners; // in the order of Batch::Quad
    std::array<Color, 4> colors;
    const AtlasPicture* picture = nullptr; // none: its colours alone
    Rect part;                             // of the picture, in fractions from its lower left corner
    float scale = 1;                       // of the picture
    Rect clip;
    bool isTurned = false;

    Vec2 At(float right, float up) const; // in fractions of the quad
    Color ColorAt(float right, float up) const;
    Rect Bounds() const;
    Rect Visible() const; // its bounds within the clip
    bool IsClipped() const { return Visible() != Bounds(); }
    bool IsOpaque() const;
    float Area() const;            // within the clip
    Patch Within(Rect area) const; // of one that isn't turned
};

// Cuts away what later opaque patches hide. Without a graphics card a frame costs as much as it paints pixels.
void CutHidden(std::vector<Patch>& backToFront);
