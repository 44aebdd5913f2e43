/*
 * Draws a line as one quad per segment, from m_From to m_To or from point to point along m_Points;
 * tiling and scrolling change just the part of the picture that a quad shows.
 */
#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(LineRenderer, Renderer,
                  FIELDS(m_Picture, m_From, m_To, m_Width, m_IsTiled, m_TileLength, m_ScrollSpeed), METHODS())

void LineRenderer::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const Affine toCanvas = worldToCanvas * Affine::Shift(GetObject()->DrawnLag());
    if (m_Points.empty()) DrawSegment(batch, toCanvas, m_From, m_To);
    for (std::size_t i = 1; i < m_Points.size(); i++) DrawSegment(batch, toCanvas, m_Points[i - 1], m_Points[i]);
}

void LineRenderer::DrawSegment(Batch& batch, const Affine& worldToCanvas, Vec2 from, Vec2 to) const {
    const PictureRef picture = m_Picture.empty() ? Picture::White() : Picture::Load(m_Picture);
    const float length = Vec2::Distance(from, to);
    if (!picture || length <= 0 || m_Width <= 0) return;
    Rect part{0, 0, 1, 1};
    if (m_IsTiled) {
        const Vec2 size = picture->Size();
        // At width 0.1 a picture of 64 by 32 pixels gives tiles 0.2 long, so a length of 1 shows 5
        // repeats.
        part.w = length / (m_TileLength > 0 ? m_TileLength : m_Width * size.x / size.y);
        // The remainder is taken before the cast to float, so that a large time costs no
        // precision.
        part.x = static_cast<float>(-std::fmod(Time::Now() * m_ScrollSpeed, 1.0));
    }
    const Affine place = worldToCanvas * Affine::Of(from, (to - from).Angle(), {1, 1});
    batch.Quad(*picture, place, Rect{0, -m_Width / 2, length, m_Width}, m_Color, part);
}
