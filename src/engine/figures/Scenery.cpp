/*
 * Shows a level: its ground, chasms and props become child objects that draw themselves, while
 * Draw paints the distance behind them straight from the level's data. SetLevel looks a level up
 * by name and passes it to Show, which keeps a copy as m_Look and makes the children anew. Draw
 * and Pictures both read m_Look, and do nothing before it is set.
 */
#include "engine/figures/Scenery.h"

#include "engine/draw/Camera.h"
#include "engine/figures/DistantPictures.h"
#include "engine/figures/Ground.h"
#include "engine/figures/SceneryBrush.h"

REFLECT_COMPONENT(Scenery, Renderer, FIELDS(m_Level), METHODS())

using namespace figures;

namespace {

constexpr float kUsualHeight = 3.3f; // of the camera above the ground, for which layers are placed
constexpr float kClimb = 0.4f;       // how far the distance follows a climbing camera

void DrawSky(const SceneryBrush& brush, const Level& level, Rect view) {
    // Each neighbouring pair of colours makes one band, so a single colour draws nothing. In a
    // view 8 high, 0.25 and 0.5 give a band 2 high whose lower edge lies 4 below the top.
    for (std::size_t i = 0; i + 1 < level.sky.size(); i++) {
        const auto &upper = level.sky[i], &lower = level.sky[i + 1];
        const float height = (lower.at - upper.at) * view.h;
        brush.Fill({view.x, view.Top() - lower.at * view.h, view.w, height}, upper.color, lower.color);
    }
}

void DrawDisc(const SceneryBrush& brush, const Level::Disc& disc, Vec2 middle) {
    // Placed from the middle of the view, so it stays put on the screen while the camera moves.
    brush.Prop(DistantPictures::Get().GlowingDisc(), middle + disc.center, {disc.radius, disc.radius}, disc.color);
}

// Pictures at uneven distances, for ever in both directions.
void DrawLayer(const SceneryBrush& brush, const Level::Layer& layer, Rect view) {
    const Vec2 camera = view.Center();
    // Scroll 1 gives no shift and the layer stays with the ground; at 0.3 a camera at x 10 shifts
    // it by 7. Upwards it follows only in part.
    const Vec2 shift{camera.x * (1 - layer.scroll), (camera.y - kUsualHeight) * (1 - layer.scroll) * kClimb};
    // A gap of 4 to 6 gives a step of 5 with each picture up to 0.5 off its place, so neighbours
    // are 4 to 6 apart. `reach` also draws those that stand just outside the view but stick into
    // it.
    const float step = (layer.gap.x + layer.gap.y) / 2, unevenness = (layer.gap.y - layer.gap.x) / 2, reach = 5;
    const int first = static_cast<int>(std::floor((view.x - shift.x - reach) / step));
    const int last = static_cast<int>(std::ceil((view.Right() - shift.x + reach) / step));
    // What a picture looks like follows from the seed and its index alone, so it stays the same as
    // the view moves over it. The last number given to Chance keeps offset, scale, choice,
    // mirroring and rise apart.
    for (int i = first; i <= last; i++) {
        const float height = layer.y + layer.rise * Chance(layer.seed, i, 4);
        const Vec2 at = Vec2{i * step + (Chance(layer.seed, i, 0) - 0.5f) * unevenness, height} + shift;
        const float scale = Lerp(layer.scale.x, layer.scale.y, Chance(layer.seed, i, 1));
        const std::string& picture = OneOf(layer.pictures, Chance(layer.seed, i, 2));
        const Vec2 mirrored{Chance(layer.seed, i, 3) < 0.5f ? -scale : scale, layer.isHanging ? -scale : scale};
        brush.Prop(DistantPictures::Get().Prop(layer, picture), at, mirrored, Color{});
    }
    // Both edges overlap the pictures' line by 0.01, so that no gap shows between them and the
    // filled space.
    const float ground = layer.y + shift.y + 0.01f, roof = ground - 0.02f;
    if (layer.isHanging)
        brush.Fill({view.x, roof, view.w, view.Top() - roof}, layer.color);
    else if (!layer.isFloating)
        brush.Fill({view.x, view.y, view.w, ground - view.y}, layer.color, layer.color * Color{0.8f, 0.8f, 0.85f});
}

}

void Scenery::OnCreate() {
    if (!m_Level.empty()) SetLevel(m_Level);
}

void Scenery::SetLevel(const Text& name) {
    m_Level = name;
    const Level* look = Level::Find(name);
    if (!look) Log::Warning("There is no level '" + name + "'");
    // A missing level is shown as an empty one, which also clears away the pieces of the last.
    Show(look ? *look : Level());
}

void Scenery::Show(const Level& look) {
    // A copy, so the caller's level may change or go afterwards.
    m_Look = std::make_shared<const Level>(look);
    GetObject()->EachChild([](Object& child) { Object::Destroy(&child); });
    for (const Level::Block& block : look.blocks)
        Object::Create("block", GetObject())->AddComponent<GroundBlock>()->Show(look, block);
    for (const Level::Chasm& chasm : look.chasms)
        Object::Create("chasm", GetObject())->AddComponent<ChasmView>()->Show(look, chasm);
    for (const Level::Prop& prop : look.props)
        Object::Create(prop.picture, GetObject())->AddComponent<SceneryProp>()->Show(prop);
}

// PaintAhead keeps what this names, so it has to cover whatever Draw may pick: every picture of a
// layer, as chance chooses among them.
std::vector<PictureRef> Scenery::Pictures() const {
    if (!m_Look) return {};
    DistantPictures& distant = DistantPictures::Get();
    std::vector<PictureRef> pictures;
    for (const Level::Layer& layer : m_Look->layers)
        for (const std::string& name : layer.pictures) pictures.push_back(distant.Prop(layer, name).picture);
    if (!m_Look->discs.empty()) pictures.push_back(distant.GlowingDisc().picture);
    return pictures;
}

void Scenery::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const Camera* camera = Camera::Main();
    if (!m_Look || !camera) return;
    const Rect view = camera->DrawnView();
    const SceneryBrush brush(batch, worldToCanvas);
    // From back to front: each layer covers the sky, the discs and the layers before it.
    DrawSky(brush, *m_Look, view);
    for (const Level::Disc& disc : m_Look->discs) DrawDisc(brush, disc, view.Center());
    for (const Level::Layer& layer : m_Look->layers) DrawLayer(brush, layer, view);
    const Level::Haze& haze = m_Look->haze;
    // The haze comes last and lies over the layers, from clear at its top to its full opacity at
    // the bottom; its heights are the world's, not the view's.
    brush.Fill({view.x, haze.bottom, view.w, haze.top - haze.bottom}, haze.color.WithAlpha(0), haze.color);
}
