/*
 * Draws a strip of distant scenery by spreading a layer's pictures evenly, then shifting, scaling
 * and mirroring each one by chance. OnStart looks the layer up by level name and index, and Draw
 * shows nothing without it. The chances are asked for by seed, picture index and purpose, not by
 * strip, which lets copies of a strip match.
 */
#include "ingame/race/LayerStrip.h"

#include "engine/figures/DistantPictures.h"
#include "engine/figures/SceneryBrush.h"

REFLECT_COMPONENT(LayerStrip, Renderer, FIELDS(m_Level, m_Layer, m_Width), METHODS())

using namespace figures;

namespace {
constexpr float kOverlap = 0.03f; // with the next copy, and with the ground
}

void LayerStrip::OnStart() {
    const Level* level = Level::Find(m_Level);
    if (!level) return; // the template alone names none
    m_Look = &level->layers.at(static_cast<std::size_t>(m_Layer));
    for (const std::string& picture : m_Look->pictures) DistantPictures::Get().Prop(*m_Look, picture); // painted ahead
}

void LayerStrip::Draw(Batch& batch, const Affine& worldToCanvas) const {
    if (!m_Look) return;
    const Level::Layer& layer = *m_Look;
    const SceneryBrush brush(batch, worldToCanvas * GetObject()->ToDrawn());
    // A whole number of pictures has to fill the width. For 45 wide and gaps of 4 to 6 there are
    // 90 / 10 = 9, each 5 apart; the unevenness of 1 shifts each by up to 0.5 either way, so
    // neighbours stay 4 to 6 apart.
    const float count = std::max(1.0f, std::round(2 * m_Width / (layer.gap.x + layer.gap.y))), step = m_Width / count;
    const float unevenness = (layer.gap.y - layer.gap.x) / 2;
    for (int i = 0; i < static_cast<int>(count); i++) {
        const float x = (static_cast<float>(i) + 0.5f) * step + (Chance(layer.seed, i, 0) - 0.5f) * unevenness;
        const float scale = Lerp(layer.scale.x, layer.scale.y, Chance(layer.seed, i, 1));
        const std::string& picture = OneOf(layer.pictures, Chance(layer.seed, i, 2));
        const Vec2 mirrored{Chance(layer.seed, i, 3) < 0.5f ? -scale : scale, scale};
        const Vec2 at{x, layer.y + layer.rise * Chance(layer.seed, i, 4)};
        brush.Prop(DistantPictures::Get().Prop(layer, picture), at, mirrored, Color{});
    }
    // Fills the ground below the pictures from just under 0 to just over layer.y; a floating layer
    // has none.
    if (!layer.isFloating && layer.y > 0)
        brush.Fill({0, -kOverlap, m_Width + kOverlap, layer.y + 2 * kOverlap}, layer.color);
}
