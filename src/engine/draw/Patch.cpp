#include "engine/draw/Patch.h"

namespace {

// In pixels: below these the cutting costs more than it saves.
constexpr float kSmallestCover = 4000, kSmallestCut = 1500;

float AreaOf(Rect r) { return r.w * r.h; }

Rect Between(float left, float low, float right, float high) {
    return {left, low, std::max(0.0f, right - left), std::max(0.0f, high - low)};
}
Rect Common(Rect a, Rect b) {
    return Between(std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.Right(), b.Right()), std::min(a.Top(), b.Top()));
}
Rect WholePixelsIn(Rect r) {
    constexpr float kRounding = 0.01f;
    return Between(std::ceil(r.x - kRounding), std::ceil(r.y - kRounding), std::floor(r.Right() + kRounding),
                   std::floor(r.Top() + kRounding));
}
bool Hides(Rect cover, Rect r) {
    return cover.x <= r.x && cover.y <= r.y && cover.Right() >= r.Right() && cover.Top() >= r.Top();
}

void Subtract(Rect cover, std::vector<Rect>& areas) {
    for (std::size_t i = areas.size(); i-- > 0;) {
        const Rect r = areas[i], hole = Common(r, cover);
        if (AreaOf(hole) < kSmallestCut && !Hides(cover, r)) continue;
        areas.erase(areas.begin() + static_cast<std::ptrdiff_t>(i));
        for (const Rect rest :
             {Between(r.x, r.y, r.Right(), cover.y), Between(r.x, cover.Top(), r.Right(), r.Top()),
              Between(r.x, hole.y, cover.x, hole.Top()), Between(cover.Right(), hole.y, r.Right(), hole.Top())})
            if (AreaOf(rest) > 0) areas.push_back(rest);
    }
}

}

Vec2 Patch::At(float right, float up) const {
    return Vec2::Lerp(Vec2::Lerp(corners[0], corners[1], right), Vec2::Lerp(corners[3], corners[2], right), up);
}
Color Patch::ColorAt(float right, float up) const {
    return Color::Lerp(Color::Lerp(colors[0], colors[1], right), Color::Lerp(colors[3], colors[2], right), up);
}

Rect Patch::Bounds() const {
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [low, high] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return Between(left, low, right, high);
}

Rect Patch::Visible() const { return Common(Bounds(), clip); }

bool Patch::IsOpaque() const {
    return !picture && std::ranges::all_of(colors, [](Color c) { return c.a >= 1; });
}

// Of a turned one that crosses the clip's edge it is a guess.
float Patch::Area() const {
    const Vec2 one = corners[2] - corners[0], other = corners[3] - corners[1];
    const Rect bounds = Bounds();
    if (AreaOf(bounds) <= 0) return 0;
    return std::abs(one.x * other.y - one.y * other.x) / 2 * AreaOf(Common(bounds, clip)) / AreaOf(bounds);
}

Patch Patch::Within(Rect area) const {
    const Vec2 start = corners[0], size = corners[2] - start; // negative where it is mirrored
    const float x0 = size.x > 0 ? area.x : area.Right(), x1 = size.x > 0 ? area.Right() : area.x;
    const float y0 = size.y > 0 ? area.y : area.Top(), y1 = size.y > 0 ? area.Top() : area.y;
    const float left = (x0 - start.x) / size.x, right = (x1 - start.x) / size.x;
    const float low = (y0 - start.y) / size.y, high = (y1 - start.y) / size.y;
    Patch rest = *this;
    rest.corners = {{{x0, y0}, {x1, y0}, {x1, y1}, {x0, y1}}};
    rest.colors = {ColorAt(left, low), ColorAt(right, low), ColorAt(right, high), ColorAt(left, high)};
    rest.part = {part.x + part.w * left, part.y + part.h * low, part.w * (right - left), part.h * (high - low)};
    return rest;
}

void CutHidden(std::vector<Patch>& backToFront) {
    std::vector<Patch> shown;
    shown.reserve(backToFront.size());
    std::vector<Rect> covers, areas;
    for (auto patch = backToFront.rbegin(); patch != backToFront.rend(); ++patch) {
        const Rect visible = patch->Visible();
        if (AreaOf(visible) <= 0 || std::ranges::any_of(covers, [&](Rect c) { return Hides(c, visible); })) continue;
        if (patch->isTurned) {
            shown.push_back(*patch);
            continue;
        }
        areas.assign(1, visible);
        if (AreaOf(visible) >= kSmallestCut)
            for (const Rect cover : covers) Subtract(cover, areas);
        const bool isWhole = areas.size() == 1 && areas[0] == patch->Bounds();
        for (const Rect area : areas) shown.push_back(isWhole ? *patch : patch->Within(area));
        if (patch->IsOpaque() && AreaOf(visible) >= kSmallestCover) covers.push_back(WholePixelsIn(visible));
    }
    backToFront.assign(shown.rbegin(), shown.rend());
}
