#include "engine/figures/Scenery.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawnPictures.h"
#include "engine/figures/Figure.h"
#include "engine/figures/Level.h"

REFLECT_COMPONENT(Scenery, Renderer, FIELDS(m_Level), METHODS())
REFLECT_COMPONENT(GroundBlock, Renderer, FIELDS(m_Size, m_Turf, m_Soil), METHODS())

using figures::Level;

namespace {

constexpr float kUsualHeight = 3.3f; // of the camera above the ground, for which layers are placed
constexpr float kClimb = 0.4f;       // how far the distance follows a climbing camera
constexpr Color kLine = Color::Hex(0x2b1d33);
constexpr float kLineWidth = 0.03f;
constexpr float kTuftBrightness = 0.88f; // of its picture, which the turf's colour tints

// The same number between 0 and 1 for the same place, so that scenery needs no memory.
float Chance(std::uint32_t seed, int index, std::uint32_t question) {
    std::uint32_t h = seed * 2654435761u ^ static_cast<std::uint32_t>(index) * 2246822519u ^ question * 3266489917u;
    h = (h ^ h >> 15) * 2246822519u;
    h = (h ^ h >> 13) * 3266489917u;
    return static_cast<float>((h ^ h >> 16) >> 8) / (1 << 24);
}

// Draws pictures and areas given in world units.
class Brush {
public:
    Brush(Batch& batch, const Affine& toCanvas) : m_Batch(batch), m_ToCanvas(toCanvas) {}

    void Fill(Rect area, Color top, Color bottom) const { m_Batch.GradientQuad(*m_White, Corners(area), top, bottom); }
    void Fill(Rect area, Color color) const { Fill(area, color, color); }
    void Prop(const std::string& name, Vec2 at, Vec2 scale, Color color) const {
        if (const DrawnPictures::Drawn* prop = DrawnPictures::Find("prop/" + name))
            m_Batch.Quad(*prop->picture, Placed(at, scale), prop->area, color);
    }
    // The middle of a picture, so that several make an endless row.
    void Strip(const std::string& name, Vec2 at, Vec2 scale, float width, Color color) const {
        const DrawnPictures::Drawn* prop = DrawnPictures::Find("prop/" + name);
        if (!prop) return;
        const Rect area = prop->area;
        const Rect part{(-width / 2 - area.x) / area.w, 0, width / area.w, 1};
        m_Batch.Quad(*prop->picture, Placed(at, scale), {-width / 2, area.y, width, area.h}, color, part);
    }

private:
    Affine Placed(Vec2 at, Vec2 scale) const {
        const Vec2 unit = scale * kShapeUnit;
        return m_ToCanvas * Affine{unit.x, 0, 0, unit.y, at.x, at.y};
    }
    std::array<Vec2, 4> Corners(Rect a) const {
        return {m_ToCanvas.Point({a.x, a.y}), m_ToCanvas.Point({a.Right(), a.y}),
                m_ToCanvas.Point({a.Right(), a.Top()}), m_ToCanvas.Point({a.x, a.Top()})};
    }

