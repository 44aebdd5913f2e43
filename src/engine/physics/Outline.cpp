/*
 * Measures gaps between convex outlines and finds when a moving one arrives. Box2D gets the bare
 * points, and the radii are taken off afterwards, which lets one routine serve circles, capsules
 * and polygons. Sweep asks for the gap again after each advance.
 */
#include "engine/physics/Outline.h"

#include <box2d/b2_distance.h>

#include <limits>

Outline Outline::Circle(Vec2 center, float radius) {
    Outline shape;
    shape.Add(center);
    shape.radius = radius;
    return shape;
}
Outline Outline::Box(Vec2 center, Vec2 size, float degrees) {
    Outline shape;
    for (Vec2 corner : {Vec2{-0.5f, -0.5f}, Vec2{0.5f, -0.5f}, Vec2{0.5f, 0.5f}, Vec2{-0.5f, 0.5f}})
        shape.Add(center + (corner * size).Rotated(degrees));
    return shape;
}
void Outline::Add(Vec2 point) {
    // Points beyond the eighth are dropped.
    if (count < static_cast<int>(points.size())) points[static_cast<std::size_t>(count++)] = point;
}

Outline Outline::MovedBy(Vec2 way) const {
    Outline moved = *this;
    for (Vec2& point : moved.points) point += way;
    return moved;
}

Rect Outline::Bounds() const {
    Vec2 low = points[0], high = points[0];
    for (std::size_t i = 1; i < static_cast<std::size_t>(count); i++) {
        low = {std::min(low.x, points[i].x), std::min(low.y, points[i].y)};
        high = {std::max(high.x, points[i].x), std::max(high.y, points[i].y)};
    }
    // The radius widens all four sides: centre (2, 3) with radius 1 gives (1, 2, 2, 2).
    return {low.x - radius, low.y - radius, high.x - low.x + 2 * radius, high.y - low.y + 2 * radius};
}

static b2DistanceProxy ProxyOf(const Outline& shape) {
    static_assert(sizeof(b2Vec2) == sizeof(Vec2));
    b2DistanceProxy proxy;
    // The proxy keeps a pointer to these points, so the outline must outlive it.
    proxy.Set(reinterpret_cast<const b2Vec2*>(shape.points.data()), shape.count, 0);
    return proxy;
}

Gap GapBetween(const Outline& a, const Outline& b) {
    // An infinite gap is never closed, so an empty outline touches nothing.
    if (a.count == 0 || b.count == 0) return {.width = std::numeric_limits<float>::infinity()};
    b2DistanceInput input;
    input.proxyA = ProxyOf(a);
    input.proxyB = ProxyOf(b);
    input.transformA.SetIdentity();
    input.transformB.SetIdentity();
    input.useRadii = false;
    b2SimplexCache cache;
    // Zero marks the cache as empty; otherwise b2Distance would start from unset values.
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    const Vec2 from{output.pointA.x, output.pointA.y}, to{output.pointB.x, output.pointB.y};
    const Vec2 direction = (to - from).Normalized();
    // Points 3 apart with radii 1 and 0.5 leave 1.5; the width turns negative when the rounded
    // edges overlap.
    return {output.distance - a.radius - b.radius, from + direction * a.radius, direction};
}

// Goes on by as much as the gap allows until there is none.
std::optional<Impact> Sweep(const Outline& still, const Outline& moving, Vec2 way) {
    constexpr int kMostSteps = 32;
    Impact impact;
    for (int i = 0; i < kMostSteps; i++) {
        const Gap gap = GapBetween(still, moving.MovedBy(way * impact.when));
        impact.point = gap.from;
        // Once closed, the gap may have no usable direction, so the last open one is kept unless
        // they touched from the start.
        if (gap.width > 0 || i == 0) impact.normal = gap.direction;
        if (gap.IsClosed()) return impact;
        const float closing = -Vec2::Dot(way, gap.direction);
        if (closing <= 0) return std::nullopt;
        // A gap of 2 closed by a way of 4 straight towards it advances by 0.5 of the way.
        impact.when += gap.width / closing;
        if (impact.when > 1) return std::nullopt;
    }
    // Out of steps without having parted or passed the end, it counts as a hit at the time
    // reached.
    return impact;
}
