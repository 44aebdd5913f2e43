/*
 * Paints boxes and rings as quads textured with small coverage masks. A box method puts its
 * rectangle on whole pixels, gets a mask for its shape and radius from Mask, and hands both to
 * NineSlice, which keeps the corners and stretches the middle. Masks are painted on first use and
 * kept in a module of the World, so all brushes share them. The batch is held by reference and
 * must outlive the brush.
 */
#include "engine/ui/widgets/Brush.h"

#include "engine/core/World.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shapes.h"

namespace {

struct Masks {
    std::map<std::tuple<float (*)(Vec2, int, int), int, int>, PictureRef> all; // by radius and blur in pixels
};

// The corner circles, and the one pixel between them that is stretched.
float FromCorner(Vec2 fromCenter) {
    // Half a pixel is taken off on both axes, so the middle row and column count as lying at the
    // centre.
    return Vec2{std::max(0.0f, std::abs(fromCenter.x) - 0.5f), std::max(0.0f, std::abs(fromCenter.y) - 0.5f)}.Length();
}
// Falls by 1 for each pixel outwards and is 0.5 at the radius itself, which gives a smooth rim one
// pixel wide. Mask clamps the rest.
float RoundCoverage(Vec2 fromCenter, int radius, int) { return radius - FromCorner(fromCenter) + 0.5f; }
float SoftCoverage(Vec2 fromCenter, int radius, int blur) {
    // With radius 4 and blur 2, t is 1 up to a distance of 2, 0.5 at 4 and 0 from 6 on. The blur
    // must not be 0.
    const float t = Clamp01((blur - FromCorner(fromCenter) + radius) / (2.0f * blur));
    return t * t * (3 - 2 * t);
}

float EdgeCoverage(Vec2 fromCenter, int radius, int) {
    const float t = FromCorner(fromCenter) / static_cast<float>(radius);
    return t * t;
}

Rect Grown(Rect r, float by) { return {r.x - by, r.y - by, r.w + 2 * by, r.h + 2 * by}; }

}

Brush::Brush(Batch& batch, const Affine& place, Color tint)
    : m_Batch(batch), m_Place(place), m_Tint(tint), m_PixelsPerUnit(Screen::Pixels().y / Screen::Canvas().y) {}

int Brush::Pixels(float units) const { return static_cast<int>(std::lround(units * m_PixelsPerUnit)); }

// Boxes that aren't turned or scaled begin and end on whole pixels.
Rect Brush::OnPixels(Rect r) const {
    if (m_Place.a != 1 || m_Place.b != 0 || m_Place.c != 0 || m_Place.d != 1) return r;
    const auto snap = [&](float v, float origin) {
        // The origin is added so that rounding happens on the canvas, not within the box. At 1.5
        // pixels per unit an edge at 3 lies at 4.5 pixels and moves to 5, which is 3.33 units.
        return std::round((v + origin) * m_PixelsPerUnit) / m_PixelsPerUnit - origin;
    };
    const float x = snap(r.x, m_Place.tx), y = snap(r.y, m_Place.ty);
    // Both sides are rounded rather than the size, so boxes that share an edge still meet.
    return {x, y, snap(r.Right(), m_Place.tx) - x, snap(r.Top(), m_Place.ty) - y};
}

Rect Brush::Inside(Rect outer, float edge) const {
    return Grown(OnPixels(outer), -std::max(1.0f, std::round(edge * m_PixelsPerUnit)) / m_PixelsPerUnit);
}

PictureRef Brush::Mask(int radius, int blur, Coverage coverage) const {
    // A reference to the map's entry, which is created empty on the first request, so filling it
    // below also stores the mask.
    PictureRef& mask = World::Get().Module<Masks>().all[{coverage, radius, blur}];
    if (mask) return mask;
    // Odd, so that there is exactly one middle pixel to stretch: radius 4 and blur 2 give 17, two
    // margins of 8 and one between.
    const int size = 2 * (radius + 2 * blur) + 1;
    const Vec2 center{size / 2.0f, size / 2.0f};
    const ::Pixels pixels = PaintMask(size, size, [&](Vec2 p) { return Clamp01(coverage(p - center, radius, blur)); });
    mask = Picture::FromPixels(size, size, pixels.argb);
    return mask;
}

