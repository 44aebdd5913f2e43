/*
 * A color as four floats where 1 is full strength, so tinting is a product by component and white
 * changes nothing.
 */
#pragma once
#include <cstdint>

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    /* 0xff8000 gives r = 1, g = 128 / 255 and b = 0; bits above the lowest 24 are ignored. */
    static constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Color&) const = default;
    /* t isn't clamped: values outside 0 to 1 run past x or y. */
    static constexpr Color Lerp(const Color& x, const Color& y, float t) {
        return {x.r + (y.r - x.r) * t, x.g + (y.g - x.g) * t, x.b + (y.b - x.b) * t, x.a + (y.a - x.a) * t};
    }
};
