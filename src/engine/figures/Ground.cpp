/*
 * Draws the still parts of a level: its blocks of ground, its chasms and its props. Show takes
 * over what is needed from the level, with colours, sorting order and free sides worked out once;
 * Draw then paints what the camera sees. It must have been shown before it is drawn. A block is
 * painted in the map's coordinates by a painter that lives for one Draw, and patterns hang on
 * places in the map, so they hold still while the view moves.
 */
#include "engine/figures/Ground.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawnPictures.h"
#include "engine/figures/SceneryBrush.h"

REFLECT_COMPONENT(GroundBlock, Renderer, FIELDS(), METHODS())
REFLECT_COMPONENT(ChasmView, Renderer, FIELDS(), METHODS())
REFLECT_COMPONENT(SceneryProp, SpriteRenderer, FIELDS(), METHODS())

using namespace figures;
using Kind = Level::Block::Kind;

namespace {

// Enemies rise at -101: behind the ground, before what is behind it.
constexpr int kWallOrder = -120, kFarPropOrder = -110, kGroundOrder = -100, kChasmOrder = -95, kPropOrder = -90,
              kPlatformOrder = -85;
constexpr Color kLine = Color::Hex(0x2b1d33);
constexpr float kLineWidth = 0.035f;
constexpr float kDarkest = -5;           // the ground darkens from the road down to here
constexpr float kTuftBrightness = 0.88f; // of its picture, which the top's colour tints
constexpr float kTouching = 0.01f;
constexpr const char* kBrace = "brace";

// Below 1 it darkens.
Color Brighter(Color color, float by) { return color * Color{by, by, by}; }

// Without an overlap the size comes out negative: 0 to 2 and 5 to 8 give x = 5 and w = -3. Callers
// that need a real area have to check first.
Rect Common(Rect a, Rect b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.Right(), b.Right()) - x, std::min(a.Top(), b.Top()) - y};
}

// Calls f with the number and the start of each cell of this size that lies between the two.
template <class F>
void EachCell(float from, float to, float size, const F& f) {
    // Cells are counted from the map's zero, not from the start given, so the first one may begin
    // before it. From 3 to 6 with size 1.25 the numbers are 2, 3 and 4, at 2.5, 3.75 and 5.
    for (int i = static_cast<int>(std::floor(from / size)); static_cast<float>(i) * size < to; i++)
        f(i, static_cast<float>(i) * size);
}

// Patterns follow the map's places, not the block's, so that neighbours continue each other.
class BlockPainter {
public:
    BlockPainter(const SceneryBrush& brush, const Level::Block& block, Rect view, Color top, Color body)
        : m_Brush(brush),
          m_Surface(block.surface),
          m_Area(block.area),
          m_Seen(Common(block.area, view)),
          m_Top(top),
          m_Body(body) {}

    // Splits the area where the shade starts and stops changing, since a fill blends evenly from
    // top to bottom. Seen from -8 to 2, the bands are -8 to -5, -5 to 0 and 0 to 2. If it lies
    // wholly above the road, the lower two have no height. The block must be in view, as clamp
    // needs its limits in order.
    void Body() const {
        const float road = std::clamp(0.0f, m_Seen.y, m_Seen.Top()), deep = std::clamp(kDarkest, m_Seen.y, road);
        for (const auto& [from, to] : {std::pair{m_Seen.y, deep}, {deep, road}, {road, m_Seen.Top()}})
            m_Brush.Fill({m_Seen.x, from, m_Seen.w, to - from}, BodyAt(to), BodyAt(from));
        Joints();
        if (!m_Surface.specks.empty()) Specks();
    }

    void Sides(GroundBlock::Side left, GroundBlock::Side right) const {
        m_Brush.Fill({m_Area.x - kLineWidth, left.from, kLineWidth, left.to - left.from}, kLine);
        m_Brush.Fill({m_Area.Right(), right.from, kLineWidth, right.to - right.from}, kLine);
    }
    // Broken rock, or the corner stones of what was built.
    void Flanks(GroundBlock::Side left, GroundBlock::Side right) const {
        if (m_Surface.flank.empty()) return;
        Flank(m_Area.x, left, -1);
        Flank(m_Area.Right(), right, 1);
    }
    void TopAndBottom() const {
        // Wider by a line on both ends, to close the corners with the side lines, which lie
        // outside the block too.
        for (const float y : {m_Area.y - kLineWidth, m_Area.Top()})
            m_Brush.Fill({m_Seen.x - kLineWidth, y, m_Seen.w + 2 * kLineWidth, kLineWidth}, kLine);
    }