    Batch& m_Batch;
    Affine m_ToCanvas;
    PictureRef m_White = Picture::White();
};

void DrawSky(const Brush& brush, const Level& level, Rect view) {
    for (std::size_t i = 0; i + 1 < level.sky.size(); i++) {
        const auto &upper = level.sky[i], &lower = level.sky[i + 1];
        const float height = (lower.at - upper.at) * view.h;
        brush.Fill({view.x, view.Top() - lower.at * view.h, view.w, height}, upper.color, lower.color);
    }
}

void DrawDisc(const Brush& brush, const Level::Disc& disc, Vec2 middle) {
    constexpr float kDiscPicture = 50 * kShapeUnit; // its radius
    for (const float glow : {2.05f, 1.7f, 1.35f, 1.0f}) {
        const float scale = disc.radius / kDiscPicture * glow;
        brush.Prop("disc", middle + disc.center, {scale, scale}, disc.color.WithAlpha(glow > 1 ? 0.13f : 1));
    }
}

// Pictures at uneven distances, for ever in both directions.
void DrawLayer(const Brush& brush, const Level::Layer& layer, Rect view) {
    const Vec2 camera = view.Center();
    const Vec2 shift{camera.x * (1 - layer.scroll), (camera.y - kUsualHeight) * (1 - layer.scroll) * kClimb};
    const float step = (layer.gap.x + layer.gap.y) / 2, unevenness = (layer.gap.y - layer.gap.x) / 2, reach = 5;
    const float light = 0.12f + 0.3f * std::min(1.0f, layer.scroll * 2);
    const Color lit = Color::Lerp(layer.color, {1, 0.9f, 0.75f}, light);
    const int first = static_cast<int>(std::floor((view.x - shift.x - reach) / step));
    const int last = static_cast<int>(std::ceil((view.Right() - shift.x + reach) / step));
    for (int i = first; i <= last; i++) {
        const Vec2 at = Vec2{i * step + (Chance(layer.seed, i, 0) - 0.5f) * unevenness, layer.y} + shift;
        const float scale = Lerp(layer.scale.x, layer.scale.y, Chance(layer.seed, i, 1));
        const auto kind =
            static_cast<std::size_t>(Chance(layer.seed, i, 2) * static_cast<float>(layer.pictures.size()));
        const Vec2 mirrored{Chance(layer.seed, i, 3) < 0.5f ? -scale : scale, scale};
        brush.Prop(layer.pictures[kind], at + Vec2{-0.02f, 0.035f}, mirrored, lit);
        brush.Prop(layer.pictures[kind], at, mirrored, layer.color);
    }
    const float ground = layer.y + shift.y + 0.01f;
    if (!layer.isFloating && ground > view.y)
        brush.Fill({view.x, view.y, view.w, ground - view.y}, layer.color, layer.color * Color{0.8f, 0.8f, 0.85f});
}

Color Brighter(Color color, float by) { return color * Color{by, by, by}; }

void DrawStones(const Brush& brush, const GroundBlock& block, std::uint32_t seed) {
    const Vec2 size = block.m_Size;
    const Color color = Brighter(block.m_Soil, 1.2f);
    for (int i = 0; i < size.x / 0.65f; i++) {
        const Vec2 at{(Chance(seed, i, 0) - 0.5f) * (size.x - 0.5f),
                      size.y / 2 - Lerp(0.4f, size.y - 0.15f, Chance(seed, i, 1))};
        const float scale = Lerp(0.4f, 1.15f, Chance(seed, i, 2));
        brush.Prop("stone", at, {scale, scale}, color.WithAlpha(Lerp(0.35f, 0.8f, Chance(seed, i, 3))));
    }
}

void DrawTurf(const Brush& brush, const GroundBlock& block, std::uint32_t seed) {
    constexpr float kCapWidth = 68; // units of its picture, from tooth to tooth
    const Vec2 size = block.m_Size;
    const int caps = std::max(1, static_cast<int>(std::lround(size.x / 0.95f)));
    const float width = size.x / caps, scale = width / kCapWidth / kShapeUnit;
    for (int i = 0; i < caps; i++)
        brush.Strip("cap", {(i + 0.5f) * width - size.x / 2, size.y / 2}, {scale, 0.77f}, kCapWidth, block.m_Turf);
    brush.Fill({-size.x / 2, size.y / 2 - 0.04f, size.x, 0.04f}, Brighter(block.m_Turf, 1.2f));
    for (int i = 0; i < size.x / 1.25f; i++) {
        const Vec2 at{(Chance(seed, i, 4) - 0.5f) * (size.x - 0.3f), size.y / 2 - 0.01f};
        const float tuft = Lerp(0.55f, 0.95f, Chance(seed, i, 5));
        const Vec2 mirrored{Chance(seed, i, 6) < 0.5f ? -tuft : tuft, tuft};
        brush.Prop("tuft", at, mirrored, Brighter(block.m_Turf, 1.2f / kTuftBrightness));
    }
}

}

// ---- the distance

void Scenery::OnCreate() {
    if (!m_Level.empty()) SetLevel(m_Level);
}

void Scenery::SetLevel(const Text& name) {
    m_Level = name;
    const Level* look = Level::Find(name);
    if (!look) Log::Warning("There is no level '" + name + "'");
    Show(look ? *look : Level());
}

void Scenery::Show(const Level& look) {
    m_Look = std::make_shared<const Level>(look);
    GetObject()->EachChild([](Object& child) { Object::Destroy(&child); });
    for (const Rect& area : m_Look->blocks) {
        auto* block = Object::Create("block", GetObject())->AddComponent<GroundBlock>();
        block->GetObject()->SetLocalPosition(area.Center());
        block->m_Size = area.Size();
        block->m_Turf = m_Look->turf;
        block->m_Soil = m_Look->soil;
    }
    for (const Level::Prop& prop : m_Look->props) {
        auto* sprite = Object::Create(prop.picture, GetObject())->AddComponent<SpriteRenderer>();
        sprite->GetObject()->SetLocalPosition(prop.at - Vec2{0, kLineWidth});
        sprite->GetObject()->SetLocalScale(prop.scale);
        sprite->m_Picture = "prop/" + prop.picture;
        sprite->m_Pivot = {0.5f, 0};
        sprite->m_SortingOrder = -90;
    }
}

void Scenery::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const Camera* camera = Camera::Main();
    if (!m_Look || !camera) return;
    const Rect view = camera->DrawnView();
    const Brush brush(batch, worldToCanvas);
    DrawSky(brush, *m_Look, view);
    for (const Level::Disc& disc : m_Look->discs) DrawDisc(brush, disc, view.Center());
    for (const Level::Layer& layer : m_Look->layers) DrawLayer(brush, layer, view);
    const Level::Haze& haze = m_Look->haze;
    brush.Fill({view.x, haze.bottom, view.w, haze.top - haze.bottom}, haze.color.WithAlpha(0), haze.color);
}

// ---- the ground

void GroundBlock::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const Brush brush(batch, worldToCanvas * GetObject()->ToDrawn());
    const float left = -m_Size.x / 2, top = m_Size.y / 2;
    const auto seed = static_cast<std::uint32_t>(std::lround(std::abs(Position().x) * 31 + std::abs(Position().y)));
    const Rect area{left, -top, m_Size.x, m_Size.y};
    brush.Fill({area.x - kLineWidth, area.y - kLineWidth, area.w + 2 * kLineWidth, area.h + 2 * kLineWidth}, kLine);
    brush.Fill(area, m_Soil, m_Soil * Color{0.62f, 0.6f, 0.74f});

    if (m_Size.y > 0.7f) DrawStones(brush, *this, seed);
    DrawTurf(brush, *this, seed);
}
