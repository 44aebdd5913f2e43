#pragma once
#include "engine/draw/Batch.h"

// Paints soft boxes for the theme: round corners and shadows are small masks that are stretched in their middle, made
// for the window's real pixels.
class Brush {
public:
    Brush(Batch& batch, const Affine& place, Color tint); // multiplies every colour

    void Fill(Rect rect, Color top, Color bottom);
    void Round(Rect rect, float radius, Color top, Color bottom);
    Rect Inside(Rect outer, float edge) const; // with an edge of the same whole pixels on all sides
    void Shadow(Rect rect, float radius, float blur, float drop, float opacity);
    void Ring(Rect rect, float width, float part, Color color); // clockwise from the top
    void Edges(Rect rect, float width, Color color);            // strong at the edges, nothing in the middle

private:
    using Coverage = float (*)(Vec2 fromCenter, int radius, int blur);
    void NineSlice(Rect rect, int marginPixels, const Picture& mask, Color top, Color bottom);
    PictureRef Mask(int radius, int blur, Coverage coverage) const;
    Rect OnPixels(Rect rect) const;
    int Pixels(float units) const;

    Batch& m_Batch;
    Affine m_Place;
    Color m_Tint;
    float m_PixelsPerUnit;
};