    void Top() const {
        constexpr float kShine = 0.04f;
        Row(m_Surface.edge, m_Top);
        m_Brush.Fill({m_Seen.x, m_Area.Top() - kShine, m_Seen.w, kShine}, Brighter(m_Top, 1.2f));
        // Divided by the picture's own brightness, so that the tufts come out like the shine: 1.2
        // / 0.88 is about 1.36, and 0.88 of that is 1.2 again.
        Scatter(m_Surface.tufts, m_Area.Top() - 0.01f, Brighter(m_Top, 1.2f / kTuftBrightness));
    }
    void Crest() const { Row(m_Surface.crest, BodyAt(m_Area.Top())); }
    void Fringe() const { Scatter(m_Surface.fringe, m_Area.y, Brighter(m_Body, 1 / kTuftBrightness)); }

    // Goes by the whole block, not by what is seen of it, so the posts keep their places and can
    // be drawn while the block itself is out of view.
    void Posts(float floor) const {
        constexpr float kInset = 0.35f, kWidth = 0.14f, kFarthest = 3.2f;
        const float span = m_Area.w - 2 * kInset, height = m_Area.y - floor;
        // Rounded up, so no gap is wider than the limit: a block 8 wide has a span of 7.3, which
        // makes 3 gaps of about 2.43 and 4 posts.
        const int gaps = static_cast<int>(std::ceil(span / kFarthest));
        for (int i = 0; i <= gaps; i++) {
            const float x = m_Area.x + kInset + span * static_cast<float>(i) / static_cast<float>(gaps);
            m_Brush.Fill({x - kWidth / 2, floor, kWidth, height}, Brighter(m_Body, 0.6f), Brighter(m_Body, 0.8f));
            m_Brush.Prop(kBrace, {x, m_Area.y}, {1, 1}, Brighter(m_Body, 0.6f));
        }
    }

private:
    Color BodyAt(float y) const {
        // Zero at the road and above, as y / -5 is then not positive; half way at -2.5 and full
        // from -5 down.
        return Color::Lerp(m_Body, m_Body * Color{0.55f, 0.53f, 0.68f}, Clamp01(y / kDarkest));
    }

    void Row(const std::string& picture, Color color) const {
        if (picture.empty()) return;
        // Stretches the pieces so that a whole number fits, and at least one: a width of 2.4 takes
        // 3 pieces of 0.8. They count from the block's left end, unlike the other patterns, so
        // that the row ends where the block does.
        const float width = m_Area.w / std::max(1.0f, std::round(m_Area.w / 0.95f));
        // The small cut keeps a further piece from starting right at the block's end.
        EachCell(m_Seen.x - m_Area.x, m_Seen.Right() - m_Area.x - kTouching, width, [&](int, float x) {
            m_Brush.Strip(picture, m_Area.x + x, m_Area.x + x + width, m_Area.Top(), color);
        });
    }

    void Scatter(const std::vector<std::string>& pictures, float y, Color color) const {
        constexpr float kCell = 1.25f, kMargin = 0.2f;
        if (pictures.empty()) return;
        // Depends on the height alone, so neighbours of the same height continue one pattern and
        // rows at other heights differ.
        const auto seed = static_cast<std::uint32_t>(std::lround(std::abs(y) * 10));
        EachCell(m_Seen.x, m_Seen.Right(), kCell, [&](int i, float start) {
            const float x = start + Chance(seed, i, 0) * kCell, scale = Lerp(0.55f, 1, Chance(seed, i, 1));
            // Too near the block's end, it would stick out over the side.
            if (x < m_Area.x + kMargin || x > m_Area.Right() - kMargin) return;
            m_Brush.Prop(OneOf(pictures, Chance(seed, i, 2)), {x, y},
                         {Chance(seed, i, 3) < 0.5f ? -scale : scale, scale}, color);
        });
    }

