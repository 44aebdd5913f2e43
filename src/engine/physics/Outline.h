#pragma once
#include <array>
#include <optional>

#include "engine/values/Vec2.h"

// A convex outline in the world, rounded by a radius: a circle has one point, an upright capsule two.
struct Outline {
    std::array<Vec2, 8> points{};
    int count = 0; // 0: nothing there
    float radius = 0;

    static Outline Circle(Vec2 center, float radius);
    static Outline Box(Vec2 center, Vec2 size, float degrees);
    void Add(Vec2 point);
    Outline MovedBy(Vec2 way) const;
    Rect Bounds() const;
};

struct Gap {
    float width = 0;
    Vec2 from;      // the first one's point that is next to the other
    Vec2 direction; // from there to the other; none when they overlap deeply

    bool IsClosed() const { return width <= 1e-4f; } // they touch, but for rounding
};
Gap GapBetween(const Outline& a, const Outline& b);

struct Impact {
    float when = 0; // the fraction of the way
    Vec2 point, normal;
};
// Where `moving`, going this way, first touches `still`.
std::optional<Impact> Sweep(const Outline& still, const Outline& moving, Vec2 way);

constexpr Rect Around(const Rect& a, const Rect& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Right(), b.Right()) - x, std::max(a.Top(), b.Top()) - y};
}
constexpr bool DoBoundsTouch(const Rect& a, const Rect& b) {
    return a.x <= b.Right() && b.x <= a.Right() && a.y <= b.Top() && b.y <= a.Top();
}
