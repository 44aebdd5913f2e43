/*
 * Bends the progress of a tween, from 0 to 1, into the course that an Ease asks for. The functions
 * describe just the start of a movement; Eased finds the row in kCurves and gets the other sides
 * by running the same function backwards.
 */
#include "engine/tween/Tween.h"

namespace {

float Linear(float t) { return t; }
float Sine(float t) { return 1 - std::cos(t * kPi / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
// Gives about 0.001 at t = 0, not 0; Eased returns before that can show.
float Expo(float t) { return std::exp2(10 * (t - 1)); }
// Dips below 0 before it rises: at t = 0.5 it is about -0.09. Whoever uses the result must stand
// values outside 0 to 1.
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }
float Elastic(float t) { return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f); }
float Bounce(float t) {
    constexpr struct {
        float until, middle, rest;
    } kHops[] = {{1 / 2.75f, 0, 0}, {2 / 2.75f, 1.5f, 0.75f}, {2.5f / 2.75f, 2.25f, 0.9375f}, {2, 2.625f, 0.984375f}};
    // The hops are those of the arrival, so time is turned round here and the height in the
    // return. The last hop reaches to 2, so each t from 0 to 1 finds one.
    t = 1 - t;
    for (const auto& hop : kHops)
        if (t < hop.until) return 1 - (7.5625f * (t - hop.middle / 2.75f) * (t - hop.middle / 2.75f) + hop.rest);
    return 0;
}

enum class Side { In, Out, Both };
struct Curve {
    Ease ease;
    float (*in)(float); // how it sets off; it arrives the same way backwards
    Side side;
};
constexpr Curve kCurves[] = {
    {Ease::Linear, Linear, Side::In},      {Ease::InSine, Sine, Side::In},       {Ease::OutSine, Sine, Side::Out},
    {Ease::InOutSine, Sine, Side::Both},   {Ease::InQuad, Quad, Side::In},       {Ease::OutQuad, Quad, Side::Out},
    {Ease::InOutQuad, Quad, Side::Both},   {Ease::InCubic, Cubic, Side::In},     {Ease::OutCubic, Cubic, Side::Out},
    {Ease::InOutCubic, Cubic, Side::Both}, {Ease::InQuart, Quart, Side::In},     {Ease::OutQuart, Quart, Side::Out},
    {Ease::InOutQuart, Quart, Side::Both}, {Ease::InExpo, Expo, Side::In},       {Ease::OutExpo, Expo, Side::Out},
    {Ease::InOutExpo, Expo, Side::Both},   {Ease::InBack, Back, Side::In},       {Ease::OutBack, Back, Side::Out},
    {Ease::InOutBack, Back, Side::Both},   {Ease::InElastic, Elastic, Side::In}, {Ease::OutElastic, Elastic, Side::Out},
    {Ease::InBounce, Bounce, Side::In},    {Ease::OutBounce, Bounce, Side::Out},
};
// Eased uses the Ease as an index into the table, so a row in the wrong place would silently give
// another curve.
static_assert(
    [] {
        for (std::size_t i = 0; i < std::size(kCurves); i++)
            if (static_cast<std::size_t>(kCurves[i].ease) != i) return false;
        return true;
    }(),
    "in the order of Ease");

}

float Eased(Ease ease, float t) {
    // The ends are exact for each curve, which Between in Tween.cpp relies on when it compares
    // with 1.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    const Curve& curve = kCurves[static_cast<std::size_t>(ease)];
    if (curve.side == Side::In) return curve.in(t);
    if (curve.side == Side::Out) return 1 - curve.in(1 - t);
    // Two halves, each at double speed and half height. With Quad, t = 0.25 gives 0.5 * 0.5 / 2 =
    // 0.125 and t = 0.75 gives 1 - 0.125 = 0.875.
    return t < 0.5f ? curve.in(2 * t) / 2 : 1 - curve.in(2 - 2 * t) / 2;
}
