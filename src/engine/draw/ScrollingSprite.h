#pragma once
#include "engine/draw/Renderers.h"

// A sprite that stays in its place while its picture moves through it and repeats without seams. The picture's
// opposite edges must fit each other.
class ScrollingSprite : public SpriteRenderer {
    COMPONENT(ScrollingSprite)
public:
    Vec2 m_Offset;        // in whole pictures; as it grows, the picture moves left and down
    Vec2 m_Repeats{1, 1}; // how many of them it shows

    void Scroll(Vec2 by); // keeps the offset small, and so exact for hours
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;
};