    void Flank(float x, GroundBlock::Side free, float side) const {
        constexpr float kPiece = 2, kRim = 0.05f;
        const auto seed = static_cast<std::uint32_t>(std::lround(std::abs(x) * 10));
        EachCell(std::max(free.from, m_Seen.y), std::min(free.to, m_Seen.Top()) - kTouching, kPiece,
                 [&](int i, float y) {
                     // Cut by the free side, not by the view, so a piece keeps its shape while the
                     // camera moves. A side free from 1 to 5 gets pieces from 1 to 2, 2 to 4 and 4
                     // to 5, the outer two squeezed to half their height.
                     const float low = std::max(y, free.from), high = std::min(y + kPiece, free.to);
                     const std::string& picture = OneOf(m_Surface.flank, Chance(seed, i, 0));
                     const Vec2 size{side, (high - low) / kPiece};
                     // The same picture in the line's colour, a little outwards and down, shows as
                     // an outline behind the next one.
                     m_Brush.Prop(picture, {x + side * kRim, low - kLineWidth}, size, kLine);
                     m_Brush.Prop(picture, {x, low}, size, Brighter(BodyAt(y), 1.08f));
                 });
    }

    void Specks() const {
        constexpr float kCell = 1.3f, kMargin = 0.35f;
        const Rect inner{m_Area.x + kMargin, m_Area.y + kMargin, m_Area.w - 2 * kMargin, m_Area.h - 2 * kMargin};
        EachCell(m_Seen.y, m_Seen.Top(), kCell, [&](int row, float y) {
            const auto seed = static_cast<std::uint32_t>(row);
            EachCell(m_Seen.x, m_Seen.Right(), kCell, [&](int i, float x) {
                const Vec2 at = Vec2{x, y} + Vec2{Chance(seed, i, 0), Chance(seed, i, 1)} * kCell;
                if (!inner.Contains(at)) return;
                const float scale = Lerp(0.5f, 1.3f, Chance(seed, i, 2));
                m_Brush.Prop(OneOf(m_Surface.specks, Chance(seed, i, 4)), at, {scale, scale},
                             Brighter(BodyAt(at.y), Chance(seed, i, 3) < 0.6f ? 1.16f : 0.84f));
            });
        });
    }

    void Joints() const {
        const Vec2 size = m_Surface.joints;
        // Without a height of rows there are no level joints, and the uprights run through all
        // that is seen.
        if (size.y <= 0) return Uprights(m_Seen.y, m_Seen.h, 0);
        EachCell(m_Seen.y, m_Seen.Top(), size.y, [&](int row, float y) {
            Joint({m_Seen.x, y, m_Seen.w, kLineWidth});
            // Odd rows move by half a stone, as in a wall. Below zero the remainder is -1, which
            // counts as odd too, so the change goes on there.
            Uprights(y, size.y, row % 2 ? size.x / 2 : 0);
        });
    }
    void Uprights(float y, float height, float shift) const {
        if (m_Surface.joints.x <= 0) return;
        // Looks for cells from further left by the shift, which is added again below, so none is
        // missed at the left edge.
        EachCell(m_Seen.x - shift, m_Seen.Right(), m_Surface.joints.x, [&](int, float x) {
            Joint({x + shift, y, kLineWidth, height});
        });
    }
    // Cut to the seen part, so that a row or an upright doesn't reach out of the block.
    void Joint(Rect line) const { m_Brush.Fill(Common(line, m_Seen), Brighter(BodyAt(line.Center().y), 0.8f)); }

    const SceneryBrush& m_Brush;
    const Surface& m_Surface;
    Rect m_Area, m_Seen;
    Color m_Top, m_Body;
};