void Brush::NineSlice(Rect rect, int marginPixels, const Picture& mask, Color top, Color bottom) {
    const float size = mask.Size().x;
    const float wanted = static_cast<float>(marginPixels) / m_PixelsPerUnit;
    // In a box smaller than two margins the corners shrink to half of it instead of overlapping.
    const float aside = std::min(wanted, rect.w / 2), above = std::min(wanted, rect.h / 2);
    const float xs[] = {rect.x, rect.x + aside, rect.Right() - aside, rect.Right()};
    const float ys[] = {rect.y, rect.y + above, rect.Top() - above, rect.Top()};
    const float corner = marginPixels / size;
    // The middle part has no length in the mask: it reads the centre pixel across the whole
    // stretch.
    const struct { float from, length; } parts[] = {{0, corner}, {0.5f, 0}, {1 - corner, corner}};
    const auto colorAt = [&](float y) {
        // Colours follow the height within the whole box, so the gradient runs on through all
        // three rows.
        return Color::Lerp(bottom, top, rect.h > 0 ? (y - rect.y) / rect.h : 0) * m_Tint;
    };
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            const float left = xs[column], right = xs[column + 1], low = ys[row], high = ys[row + 1];
            // Drops parts without area; with a margin of 0, as in Fill, just the middle one is
            // left.
            if (right <= left || high <= low) continue;
            m_Batch.GradientQuad(mask,
                                 {m_Place.Point({left, low}), m_Place.Point({right, low}), m_Place.Point({right, high}),
                                  m_Place.Point({left, high})},
                                 colorAt(high), colorAt(low),
                                 {parts[column].from, parts[row].from, parts[column].length, parts[row].length});
        }
}

void Brush::Fill(Rect rect, Color top, Color bottom) {
    NineSlice(OnPixels(rect), 0, *Mask(1, 0, RoundCoverage), top, bottom);
}
void Brush::Round(Rect rect, float radius, Color top, Color bottom) {
    rect = OnPixels(rect);
    const int pixels = std::max(1, Pixels(std::min({radius, rect.w / 2, rect.h / 2})));
    NineSlice(rect, pixels, *Mask(pixels, 0, RoundCoverage), top, bottom);
}
void Brush::Shadow(Rect rect, float radius, float blur, float drop, float opacity) {
    // At least one pixel, because SoftCoverage divides by it.
    const int r = Pixels(radius), soft = std::max(1, Pixels(blur));
    const Color color = Color::Hex(0x040812, opacity);
    rect = Grown(OnPixels({rect.x, rect.y - drop, rect.w, rect.h}), soft / m_PixelsPerUnit);
    // The margin equals the one built into the mask's size, so corners are shown pixel for pixel.
    NineSlice(rect, r + 2 * soft, *Mask(r, soft, SoftCoverage), color, color);
}

void Brush::Edges(Rect rect, float width, Color color) {
    const int pixels = std::max(1, Pixels(width));
    NineSlice(OnPixels(rect), pixels, *Mask(pixels, 0, EdgeCoverage), color, color);
}

void Brush::Ring(Rect rect, float width, float part, Color color) {
    constexpr int kPieces = 48;                                                       // of a whole round
    const PictureRef across = Mask(std::max(1, Pixels(width / 2)), 0, RoundCoverage); // its middle column
    const Vec2 center = rect.Center();
    const float outer = std::min(rect.w, rect.h) / 2;
    const auto at = [&](float turn, float radius) {
        // Turn 0 points to 90 degrees, the top, and a quarter turn to 0 degrees, the right.
        return m_Place.Point(center + Vec2::FromAngle(90 - 360 * turn) * radius);
    };
    part = Clamp01(part);
    for (int i = 0; i < kPieces; i++) {
        // The last piece ends exactly at the part: 0.3 of a round is 14 whole pieces and 0.4 of
        // another.
        const float from = static_cast<float>(i) / kPieces, to = std::min(part, static_cast<float>(i + 1) / kPieces);
        if (from >= to) return;
        // Reads the mask's middle column from the inner to the outer rim, which softens both.
        m_Batch.Quad(*across, {at(from, outer - width), at(to, outer - width), at(to, outer), at(from, outer)},
                     color * m_Tint, {0.5f, 0, 0, 1});
    }
}
