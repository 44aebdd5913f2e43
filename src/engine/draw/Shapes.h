#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Picture.h"

using Palette = std::map<std::string, Color, std::less<>>;
// A name of the palette, or six hex digits. Throws std::invalid_argument for anything else.
Color FindColor(const std::string& name, const Palette& palette);
std::uint32_t ToArgb(Color color);

// Figures, props and effects are drawn in units of this size, which makes a hero 1.7 to 1.9 world units tall.
constexpr float kShapeUnit = 1.0f / 56;

// One painted area, in units of its owner, y upwards. In text files:
//
//     limb COLOUR x0 y0 x1 y1 r0 r1           a thick line between two round ends
//     oval COLOUR x y rx ry [degrees]
//     box  COLOUR x y width height corner [degrees]
//     poly COLOUR corner x y x y x y ...
//
// The colour is a name of a palette or six hex digits. After it: "!" not shaded, "^" a line around it, "-" darker,
// "+" lighter. The colour "none" cuts a hole into what was painted before.
struct Shape {
    enum class Kind { Limb, Oval, Box, Polygon };
    Kind kind = Kind::Box;
    std::vector<float> numbers;
    std::string color;

    static bool IsShape(std::string_view word);
    static Shape Parse(const std::vector<std::string>& words); // throws std::invalid_argument with what is wrong

    float Distance(Vec2 point) const; // to its edge, negative inside
    Rect Bounds() const;
    void Stretch(Vec2 by);
    void Move(Vec2 by);
};

struct PaintStyle {
    float pixelsPerUnit = 2;
    float outline = 0, halo = 0; // their widths in units; 0: not painted
    Rect area;                   // what to show; empty: as much as is painted
};

// Shapes as pictures. The outline and the halo are white, a little wider than the colours, to be drawn below them.
struct Painting {
    Rect area; // what each of the pictures covers
    Pixels fill, outline, halo;

    void JoinOutline(const Palette& palette); // the fill shows both from then on
};
// Later shapes cover earlier ones. Throws std::invalid_argument at an unknown colour.
Painting Paint(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style);
Pixels PaintWithOutline(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style);

// What a painting will be. It is quick, and throws what Paint would.
struct PaintingPlan {
    Rect area;
    Vec2 pixels;
};
PaintingPlan PlanPainting(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style);
// Both in one picture, whose pixels the Painters bring when it is kept or drawn. None without shapes.
PictureRef PaintOutlined(const std::vector<Shape>& shapes, const Palette& palette, const PaintStyle& style);

// A white picture whose opacity is `coverage` at the centre of each pixel, counted from the lower left.
Pixels PaintMask(int width, int height, const std::function<float(Vec2)>& coverage);
float DistanceToBox(Vec2 fromCenter, Vec2 size, float corner);
