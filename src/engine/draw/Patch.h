#pragma once
#include <array>
#include <vector>

#include "engine/values/Color.h"
#include "engine/values/Vec2.h"

class AtlasPicture;

// A quad of a frame, in the window's pixels from its upper left corner.
struct Patch {
    std::array<Vec2, 4> corners;           // in the order of Batch::Quad
    Color top, bottom;                     // of its upper and lower corners
    const AtlasPicture* picture = nullptr; // none: its colours alone
    Rect part;                             // of the picture, in fractions from its lower left corner
    float scale = 1;                       // of the picture
    Rect clip;
    bool isTurned = false;

    Vec2 At(float right, float up) const; // in fractions of the quad
    Color ColorAt(float up) const { return Color::Lerp(bottom, top, up); }
    Rect Bounds() const;
    Rect Visible() const; // its bounds within the clip
    bool IsOpaque() const { return !picture && top.a >= 1 && bottom.a >= 1; }
    float Area() const;            // within the clip
    Patch Within(Rect area) const; // of one that isn't turned
};

// Cuts away what later opaque patches hide. Without a graphics card a frame costs as much as it paints pixels. The
// order names patches by their index; what is left of those that are cut comes as new ones.
void CutHidden(std::vector<Patch>& patches, std::vector<std::uint32_t>& backToFront);
