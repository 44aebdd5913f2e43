/*
 * Turns words into geometric shapes and paints them into pixels in software. Parse fills the flat
 * list of numbers that Distance, Bounds, Move and Stretch index by kind, so the layout of that
 * list is what binds them together. Paint plans the area, then runs a Painter over strips of rows,
 * where each dot keeps a colour and a signed distance to the nearest edge. Soft edges, inner
 * lines, outline and halo all come from such distances. Shapes are applied in list order, because
 * each one blends over, or cuts into, what is already there.
 */
#include "engine/draw/Shapes.h"

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Painters.h"
#include "engine/values/Number.h"

namespace {

constexpr float kFar = 1e9f;
constexpr float kInnerLine = 1.1f;   // of shapes with "^"
constexpr Vec2 kLight{-1.6f, -2.6f}; // the side away from it is shaded
constexpr Color kShade{0.70f, 0.68f, 0.80f};
constexpr Color kUsualLine{0.15f, 0.1f, 0.17f};

// Starts inside out, so that the first Add sets all four sides. With nothing added the width and
// height come out hugely negative.
struct Extent {
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};

    void Add(Vec2 center, Vec2 reach) {
        low = {std::min(low.x, center.x - reach.x), std::min(low.y, center.y - reach.y)};
        high = {std::max(high.x, center.x + reach.x), std::max(high.y, center.y + reach.y)};
    }
    Rect With(float margin) const {
        return {low.x - margin, low.y - margin, high.x - low.x + 2 * margin, high.y - low.y + 2 * margin};
    }
};

// The fewest numbers leave out the optional degrees of ovals and boxes. For a polygon they are the
// roundness and three corners, 1 + 3 * 2 = 7.
struct KindName {
    const char* word;
    Shape::Kind kind;
    std::size_t fewestNumbers;
};
constexpr KindName kKinds[] = {{"limb", Shape::Kind::Limb, 6},
                               {"oval", Shape::Kind::Oval, 4},
                               {"box", Shape::Kind::Box, 5},
                               {"poly", Shape::Kind::Polygon, 7}};

const KindName* FindKind(std::string_view word) {
    for (const KindName& k : kKinds)
        if (word == k.word) return &k;
    return nullptr;
}

float ReadNumber(const std::string& word) {
    const std::optional<float> value = ParseNumber<float>(word);
    if (!value) throw std::invalid_argument("'" + word + "' is no number");
    return *value;
}

// Finds the nearest point on the line between the ends and subtracts the radius there, which runs
// evenly from n[4] to n[5]. For 0 0 10 0 2 1 and the point (5, 4), t is 0.5 and the radius 1.5, so
// the distance is 2.5. If both ends coincide, t stays 0 and the first radius counts.
float DistanceToLimb(const std::vector<float>& n, Vec2 p) {
    const Vec2 from{n[0], n[1]}, along = Vec2{n[2], n[3]} - from;
    const float length = along.LengthSquared();
    const float t = length > 0 ? Clamp01(Vec2::Dot(p - from, along) / length) : 0;
    return (p - from - along * t).Length() - Lerp(n[4], n[5], t);
}

// An estimate, good near the edge: how far the scaled point is from the unit circle, divided by
// how steeply that changes. With radii 4 and 2 the point (6, 0) gives 1.5 * 0.5 / 0.375 = 2. At
// the centre both parts vanish, so the smaller radius is returned instead of 0 / 0.
float DistanceToOval(Vec2 p, Vec2 radii) {
    const Vec2 scaled{p.x / radii.x, p.y / radii.y}, steep{scaled.x / radii.x, scaled.y / radii.y};
    const float distance = scaled.Length(), slope = steep.Length();
    return slope < 1e-5f ? -std::min(radii.x, radii.y) : distance * (distance - 1) / slope;
}

// Takes the nearest edge for the size and an even-odd count of crossed edges for the sign, so the
// corners may run either way round. Subtracting n[0] grows the outline by that much and rounds its
// corners.
float DistanceToPolygon(const std::vector<float>& n, Vec2 p) {
    const std::size_t count = (n.size() - 1) / 2;
    const auto corner = [&](std::size_t i) { return Vec2{n[1 + 2 * i], n[2 + 2 * i]}; };
    float nearest = kFar;
    bool isInside = false;
    for (std::size_t i = 0, j = count - 1; i < count; j = i++) {
        const Vec2 a = corner(i), edge = corner(j) - a, toPoint = p - a;
        // The lower limit keeps two equal corners in a row from dividing by zero.
        const float t = Clamp01(Vec2::Dot(toPoint, edge) / std::max(edge.LengthSquared(), 1e-6f));
        nearest = std::min(nearest, (toPoint - edge * t).LengthSquared());
        // One comparison includes its end and the other does not, so a corner at exactly the
        // height of p counts for one of its two edges and not for both.
        const bool isAbove = p.y >= a.y, isBelow = p.y < a.y + edge.y;
        if (isAbove == isBelow && isAbove == (edge.x * toPoint.y > edge.y * toPoint.x)) isInside = !isInside;
    }
    return (isInside ? -1 : 1) * std::sqrt(nearest) - n[0];
}

