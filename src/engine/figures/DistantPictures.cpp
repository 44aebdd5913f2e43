/*
 * Makes one picture for each look of a distant prop and one for a glowing disc, and keeps them for
 * later calls. Prop looks in its map first and has Lit build a tinted picture with a light rim
 * when the look is new; GlowingDisc does the same with a single stored picture. The painting is
 * wrapped in lambdas given to a Recipe, and these hold copies of what they need.
 */
#include "engine/figures/DistantPictures.h"

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Painters.h"

namespace figures {

namespace {

constexpr Vec2 kRim{0.02f, 0.035f}; // to the left and upwards, in the world
constexpr Color kSunlight{1, 0.9f, 0.75f};
constexpr int kDiscPixels = 512;
constexpr float kGlowRadius = 2.05f; // of a disc's own

// The picture in one colour, over itself in another that shows at its upper left.
Pixels WithRim(const Pixels& source, Color color, Color lit, int left, int up) {
    const auto at = [&](int x, int y) {
        // Pixels outside the source are clear, which lets both shifted copies be read over the
        // whole larger picture.
        if (x < 0 || y < 0 || x >= source.width || y >= source.height) return Color{0, 0, 0, 0};
        const std::uint32_t pixel = source.argb[static_cast<std::size_t>(y) * source.width + x];
        return Color::Hex(pixel & 0xffffff, static_cast<float>(pixel >> 24) / 255);
    };
    Pixels both{source.width + left, source.height + up, {}};
    both.argb.reserve(static_cast<std::size_t>(both.width) * both.height);
    for (int y = 0; y < both.height; y++)
        for (int x = 0; x < both.width; x++) {
            // The tinted copy sits left pixels to the right and up pixels down, the lit one stays
            // at the corner. With 2 and 3, source pixel (0, 0) lands at (2, 3) in the tint and at
            // (0, 0) in the light.
            const Color above = at(x - left, y - up) * color, below = at(x, y) * lit;
            const float alpha = above.a + below.a * (1 - above.a);
            // Mixes colours by the upper copy's share of the joint alpha: 0.5 over 0.5 gives 0.75,
            // and a share of 0.67. Clear pixels skip the division by zero.
            both.argb.push_back(alpha > 0 ? ToArgb(Color::Lerp(below, above, above.a / alpha).WithAlpha(alpha)) : 0);
        }
    return both;
}

DrawnPictures::Drawn Lit(const DrawnPictures::Drawn& prop, Color color, float light, float scale) {
    // The prop's picture has to be an AtlasPicture, and scale above 0, as it divides the rim
    // below.
    const auto source = std::static_pointer_cast<const AtlasPicture>(prop.picture);
    const float pixel = prop.area.w / source->Size().x; // in the units of its shapes
    const Vec2 exact = kRim / (scale * kShapeUnit * pixel);
    // Whole pixels, since WithRim shifts by whole ones. The upper edge keeps at least one pixel,
    // while the left one may round to none.
    const Vec2 rim{std::round(exact.x), std::max(1.0f, std::round(exact.y))};
    const auto paint = [=] {
        return PaintJob::Layers(WithRim(source->PaintNow(), color, Color::Lerp(color, kSunlight, light),
                                        static_cast<int>(rim.x), static_cast<int>(rim.y)));
    };
    // The area grows to the left and upwards by the rim, so the prop itself stays in its place. At
    // 0.5 units a pixel, a rim of 2 by 3 moves x by 1 and adds 1 to the width and 1.5 to the
    // height.
    const Rect area = prop.area;
    return {std::make_shared<AtlasPicture>(source->Size() + rim, std::make_shared<Recipe>(paint)),
            {area.x - rim.x * pixel, area.y, area.w + rim.x * pixel, area.h + rim.y * pixel}};
}

float DiscCoverage(Vec2 point) {
    constexpr float kMiddle = kDiscPixels / 2.0f, kRadius = (kMiddle - 1) / kGlowRadius;
    const float distance = Vec2::Distance(point, {kMiddle, kMiddle});
    float through = 1;
    // Three rings let 87% through, the disc itself nothing; the 0.5 softens each edge over one
    // pixel. Between the rings 1.35 and 1.7 two lie over each other: 1 - 0.87 * 0.87 = 0.24.
    for (const float ring : {kGlowRadius, 1.7f, 1.35f, 1.0f})
        through *= 1 - Clamp01(ring * kRadius - distance + 0.5f) * (ring > 1 ? 0.13f : 1);
    return 1 - through;
}

}

const DrawnPictures::Drawn& DistantPictures::Prop(const Level::Layer& layer, const std::string& name) {
    // Light grows with the scroll and stops at 0.42 from a scroll of 0.5 on; a scroll of 0.25
    // gives 0.27.
    const float light = 0.12f + 0.3f * std::min(1.0f, layer.scroll * 2), scale = (layer.scale.x + layer.scale.y) / 2;
    const auto [found, isNew] = m_Props.try_emplace({name, layer.color.r, layer.color.g, layer.color.b, light, scale});
    // Searched for once per look. A missing prop leaves its empty entry in the map, so later calls
    // return that without searching again.
    const DrawnPictures::Drawn* prop = isNew ? DrawnPictures::Find("prop/" + name) : nullptr;
    if (prop && prop->picture && scale > 0) found->second = Lit(*prop, layer.color, light, scale);
    return found->second;
}

const DrawnPictures::Drawn& DistantPictures::GlowingDisc() {
    if (m_Disc.picture) return m_Disc;
    // Half the side of the picture in shape units. The glow fills the picture, which leaves the
    // disc a radius of about 1 in the world.
    constexpr float kReach = kGlowRadius / kShapeUnit;
    const auto paint = [] { return PaintJob::Layers(PaintMask(kDiscPixels, kDiscPixels, DiscCoverage)); };
    return m_Disc = {std::make_shared<AtlasPicture>(Vec2{kDiscPixels, kDiscPixels}, std::make_shared<Recipe>(paint)),
                     {-kReach, -kReach, 2 * kReach, 2 * kReach}};
}

}
