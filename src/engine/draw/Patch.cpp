/*
 * Drops or cuts patches that opaque ones in front of them hide. CutHidden walks from the front to
 * the back and collects large opaque rectangles as covers; Subtract takes these out of a patch's
 * visible area, and Within makes a new patch of each area that is left. Turned patches are kept
 * whole or dropped, and they hide nothing, since all the cutting is done on upright rectangles.
 */
#include "engine/draw/Patch.h"

namespace {

// In pixels: below these the cutting costs more than it saves.
constexpr float kSmallestCover = 3000, kSmallestCut = 1500;

float AreaOf(Rect r) { return r.w * r.h; }

Rect Between(float left, float low, float right, float high) {
    // Sides that would be negative become 0, so rectangles that don't meet have a common area of
    // 0.
    return {left, low, std::max(0.0f, right - left), std::max(0.0f, high - low)};
}
Rect Common(Rect a, Rect b) {
    return Between(std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.Right(), b.Right()), std::min(a.Top(), b.Top()));
}
// A cover may claim just the pixels that it fills: one that is half covered at an edge still shows
// what is behind. An edge at 10.3 moves in to 11, while 10.005 counts as 10.
Rect WholePixelsIn(Rect r) {
    constexpr float kRounding = 0.01f;
    return Between(std::ceil(r.x - kRounding), std::ceil(r.y - kRounding), std::floor(r.Right() + kRounding),
                   std::floor(r.Top() + kRounding));
}
bool Hides(Rect cover, Rect r) {
    return cover.x <= r.x && cover.y <= r.y && cover.Right() >= r.Right() && cover.Top() >= r.Top();
}

// Replaces an area by up to four strips around the hole: two over its full width, two beside the
// hole. A hole of 60 by 60 in the middle of 100 by 100 leaves two of 100 by 20 and two of 20 by
// 60.
void Subtract(Rect cover, std::vector<Rect>& areas) {
    // Backwards, so that erasing doesn't shift what is still to come, and the strips added at the
    // end aren't visited again.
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

Rect Patch::Bounds() const {
    const auto& [a, b, c, d] = corners;
    return Between(std::min(std::min(a.x, b.x), std::min(c.x, d.x)), std::min(std::min(a.y, b.y), std::min(c.y, d.y)),
                   std::max(std::max(a.x, b.x), std::max(c.x, d.x)), std::max(std::max(a.y, b.y), std::max(c.y, d.y)));
}

Rect Patch::Visible() const { return Common(Bounds(), clip); }

// Of a turned one that crosses the clip's edge it is a guess.
float Patch::Area() const {
    const Vec2 one = corners[2] - corners[0], other = corners[3] - corners[1];
    const Rect bounds = Bounds();
    if (AreaOf(bounds) <= 0) return 0;
    // Half the cross product of the diagonals is the quad's area; it is scaled by the share of the
    // bounds that lies within the clip.
    return std::abs(one.x * other.y - one.y * other.x) / 2 * AreaOf(Common(bounds, clip)) / AreaOf(bounds);
}

Patch Patch::Within(Rect area) const {
    const Vec2 start = corners[0], size = corners[2] - start; // negative where it is mirrored
    // Keeps the corners in their order when mirrored. With a start at 100 and a size of -50, an
    // area from 60 to 80 begins at 80, so left is 0.4 and right 0.8. Neither size may be 0.
    const float x0 = size.x > 0 ? area.x : area.Right(), x1 = size.x > 0 ? area.Right() : area.x;
    const float y0 = size.y > 0 ? area.y : area.Top(), y1 = size.y > 0 ? area.Top() : area.y;
    const float left = (x0 - start.x) / size.x, right = (x1 - start.x) / size.x;
    const float low = (y0 - start.y) / size.y, high = (y1 - start.y) / size.y;
    Patch rest = *this;
    rest.corners = {{{x0, y0}, {x1, y0}, {x1, y1}, {x0, y1}}};
    rest.bottom = ColorAt(low);
    rest.top = ColorAt(high);
    rest.part = {part.x + part.w * left, part.y + part.h * low, part.w * (right - left), part.h * (high - low)};
    return rest;
}

void CutHidden(std::vector<Patch>& patches, std::vector<std::uint32_t>& backToFront) {
    std::vector<std::uint32_t> shown; // the front first
    shown.reserve(backToFront.size());
    std::vector<Rect> covers, areas;
    for (auto next = backToFront.rbegin(); next != backToFront.rend(); ++next) {
        const Patch& patch = patches[*next];
        const Rect bounds = patch.Bounds(), visible = Common(bounds, patch.clip);
        if (AreaOf(visible) <= 0 || std::ranges::any_of(covers, [&](Rect c) { return Hides(c, visible); })) continue;
        areas.assign(1, visible);
        if (!patch.isTurned && AreaOf(visible) >= kSmallestCut) {
            for (const Rect cover : covers) Subtract(cover, areas);
            // Added after its own cutting, or it would hide itself.
            if (patch.IsOpaque() && AreaOf(visible) >= kSmallestCover) covers.push_back(WholePixelsIn(visible));
        }
        if (patch.isTurned || (areas.size() == 1 && areas[0] == bounds)) {
            shown.push_back(*next);
            continue;
        }
        // A copy, because push_back may move the patches and leave the reference dangling.
        const Patch whole = patch;
        for (const Rect area : areas) {
            shown.push_back(static_cast<std::uint32_t>(patches.size()));
            patches.push_back(whole.Within(area));
        }
    }
    backToFront.assign(shown.rbegin(), shown.rend());
}