// Turns the point back instead of turning the shape, so the distance functions can work along the
// axes. degreesAt is also the count of required numbers, hence a longer list means that an angle
// was given.
Vec2 Turned(const std::vector<float>& n, std::size_t degreesAt, Vec2 p) {
    const Vec2 fromCenter = p - Vec2{n[0], n[1]};
    return n.size() > degreesAt ? fromCenter.Rotated(-n[degreesAt]) : fromCenter;
}

// What a shape's colour word means.
struct ColorWord {
    Color color, shade;
    bool isFlat = false, hasLine = false, isHole = false;
};

// Takes the marks off the end in whatever order they stand. Repeated ones add up: two "-" give
// 0.78 * 0.78, about 0.61 of the brightness. Throws through FindColor for an unknown name.
ColorWord ReadColor(std::string name, const Palette& palette) {
    ColorWord paint;
    float brightness = 1;
    for (; !name.empty() && std::strchr("!^-+", name.back()); name.pop_back()) {
        if (name.back() == '!') paint.isFlat = true;
        if (name.back() == '^') paint.hasLine = true;
        if (name.back() == '-') brightness *= 0.78f;
        if (name.back() == '+') brightness *= 1.2f;
    }
    // Tested before the lookup, so a palette entry called "none" is never used.
    paint.isHole = name == "none";
    if (paint.isHole) return paint;
    paint.color = FindColor(name, palette) * Color{brightness, brightness, brightness};
    paint.shade = paint.color * kShade;
    return paint;
}

constexpr int kDotsAtOnce = 10000;

// The alpha of 0 also tells Touch that nothing has been painted here yet.
struct Dot {
    Color color{1, 1, 1, 0};
    float distance = kFar; // to the nearest shape's edge
};

// Paints some rows of a picture: the dots of a whole large one would take more room than all the pictures of a scene.
class Painter {
public:
    Painter(const PaintingPlan& plan, float scale, int bottom, int top)
        : m_Area(plan.area),
          m_Scale(scale),
          m_Width(static_cast<int>(plan.pixels.x)),
          m_Bottom(bottom),
          m_Top(top),
          m_Dots(static_cast<std::size_t>(m_Width) * (top - bottom)) {}

    // Visits the dots within the bounds and the margin, clipped to this strip. Dots farther away
    // don't learn of the shape, so the margin must be at least as wide as the widest line, outline
    // or halo. The ends are exclusive, hence the + 1.
    void Add(const Shape& shape, const ColorWord& paint, Color line, float margin) {
        const Rect around = shape.Bounds();
        const int left = Column(around.x - margin), right = Column(around.Right() + margin) + 1;
        const int bottom = Row(around.y - margin), top = Row(around.Top() + margin) + 1;
        for (int y = std::max(bottom, m_Bottom); y < std::min(top, m_Top); y++)
            for (int x = std::max(left, 0); x < std::min(right, m_Width); x++) {
                // The centre of the dot, in the units of the shapes.
                const Vec2 p{m_Area.x + (x + 0.5f) / m_Scale, m_Area.y + (y + 0.5f) / m_Scale};
                Touch(m_Dots[IndexOf(x, y)], shape, paint, line, p);
            }
    }

    void AppendColors(Pixels& pixels) const {
        Append(pixels, [](const Dot& dot) { return dot.color; });
    }
    // White, this much wider than what was painted.
    void AppendWider(Pixels& pixels, float by) const {
        Append(pixels, [&](const Dot& dot) { return Color{1, 1, 1, Cover(dot.distance - by)}; });
    }

private:
    // The rows are numbered within the whole picture, but m_Dots begins at m_Bottom.
    std::size_t IndexOf(int x, int y) const { return static_cast<std::size_t>(y - m_Bottom) * m_Width + x; }
    int Column(float x) const { return static_cast<int>(std::floor((x - m_Area.x) * m_Scale)); }
    int Row(float y) const { return static_cast<int>(std::floor((y - m_Area.y) * m_Scale)); }
    // Makes an edge one pixel soft: 0.5 on the edge itself, 1 from half a pixel inside, 0 from
    // half a pixel outside. At 2 pixels a unit, a distance of 0.1 gives 0.3.
    float Cover(float distance) const { return Clamp01(0.5f - distance * m_Scale); }

