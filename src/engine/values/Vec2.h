/*
 * Small value types for 2D geometry: vectors, rectangles and affine transforms, with a few float
 * helpers. Angles go in and out as degrees and become radians only for the trigonometric calls.
 * The y axis points up, so positive angles turn counter-clockwise. Transforms are built by Of() or
 * Shift(), chained with *, and undone by Inverse().
 */
#pragma once
#include <algorithm>
#include <cmath>

constexpr float kPi = 3.14159265358979f;
constexpr float kDegToRad = kPi / 180;

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    // By component, as for scaling; Dot() gives the scalar product.
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vec2&) const = default;

    float Length() const { return std::sqrt(x * x + y * y); }
    // Spares the root where lengths are only compared; the other side must be squared too.
    constexpr float LengthSquared() const { return x * x + y * y; }
    // The zero vector has no direction and stays zero.
    Vec2 Normalized() const {
        float l = Length();
        // Lengths up to 1e-6 count as zero, which keeps the division from magnifying rounding
        // noise.
        return l > 1e-6f ? *this / l : Vec2{};
    }
    // Degrees from the x axis, counter-clockwise.
    float Angle() const { return std::atan2(y, x) / kDegToRad; }
    static Vec2 FromAngle(float degrees) { return {std::cos(degrees * kDegToRad), std::sin(degrees * kDegToRad)}; }
    // (1, 0) turned by 90 degrees becomes about (0, 1).
    Vec2 Rotated(float degrees) const {
        float c = std::cos(degrees * kDegToRad), s = std::sin(degrees * kDegToRad);
        return {x * c - y * s, x * s + y * c};
    }
    static constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
    static float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
    static constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
};
constexpr Vec2 operator*(float f, Vec2 v) { return v * f; }

// t may lie outside 0 to 1 and then runs past the ends; Clamp01() holds it in range.
inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline float Clamp01(float v) { return std::clamp(v, 0.0f, 1.0f); }
// Lands exactly on the target instead of passing it: from 0 to 10 in steps of 3 gives 3, 6, 9, 10.
// The step must not be negative, or the value moves away.
inline float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}
// The short way round, in degrees from -180 to 180.
inline float DeltaAngle(float from, float to) { return std::remainder(to - from, 360.0f); }

struct Rect {
    float x = 0, y = 0, w = 0, h = 0; // the corner with the smaller coordinates, and the size

    constexpr float Right() const { return x + w; }
    constexpr float Top() const { return y + h; }
    constexpr Vec2 Center() const { return {x + w / 2, y + h / 2}; }
    constexpr Vec2 Size() const { return {w, h}; }
    // The left and lower edges belong to the rectangle, the right and upper ones don't, so a point
    // on the border of two neighbours is in just one.
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < x + w && p.y >= y && p.y < y + h; }
    // Rectangles that merely touch don't overlap.
    constexpr bool Overlaps(const Rect& o) const {
        return x < o.x + o.w && o.x < x + w && y < o.y + o.h && o.y < y + h;
    }
    constexpr bool operator==(const Rect&) const = default;
};

// Maps (x, y) to (a x + b y + tx, c x + d y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    // Scales first, then turns, then shifts. With position (10, 0), 90 degrees and scale (2, 1),
    // the point (1, 0) goes to (2, 0), (0, 2) and ends at (10, 2).
    static Affine Of(Vec2 position, float degrees, Vec2 scale) {
        float cs = std::cos(degrees * kDegToRad), sn = std::sin(degrees * kDegToRad);
        return {cs * scale.x, -sn * scale.y, sn * scale.x, cs * scale.y, position.x, position.y};
    }
    static constexpr Affine Shift(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }
    constexpr bool operator==(const Affine&) const = default;
    Vec2 Point(Vec2 p) const { return {a * p.x + b * p.y + tx, c * p.x + d * p.y + ty}; }
    // Leaves out the shift, as a difference between two points has no place of its own.
    Vec2 Direction(Vec2 v) const { return {a * v.x + b * v.y, c * v.x + d * v.y}; }
    // The right-hand transform acts first: (A * B).Point(p) is A.Point(B.Point(p)), so a parent
    // stands to the left of its child.
    Affine operator*(const Affine& o) const {
        return {a * o.a + b * o.c, a * o.b + b * o.d,        c * o.a + d * o.c,
                c * o.b + d * o.d, a * o.tx + b * o.ty + tx, c * o.tx + d * o.ty + ty};
    }
    // A flattened transform (scale 0) has no inverse; its origin answers then.
    Affine Inverse() const {
        float det = a * d - b * c;
        if (std::abs(det) < 1e-12f) return {0, 0, 0, 0, 0, 0};
        float i = 1 / det;
        // The last two values are the inverse matrix applied to (-tx, -ty), which takes the old
        // shift back.
        return {d * i, -b * i, -c * i, a * i, (b * ty - d * tx) * i, (c * tx - a * ty) * i};
    }
    // Read from where the x axis ends up. A negative x scale therefore shows as a half turn, and
    // Scale() gives the flip to y.
    float Rotation() const { return std::atan2(c, a) / kDegToRad; }
    Vec2 Scale() const {
        float sx = std::sqrt(a * a + c * c);
        // The determinant keeps the sign: scale (2, -3) has -6, and -6 / 2 is -3. With no width
        // left to divide by, the length of the y column stands in, without a sign.
        return {sx, sx > 1e-12f ? (a * d - b * c) / sx : std::sqrt(b * b + d * d)};
    }
};
