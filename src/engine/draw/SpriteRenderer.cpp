/*
 * Draws a picture at its object's place, either whole or cut into nine parts. Place gives the
 * transform with the flips, Target the rectangle around the pivot, and Draw hands both to the
 * batch.
 */
#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(Renderer, Component, FIELDS(m_SortingOrder, m_Color, m_IsVisible), METHODS())
REFLECT_COMPONENT(SpriteRenderer, Renderer, FIELDS(m_Picture, m_Size, m_Pivot, m_FlipX, m_FlipY, m_Border), METHODS())

namespace {

constexpr float kPixelsPerUnit = 100;

// Where a nine-slice is cut along one axis: in units, and in fractions of the picture.
struct Slices {
    std::array<float, 4> place, picture;
};
// The edge is limited to half the length, so the two borders of a small target meet instead of
// crossing. With length 2, a border of 20 and 80 pixels, the cuts lie at 0, 0.2, 1.8 and 2 and in
// the picture at 0, 0.25, 0.75 and 1.
Slices Cut(float from, float length, float pixels, float border) {
    const float edge = std::min(border / kPixelsPerUnit, length / 2), share = border / pixels;
    return {{from, from + edge, from + length - edge, from + length}, {0, share, 1 - share, 1}};
}

void DrawNineSlice(Batch& batch, const Picture& picture, const Affine& place, Rect target, float border, Color tint) {
    const Slices columns = Cut(target.x, target.w, picture.Size().x, border);
    const Slices rows = Cut(target.y, target.h, picture.Size().y, border);
    const auto cell = [](const std::array<float, 4>& x, const std::array<float, 4>& y, int column, int row) {
        return Rect{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
    };
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++)
            batch.Quad(picture, place, cell(columns.place, rows.place, column, row), tint,
                       cell(columns.picture, rows.picture, column, row));
}

}

void SpriteRenderer::SetPicture(PictureRef picture) {
    m_Set = std::move(picture);
    // GetPicture prefers the named picture, so it has to be cleared for the set one to show.
    m_Picture = nullptr;
}
const PictureRef& SpriteRenderer::GetPicture() const { return m_Picture.empty() ? m_Set : Picture::Load(m_Picture); }

Affine SpriteRenderer::Place() const {
    // The flip applies before the object's own transform and mirrors around the pivot, which lies
    // at the origin.
    return GetObject()->ToDrawn() * Affine{m_FlipX ? -1.0f : 1.0f, 0, 0, m_FlipY ? -1.0f : 1.0f, 0, 0};
}
Rect SpriteRenderer::Target(const Picture& picture) const {
    // Without a size of its own the sprite takes the picture's, at 100 pixels a unit.
    const Vec2 size = m_Size == Vec2{} ? picture.Size() / kPixelsPerUnit : m_Size;
    return {-m_Pivot.x * size.x, -m_Pivot.y * size.y, size.x, size.y};
}

void SpriteRenderer::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const PictureRef& picture = GetPicture();
    if (!picture) return;
    const Rect target = Target(*picture);
    const Affine place = worldToCanvas * Place();
    if (m_Border > 0)
        DrawNineSlice(batch, *picture, place, target, m_Border, m_Color);
    else
        batch.Quad(*picture, place, target, m_Color);
}