// The part of a block's side, at this x, where its own kind of ground doesn't go on beside it, or none of any surface.
GroundBlock::Side FreeSide(const Level& level, const Level::Block& block, float x, bool ofAny) {
    GroundBlock::Side side{block.area.y, block.area.Top()};
    // A platform ends at solid ground too, while a wall behind is continued only by another wall.
    const Kind same = block.kind == Kind::Behind ? Kind::Behind : Kind::Solid;
    for (const Level::Block& other : level.blocks) {
        const Rect beside = other.area;
        const bool goesOn = other.kind == same && (ofAny || other.surface.name == block.surface.name);
        if (!goesOn || x < beside.x || x > beside.Right()) continue;
        if (beside.y <= block.area.y + kTouching)
            side.from = std::max(side.from, beside.Top());
        else
            side.to = std::min(side.to, beside.y);
    }
    return side;
}

// What the camera sees and a little more, as seen from something that has moved so far.
Rect ViewFrom(Vec2 shift) {
    constexpr float kMargin = 1.5f;
    const Camera* camera = Camera::Main();
    const Rect view = camera ? camera->DrawnView() : Rect();
    return {view.x - shift.x - kMargin, view.y - shift.y - kMargin, view.w + 2 * kMargin, view.h + 2 * kMargin};
}

}

// ---- blocks

void GroundBlock::Show(const Level& level, const Level::Block& block) {
    constexpr float kFaded = 0.6f; // a wall in the background takes so much of the nearest layer's colour
    constexpr float kLongestPost = 8;
    const Rect area = block.area;
    GetObject()->SetLocalPosition(area.Center());
    m_Block = block;
    m_SortingOrder = block.kind == Kind::Behind ? kWallOrder : block.kind == Kind::Open ? kPlatformOrder : kGroundOrder;
    m_IsVisible = !block.surface.isUnseen;
    m_Top = block.surface.top.value_or(level.turf);
    m_Body = block.surface.body.value_or(level.soil);
    if (block.kind == Kind::Behind && !level.layers.empty())
        m_Body = Color::Lerp(m_Body, level.layers.back().color, kFaded);
    // Just outside the block, so that it finds the neighbour that touches it and not the block
    // itself.
    const float left = area.x - kTouching, right = area.Right() + kTouching;
    m_Left = FreeSide(level, block, left, /*ofAny*/ false);
    m_Right = FreeSide(level, block, right, /*ofAny*/ false);
    const bool isRoof = block.kind == Kind::Solid && level.GroundBelow({area.Center().x, area.y});
    // Here a neighbour of any surface covers the flank, while the side lines above are also drawn
    // between two different surfaces.
    if (isRoof || block.kind == Kind::Behind) {
        m_LeftFlank = FreeSide(level, block, left, /*ofAny*/ true);
        m_RightFlank = FreeSide(level, block, right, /*ofAny*/ true);
    }
    // Takes the lowest ground under the middle and both ends, so that no post hangs in the air.
    // With 0 in the middle, -2 on the left and none on the right it is -2. Posts that come out too
    // long disappear behind the ground.
    m_Floor = level.GroundBelow({area.Center().x, area.y}).value_or(area.y - kLongestPost);
    for (const float x : {area.x, area.Right()})
        m_Floor = std::min(m_Floor, level.GroundBelow({x, area.y}).value_or(m_Floor));
}

std::vector<std::string> GroundBlock::Props() const {
    std::vector<std::string> props = m_Block.surface.Pictures();
    if (m_Block.surface.hasPosts) props.push_back(kBrace);
    return props;
}

void GroundBlock::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const Vec2 middle = m_Block.area.Center();
    const Rect view = ViewFrom(Position() - middle);
    // Tests only the width at first, because posts can be in view below a block that is not.
    if (view.x > m_Block.area.Right() || view.Right() < m_Block.area.x) return;
    // The object stands at the block's middle, so taking the middle away lets the painter use map
    // coordinates and still follow the object when it moves.
    const SceneryBrush brush(batch, worldToCanvas * GetObject()->ToDrawn() * Affine{1, 0, 0, 1, -middle.x, -middle.y});
    const BlockPainter paint(brush, m_Block, view, m_Top, m_Body);
    if (m_Block.kind == Kind::Open && m_Block.surface.hasPosts) {
        batch.SetOrder(0, kFarPropOrder); // the ground covers their feet
        paint.Posts(m_Floor);
        // Back to the block's own order, or its body would be drawn among the far props.
        batch.SetOrder(0, m_SortingOrder);
    }
    // The painter's other methods count on this overlap.
    if (!view.Overlaps(m_Block.area)) return;
    paint.Body();
    paint.Sides(m_Left, m_Right);
    paint.Flanks(m_LeftFlank, m_RightFlank);
    if (m_Block.kind == Kind::Behind) return paint.Crest();
    paint.TopAndBottom();
    paint.Fringe();
    paint.Top();
}

