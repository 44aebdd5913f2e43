#pragma once
#include <array>

#include "engine/draw/Picture.h"

// Quads of one frame. Everything is in canvas units, origin at the lower left, y upwards. They are sorted by layer and
// order, else they keep the order of the calls. The world is layer 0; canvases lie above it. A picture must live
// until the frame is drawn.
class Batch {
public:
    virtual ~Batch() = default;
    virtual void SetOrder(int layer, int order) = 0;
    // Corners: lower left, lower right, upper right, upper left. The part is in fractions of the picture, from its
    // lower left corner; beyond 1 it repeats.
    virtual void Quad(const Picture& picture, const std::array<Vec2, 4>& corners, Color tint,
                      Rect part = {0, 0, 1, 1}) = 0;
    // Fades from the upper corners' colour to that of the lower ones.
    virtual void GradientQuad(const Picture& picture, const std::array<Vec2, 4>& corners, Color top, Color bottom,
                              Rect part = {0, 0, 1, 1}) {
        Quad(picture, corners, Color::Lerp(top, bottom, 0.5f), part);
    }
    virtual void PushClip(Rect area) = 0; // within the outer one
    virtual void PopClip() = 0;

    void Quad(const Picture& picture, const Affine& place, Rect target, Color tint, Rect part = {0, 0, 1, 1}) {
        Quad(picture,
             {place.Point({target.x, target.y}), place.Point({target.Right(), target.y}),
              place.Point({target.Right(), target.Top()}), place.Point({target.x, target.Top()})},
             tint, part);
    }
};
