/*
 * Wraps the offset into 0 to 1 after each step, so -0.25 becomes 0.75, and hands it to the batch
 * with the repeats as the picture area to show.
 */
#include "engine/draw/ScrollingSprite.h"

REFLECT_COMPONENT(ScrollingSprite, SpriteRenderer, FIELDS(m_Offset, m_Repeats), METHODS())

void ScrollingSprite::Scroll(Vec2 by) {
    m_Offset += by;
    m_Offset -= {std::floor(m_Offset.x), std::floor(m_Offset.y)};
}

void ScrollingSprite::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const PictureRef picture = GetPicture();
    if (!picture) return;
    batch.Quad(*picture, worldToCanvas * Place(), Target(*picture), m_Color,
               {m_Offset.x, m_Offset.y, m_Repeats.x, m_Repeats.y});
}
