#include "support/Route.h"

#include "engine/physics/Physics.h"

namespace {

using Ledge = Route::Ledge;
using Hop = Route::Hop;

// With the second jump and something to spare.
constexpr float kHighest = 5.5f, kFarthest = 5.3f, kHigh = 3.5f, kFarthestWhenHigh = 3.5f;
constexpr float kBrink = 0.3f, kBeforeWall = 0.8f, kFoothold = 0.6f;
constexpr float kHeadroom = 1.5f, kNarrowest = 0.5f, kCostOfHop = 2, kSlack = 0.05f;

std::uint32_t Solid() { return Layers::Mask({"Ground"}); }

// The top of a collider, without what stands on it.
void AddLedges(const Collider& ground, std::vector<Ledge>& ledges) {
    const Rect area = ground.Bounds();
    std::vector<Rect> above;
    for (const Collider* other : Physics::OverlapBox({area.Center().x, area.Top() + kHeadroom / 2 + kSlack},
                                                     {area.w - kSlack, kHeadroom}, 0, Solid()))
        above.push_back(other->Bounds());
    std::ranges::sort(above, {}, &Rect::x);
    above.push_back({area.Right(), 0, 0, 0});
    float left = area.x;
    for (const Rect& cover : above) {
        if (cover.x - left >= kNarrowest) ledges.push_back({left, cover.x, area.Top(), ground.m_IsOneWay});
        left = std::max(left, cover.Right());
    }
}

// Up, across and down again.
bool IsFree(const Ledge& ledge, const Hop& hop) {
    const float top = std::max(ledge.y, hop.onto.y) + 1;
    const Vec2 corners[] = {{hop.from, ledge.y + 0.5f}, {hop.from, top}, {hop.to, top}, {hop.to, hop.onto.y + 0.5f}};
    for (int i = 0; i < 3; i++)
        if (const Vec2 way = corners[i + 1] - corners[i];
            way != Vec2{} && Physics::RayCast(corners[i], way, way.Length(), Solid()))
            return false;
    return true;
}

bool IsPossible(const Ledge& ledge, const Hop& hop) {
    const float rise = hop.onto.y - ledge.y;
    const bool isOnBoth =
        hop.from >= ledge.left && hop.from <= ledge.right && hop.to >= hop.onto.left && hop.to <= hop.onto.right;
    return isOnBoth && rise <= kHighest &&
           std::abs(hop.to - hop.from) <= (rise > kHigh ? kFarthestWhenHigh : kFarthest) && IsFree(ledge, hop);
}

// To the right, to the left, and straight up through a platform.
std::vector<Hop> HopsBetween(const Ledge& a, const Ledge& b, float x) {
    const float foothold = std::min(kFoothold, (b.right - b.left) / 2);
    std::vector<Hop> hops;
    if (b.y > a.y + kSlack) {
        hops = {{std::min(a.right - kBrink, b.left - kBeforeWall), b.left + foothold, b, true},
                {std::max(a.left + kBrink, b.right + kBeforeWall), b.right - foothold, b, true}};
        const float left = std::max(a.left, b.left) + kFoothold, right = std::min(a.right, b.right) - kFoothold;
        if (b.isOpen && left < right) hops.push_back({std::clamp(x, left, right), std::clamp(x, left, right), b, true});
    } else {
        hops = {{a.right - kBrink, std::max(a.right, b.left) + foothold, b, b.left > a.right + kSlack},
                {a.left + kBrink, std::min(a.left, b.right) - foothold, b, b.right < a.left - kSlack}};
    }
    std::erase_if(hops, [&](const Hop& hop) { return !IsPossible(a, hop); });
    return hops;
}

}

Route::Route() {
    constexpr Vec2 kEverywhere{1000, 200};
    for (const Collider* ground : Physics::OverlapBox({}, kEverywhere, 0, Layers::Mask({"Ground", "Platform"})))
        if (!ground->m_IsTrigger) AddLedges(*ground, m_Ledges);
}

const Ledge* Route::LedgeAt(Vec2 place) const {
    constexpr float kAside = 10, kAbove = 100, kSunk = 0.4f; // how much worse than a unit below
    const auto distance = [&](const Ledge& ledge) {
        const float aside = std::max({ledge.left - place.x, place.x - ledge.right, 0.0f}), below = place.y - ledge.y;
        return kAside * std::max(aside - kBrink, aside / 100) + (below < -kSunk ? kAbove : std::abs(below));
    };
    const auto nearest = std::ranges::min_element(m_Ledges, {}, distance);
    return nearest == m_Ledges.end() ? nullptr : &*nearest;
}

std::optional<std::vector<Hop>> Route::Find(Vec2 start, Vec2 goal) const {
    struct Way {
        const Ledge* ledge;
        float x;
        std::vector<Hop> hops;
    };
    const Ledge* last = LedgeAt(goal);
    if (!last) return std::nullopt;
    std::multimap<float, Way> open{{0.0f, Way{LedgeAt(start), start.x, {}}}}; // by length
    std::vector<const Ledge*> done;
    while (!open.empty()) {
        const auto shortest = open.extract(open.begin());
        const Way& way = shortest.mapped();
        if (way.ledge == last) return way.hops;
        if (std::ranges::count(done, way.ledge)) continue;
        done.push_back(way.ledge);
        for (const Ledge& next : m_Ledges) {
            if (std::ranges::count(done, &next)) continue;
            for (const Hop& hop : HopsBetween(*way.ledge, next, way.x)) {
                Way longer{&next, hop.to, way.hops};
                longer.hops.push_back(hop);
                const float length = std::abs(hop.from - way.x) + std::abs(hop.to - hop.from) +
                                     (hop.isJump ? kCostOfHop : 0) + (&next == last ? std::abs(goal.x - hop.to) : 0);
                open.emplace(shortest.key() + length, std::move(longer));
            }
        }
    }
    return std::nullopt;
}