    // The order matters: the line goes on before the shape's own colour, which then hides its
    // inner part and leaves a rim on the earlier shapes around it.
    void Touch(Dot& dot, const Shape& shape, const ColorWord& paint, Color line, Vec2 p) const {
        const float distance = shape.Distance(p), cover = Cover(distance);
        if (paint.isHole) {
            dot.color.a *= 1 - cover;
            // Makes the inside of the hole count as outside, so outline and halo follow its rim. A
            // dot 3 inside the earlier shapes and 2 inside the hole goes from -3 to 2.
            if (cover > 0) dot.distance = std::max(dot.distance, -distance);
            return;
        }
        // Blend keeps the alpha, so this line shows on what was painted before and never reaches
        // beyond it.
        if (paint.hasLine && dot.color.a > 0) Blend(dot.color, line, Cover(distance - kInnerLine) * 0.9f);
        dot.distance = std::min(dot.distance, distance);
        if (cover <= 0) return;
        Color color = paint.color;
        // Looks at the shape from a point shifted to the lower left. Where that point falls
        // outside, the dot lies near the lower left edge and takes the shade.
        if (!paint.isFlat) Blend(color, paint.shade, 1 - Cover(shape.Distance(p + kLight)));
        // An unpainted dot takes the colour whole and leaves the softness to the alpha. Blending
        // by cover would let the white it starts with shine through at the edges.
        Blend(dot.color, color, dot.color.a <= 0 ? 1 : cover);
        // Coverage adds up without passing 1: two shapes that each cover half give 0.5 + 0.5 * 0.5
        // = 0.75.
        dot.color.a += (1 - dot.color.a) * cover;
    }
    static void Blend(Color& color, Color with, float amount) {
        color = Color::Lerp(color, with, amount).WithAlpha(color.a);
    }
    // Goes from the top row down, because pixels are stored from the top while y grows upwards.
    // Strips must therefore be appended from the highest to the lowest.
    template <class F>
    void Append(Pixels& pixels, const F& color) const {
        for (int y = m_Top - 1; y >= m_Bottom; y--)
            for (int x = 0; x < m_Width; x++) pixels.argb.push_back(ToArgb(color(m_Dots[IndexOf(x, y)])));
    }

    Rect m_Area;
    float m_Scale;
    int m_Width, m_Bottom, m_Top;
    std::vector<Dot> m_Dots;
};

Rect Around(const std::vector<Shape>& shapes, float margin) {
    Extent extent;
    for (const Shape& shape : shapes) extent.Add(shape.Bounds().Center(), shape.Bounds().Size() / 2);
    return extent.With(margin);
}

// The widest thing painted around a shape, and one pixel more for its soft edge.
float MarginOf(const PaintStyle& style) {
    return std::max({style.outline, style.halo, kInnerLine}) + 1 / style.pixelsPerUnit;
}

Color LineOf(const Palette& palette) {
    const auto line = palette.find("line");
    return line == palette.end() ? kUsualLine : line->second;
}

}

// Clamps first, since "+" can brighten a colour beyond 1, then rounds: 0.5 becomes 128.
std::uint32_t ToArgb(Color c) {
    const auto byte = [](float v) { return static_cast<std::uint32_t>(Clamp01(v) * 255 + 0.5f); };
    return byte(c.a) << 24 | byte(c.r) << 16 | byte(c.g) << 8 | byte(c.b);
}

// The palette comes first, so a name that also reads as six hex digits means the palette's colour.
Color FindColor(const std::string& name, const Palette& palette) {
    if (const auto found = palette.find(name); found != palette.end()) return found->second;
    std::uint32_t rgb = 0;
    const char* end = name.data() + name.size();
    const auto [stop, error] = std::from_chars(name.data(), end, rgb, 16);
    // from_chars stops quietly at the first character it can't use, so the end must be checked as
    // well as the error.
    if (name.size() != 6 || error != std::errc() || stop != end)
        throw std::invalid_argument("there is no colour '" + name + "'");
    return Color::Hex(rgb);
}

bool Shape::IsShape(std::string_view word) { return FindKind(word); }