// ---- chasms

void ChasmView::Show(const Level& level, const Level::Chasm& chasm) {
    m_Chasm = chasm;
    m_Depth = level.depth;
    m_SortingOrder = kChasmOrder;
}

// Darkens downwards in three steps. With the brink at 0, dusk fades in down to -0.5, the near
// colour turns into the far one down to -3.5, and the far one goes on to -15.5.
void ChasmView::Draw(Batch& batch, const Affine& worldToCanvas) const {
    constexpr Rect kBrinkPicture{-56, -168, 56, 168};
    constexpr float kDusk = 0.5f, kFades = 3, kDeep = 12, kBite = 1, kRim = 0.07f;
    const auto [left, right, brink] = m_Chasm;
    const Rect view = ViewFrom({});
    if (view.x > right + kBite || view.Right() < left - kBite) return;
    const SceneryBrush brush(batch, worldToCanvas * GetObject()->ToDrawn());
    const Color near = m_Depth.near, far = m_Depth.far;
    const float top = brink - kDusk, bottom = top - kFades;
    brush.Fill({left, top, right - left, kDusk}, near.WithAlpha(0), near);
    if (m_Depth.isSheer) {
        brush.Fill({left, bottom, right - left, kFades}, near, far);
        brush.Fill({left, bottom - kDeep, right - left, kDeep}, far);
        // Both lines lie inside the chasm and run from the brink to the very bottom.
        for (const float x : {left, right - kLineWidth})
            brush.Fill({x, bottom - kDeep, kLineWidth, brink - bottom + kDeep}, kLine);
        return;
    }
    // Otherwise the edges bite one unit into the ground on both sides, which works because a chasm
    // is sorted in front of the ground.
    for (const bool isRight : {false, true}) {
        const float x = isRight ? right : left - kBite;
        // The rim goes first, shifted up and away from the chasm, so that a thin strip of it stays
        // visible beside the dark picture.
        brush.Tile(kProp, kBrinkPicture, {isRight ? x + kRim : x - kRim, bottom + kRim, kBite, kFades}, m_Depth.rim,
                   m_Depth.rim.WithAlpha(0), isRight);
        brush.Tile(kProp, kBrinkPicture, {x, bottom, kBite, kFades}, near, far, isRight);
    }
    // Overlaps the edge pictures a little, so that no gap shows between them.
    brush.Fill({left - kRim, bottom, right - left + 2 * kRim, kFades}, near, far);
    brush.Fill({left - kBite, bottom - kDeep, right - left + 2 * kBite, kDeep}, far);
}

// ---- props

void SceneryProp::Show(const Level::Prop& prop) {
    GetObject()->SetLocalPosition(prop.at);
    // A negative scale mirrors the prop without turning it upside down: -1.5 becomes -1.5 across
    // and 1.5 up.
    GetObject()->SetLocalScale({prop.scale, std::abs(prop.scale)});
    m_Picture = "prop/" + prop.picture;
    m_SortingOrder = prop.isBehind ? kFarPropOrder : kPropOrder;
}

void SceneryProp::Draw(Batch& batch, const Affine& worldToCanvas) const {
    // Looked up by name at each draw; a picture that isn't found leaves the prop undrawn.
    if (const DrawnPictures::Drawn* prop = DrawnPictures::Find(m_Picture))
        batch.Quad(*prop->picture, worldToCanvas * GetObject()->ToDrawn() * Affine{kShapeUnit, 0, 0, kShapeUnit, 0, 0},
                   prop->area, m_Color);
}
