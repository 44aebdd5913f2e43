/*
 * Draws scenery pieces into a batch from areas in world units, turning their corners into canvas
 * points with the affine kept in the brush. Pictures are looked up by name on each call, and a
 * name that isn't found draws nothing. Repeatable choices come from a hash instead of stored
 * state.
 */
#include "engine/figures/SceneryBrush.h"

namespace figures {

// The last shift leaves 24 bits, which a float holds exactly, so the result can be 0 but stays
// below 1.
float Chance(std::uint32_t seed, int index, std::uint32_t question) {
    std::uint32_t h = seed * 2654435761u ^ static_cast<std::uint32_t>(index) * 2246822519u ^ question * 3266489917u;
    h = (h ^ h >> 15) * 2246822519u;
    h = (h ^ h >> 13) * 3266489917u;
    return static_cast<float>((h ^ h >> 16) >> 8) / (1 << 24);
}

// The list must not be empty. With three pictures a chance of 0.7 gives 2.1, so index 2.
const std::string& OneOf(const std::vector<std::string>& pictures, float chance) {
    return pictures[static_cast<std::size_t>(chance * static_cast<float>(pictures.size()))];
}

void SceneryBrush::Fill(Rect area, Color top, Color bottom) const {
    if (area.w > 0 && area.h > 0) m_Batch.GradientQuad(*m_White, Corners(area), top, bottom);
}

void SceneryBrush::Prop(const std::string& name, Vec2 at, Vec2 scale, Color color) const {
    if (const DrawnPictures::Drawn* prop = DrawnPictures::Find("prop/" + name)) Prop(*prop, at, scale, color);
}

void SceneryBrush::Prop(const DrawnPictures::Drawn& prop, Vec2 at, Vec2 scale, Color color) const {
    const Vec2 unit = scale * kShapeUnit;
    if (prop.picture)
        m_Batch.Quad(*prop.picture, m_ToCanvas * Affine{unit.x, 0, 0, unit.y, at.x, at.y}, prop.area, color);
}

void SceneryBrush::Tile(const std::string& name, Rect part, Rect area, Color top, Color bottom, bool isMirrored) const {
    const DrawnPictures::Drawn* prop = DrawnPictures::Find("prop/" + name);
    if (!prop) return;
    const Rect all = prop->area;
    // A negative width swaps left and right: x 10 and width 4 become 14 and -4.
    if (isMirrored) area = {area.Right(), area.y, -area.w, area.h};
    m_Batch.GradientQuad(*prop->picture, Corners(area), top, bottom,
                         {(part.x - all.x) / all.w, (part.y - all.y) / all.h, part.w / all.w, part.h / all.h});
}

void SceneryBrush::Strip(const std::string& name, float left, float right, float y, Color color) const {
    constexpr float kWidth = 68, kUnit = 0.77f * kShapeUnit;
    const DrawnPictures::Drawn* prop = DrawnPictures::Find("prop/" + name);
    if (!prop) return;
    const Rect all = prop->area;
    // The height keeps its fixed scale, so a longer strip stretches sideways.
    Tile(name, {-kWidth / 2, all.y, kWidth, all.h}, {left, y + all.y * kUnit, right - left, all.h * kUnit}, color,
         color);
}

std::array<Vec2, 4> SceneryBrush::Corners(Rect a) const {
    return {m_ToCanvas.Point({a.x, a.y}), m_ToCanvas.Point({a.Right(), a.y}), m_ToCanvas.Point({a.Right(), a.Top()}),
            m_ToCanvas.Point({a.x, a.Top()})};
}

}