// The colour is stored as a word and not checked here; an unknown one shows up when the shape is
// planned or painted. Numbers beyond the fewest are kept, which is how the optional degrees and
// further polygon corners come in.
Shape Shape::Parse(const std::vector<std::string>& words) {
    const KindName* kind = words.empty() ? nullptr : FindKind(words[0]);
    if (!kind) throw std::invalid_argument("this is no shape");
    Shape shape{kind->kind, {}, words.size() > 1 ? words[1] : ""};
    for (std::size_t i = 2; i < words.size(); i++) shape.numbers.push_back(ReadNumber(words[i]));
    if (shape.numbers.size() < kind->fewestNumbers)
        throw std::invalid_argument(words[0] + " needs " + std::to_string(kind->fewestNumbers) + " numbers");
    return shape;
}

// Reads the numbers without checking how many there are. Parse guarantees enough, and a shape that
// is filled in by hand must have as many.
float Shape::Distance(Vec2 p) const {
    const auto& n = numbers;
    switch (kind) {
        case Kind::Limb:
            return DistanceToLimb(n, p);
        case Kind::Oval:
            return DistanceToOval(Turned(n, 4, p), {n[2], n[3]});
        case Kind::Box:
            return DistanceToBox(Turned(n, 5, p), {n[2], n[3]}, n[4]);
        case Kind::Polygon:
            return DistanceToPolygon(n, p);
    }
    return kFar;
}

// May be larger than the shape, but not smaller. A turned oval gets a square around its longer
// radius and a turned box one around half its diagonal, which fit at every angle: 5 each way for a
// box of 6 by 8.
Rect Shape::Bounds() const {
    const auto& n = numbers;
    const auto round = [](float radius) { return Vec2{radius, radius}; };
    Extent extent;
    switch (kind) {
        case Kind::Limb:
            extent.Add({n[0], n[1]}, round(n[4]));
            extent.Add({n[2], n[3]}, round(n[5]));
            break;
        case Kind::Oval:
            extent.Add({n[0], n[1]}, n.size() > 4 ? round(std::max(n[2], n[3])) : Vec2{n[2], n[3]});
            break;
        case Kind::Box:
            extent.Add({n[0], n[1]}, n.size() > 5 ? round(Vec2{n[2], n[3]}.Length() / 2) : Vec2{n[2], n[3]} / 2);
            break;
        case Kind::Polygon:
            for (std::size_t i = 1; i + 1 < n.size(); i += 2) extent.Add({n[i], n[i + 1]}, round(n[0]));
    }
    return extent.With(0);
}

void Shape::Move(Vec2 by) {
    const std::size_t first = kind == Kind::Polygon ? 1 : 0; // after the corner's roundness
    // A limb has two points, in numbers 0 to 3. An oval or a box has just its centre, and its size
    // and angle stay as they are.
    const std::size_t last = kind == Kind::Polygon ? numbers.size() : kind == Kind::Limb ? 4 : 2;
    for (std::size_t i = first; i < last; i += 2) {
        numbers[i] += by.x;
        numbers[i + 1] += by.y;
    }
}

// Points and sizes follow each axis, but a roundness is a single number, so it takes the mean:
// stretched by (2, 1), a corner of 4 becomes 6. The radii of a limb follow x alone, and angles are
// left unchanged.
void Shape::Stretch(Vec2 by) {
    auto& n = numbers;
    const float both = (by.x + by.y) / 2;
    const auto point = [&](std::size_t i) {
        n[i] *= by.x;
        n[i + 1] *= by.y;
    };
    switch (kind) {
        case Kind::Limb:
            point(0);
            point(2);
            n[4] *= by.x;
            n[5] *= by.x;
            break;
        case Kind::Box:
            n[4] *= both;
            // From here a box is like an oval: numbers 2 and 3 hold a width and a height, which
            // scale just as a point does.
            [[fallthrough]];
        case Kind::Oval:
            point(0);
            point(2);
            break;
        case Kind::Polygon:
            n[0] *= both;
            for (std::size_t i = 1; i + 1 < n.size(); i += 2) point(i);
    }
}

// Measures to a box smaller by the corner on each side, then takes the corner off again, which
// rounds it. For a size of 10 by 6, corner 1 and the point (7, 0), x is 3 and y is -2, giving 3 -
// 1 = 2. Inside, the first term supplies the negative depth.
float DistanceToBox(Vec2 fromCenter, Vec2 size, float corner) {
    const float x = std::abs(fromCenter.x) - size.x / 2 + corner, y = std::abs(fromCenter.y) - size.y / 2 + corner;
    return std::min(std::max(x, y), 0.0f) + Vec2{std::max(x, 0.0f), std::max(y, 0.0f)}.Length() - corner;
}

PaintingPlan PlanPainting(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style) {
    if (shapes.empty()) return {};
    // The results are dropped: this is here to throw at an unknown colour before anything is
    // painted.
    for (const Shape& shape : shapes) ReadColor(shape.color, palette);
    const Rect area = style.area.w > 0 ? style.area : Around(shapes, MarginOf(style));
    // Rounds up to whole pixels and then widens the area to match, so the scale stays exact: 10.3
    // units at 2 pixels each need 21 pixels and cover 10.5 units.
    const Vec2 pixels{std::ceil(area.w * style.pixelsPerUnit), std::ceil(area.h * style.pixelsPerUnit)};
    return {{area.x, area.y, pixels.x / style.pixelsPerUnit, pixels.y / style.pixelsPerUnit}, pixels};
}

// Without an outline in the style, the outline picture is empty and JoinOutline leaves the fill as
// it is.
Pixels PaintWithOutline(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style) {
    Painting painting = Paint(shapes, palette, style);
    painting.JoinOutline(palette);
    return std::move(painting.fill);
}

PictureRef PaintOutlined(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style) {
    if (shapes.empty()) return nullptr;
    // Planning here gives the picture its size before it has pixels, and makes a wrong colour
    // throw at the caller instead of later in the recipe.
    const Vec2 size = PlanPainting(shapes, palette, style).pixels;
    // Captures copies, because the recipe can run long after the arguments are gone.
    const auto paint = [=] { return PaintJob::Layers(PaintWithOutline(shapes, palette, style)); };
    return std::make_shared<AtlasPicture>(size, std::make_shared<Recipe>(paint));
}

Painting Paint(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style) {
    if (shapes.empty()) return {};
    const PaintingPlan plan = PlanPainting(shapes, palette, style);
    const int width = static_cast<int>(plan.pixels.x), height = static_cast<int>(plan.pixels.y);
    const auto roomIf = [&](bool isWanted) {
        Pixels pixels = isWanted ? Pixels{width, height, {}} : Pixels();
        pixels.argb.reserve(static_cast<std::size_t>(pixels.width) * pixels.height);
        return pixels;
    };
    std::vector<ColorWord> paints;
    for (const Shape& shape : shapes) paints.push_back(ReadColor(shape.color, palette));

    Painting painting{plan.area, roomIf(true), roomIf(style.outline > 0), roomIf(style.halo > 0)};
    // At least one row, however wide the picture. With a width of 300 a strip has 33 rows, so a
    // height of 100 is painted as 33, 33, 33 and 1.
    const int rows = std::max(1, kDotsAtOnce / std::max(1, width));
    for (int top = height; top > 0; top -= rows) {
        Painter painter(plan, style.pixelsPerUnit, std::max(0, top - rows), top);
        for (std::size_t i = 0; i < shapes.size(); i++)
            painter.Add(shapes[i], paints[i], LineOf(palette), MarginOf(style));
        painter.AppendColors(painting.fill);
        if (style.outline > 0) painter.AppendWider(painting.outline, style.outline);
        if (style.halo > 0) painter.AppendWider(painting.halo, style.halo);
    }
    return painting;
}

// Lays the outline, in the line colour, under the fill, pixel by pixel, so both pictures must have
// the same size. The outline itself is kept, so a second call would lay it under again and thicken
// the soft edges.
void Painting::JoinOutline(const Palette& palette) {
    const std::uint32_t lineColor = ToArgb(LineOf(palette)) & 0xffffff;
    for (std::size_t i = 0; i < outline.argb.size(); i++) {
        const std::uint32_t top = fill.argb[i], alpha = top >> 24, below = outline.argb[i] >> 24;
        // What the fill lets through of the outline. A fill alpha of 128 over a full outline
        // leaves 127, which makes 255 together.
        const std::uint32_t shownBelow = below * (255 - alpha) / 255, sum = alpha + shownBelow;
        std::uint32_t mixed = sum << 24;
        for (const int shift : {0, 8, 16})
            if (sum) mixed |= ((top >> shift & 255) * alpha + (lineColor >> shift & 255) * shownBelow) / sum << shift;
        fill.argb[i] = mixed;
    }
}

// Stores the top row first, yet asks with y from the bottom: for a height of 4 the first question
// is about (0.5, 3.5).
Pixels PaintMask(int width, int height, const std::function<float(Vec2)>& coverage) {
    Pixels pixels{width, height, {}};
    pixels.argb.reserve(static_cast<std::size_t>(width) * height);
    for (int y = height - 1; y >= 0; y--)
        for (int x = 0; x < width; x++) pixels.argb.push_back(ToArgb({1, 1, 1, coverage({x + 0.5f, y + 0.5f})}));
    return pixels;
}
