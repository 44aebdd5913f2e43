/*
 * Finds a hero's way over the world as a chain of hops between flat ledges. The constructor
 * collects the ledges from ground, lifts and falling platforms and cuts out what burns or stings.
 * Find then searches them, cheapest way first; HopsBetween proposes the moves from one ledge to
 * another, and IsPossible drops those that are too high, too far or blocked. The ledges are taken
 * once, so a Route shows the world as it was at that moment, and its pointers to lifts and
 * platforms are good only as long as these exist.
 */
#include "support/Route.h"

#include "engine/physics/Physics.h"
#include "ingame/pieces/DropablePlatform.h"
#include "ingame/pieces/MovableGround.h"
#include "ingame/pieces/MovablePlatform.h"
#include "ingame/traps/BeamTrap.h"
#include "support/Obstacles.h"

namespace {

using Ledge = Route::Ledge;
using Hop = Route::Hop;

// With the second jump and something to spare.
constexpr float kHighest = 5.5f, kFarthest = 5.3f, kHigh = 3.5f, kFarthestWhenHigh = 3.5f;
// Distances from an edge: he leaves his ledge kBrink before its end, jumps kBeforeWall beside a
// higher one and comes down kFoothold inside the next.
constexpr float kBrink = 0.3f, kBeforeWall = 0.8f, kFoothold = 0.6f;
// kCostOfHop is in units of way, so a jump is worth a detour of 2 on foot.
constexpr float kHeadroom = 1.5f, kNarrowest = 0.5f, kCostOfHop = 2, kSlack = 0.05f;

std::uint32_t Solid() { return Layers::Mask({"Ground"}); }

// The top of a collider, without what stands on it.
void AddLedges(const Collider& ground, const std::vector<Rect>& pools, std::vector<Ledge>& ledges) {
    // Goes over the top from left to right and keeps the gaps between the things that cover it. A
    // top from 0 to 10 with a box from 4 to 6 on it gives the ledges 0 to 4 and 6 to 10.
    const Rect area = ground.Bounds();
    std::vector<Rect> above;
    // The box begins kSlack above the top, so that the ground doesn't find itself.
    for (const Collider* other : Physics::OverlapBox({area.Center().x, area.Top() + kHeadroom / 2 + kSlack},
                                                     {area.w - kSlack, kHeadroom}, 0, Solid()))
        above.push_back(other->Bounds());
    for (const Rect& pool : pools)
        if (pool.Overlaps(area)) above.push_back(pool);
    std::ranges::sort(above, {}, &Rect::x);
    // A cover without width at the right end closes the last gap; it must come after the sorting.
    above.push_back({area.Right(), 0, 0, 0});
    float left = area.x;
    for (const Rect& cover : above) {
        if (cover.x - left >= kNarrowest) ledges.push_back({left, cover.x, area.Top(), ground.m_IsOneWay});
        // Covers may overlap, and a short one inside a long one must not move the edge back.
        left = std::max(left, cover.Right());
    }
}

// Both ends carry the same lift, by which HopsBetween recognizes a ride.
void AddEnds(const MovablePlatform& lift, float width, std::vector<Ledge>& ledges) {
    for (const Vec2 end : {lift.startPos, lift.endPos})
        ledges.push_back({end.x - width / 2, end.x + width / 2, end.y, true, &lift});
}

void AddLanding(const DropablePlatform& drop, std::vector<Ledge>& ledges) {
    constexpr float kDeepest = 30;
    const Rect deck = drop.m_Foot->Bounds();
    // The top comes down by as much as the box can fall: a deck with its top at 8 and 5 units of
    // air below lands at 3. Without ground within kDeepest there is no ledge.
    if (const PhysicsHit ground = Physics::BoxCast(deck.Center(), deck.Size(), 0, {0, -1}, kDeepest, Solid()))
        ledges.push_back({deck.x, deck.Right(), deck.Top() - ground.distance, true, nullptr, &drop});
}

// Up, across and down again.
bool IsFree(const Ledge& ledge, const Hop& hop) {
    // The way runs 1 above the higher ledge: from 0 to a ledge at 3 it goes up to 4, across, and
    // down to 3.5. Both ends stay 0.5 above their ledges, so that the rays don't hit the floor.
    const float top = std::max(ledge.y, hop.onto.y) + 1;
    const Vec2 corners[] = {{hop.from, ledge.y + 0.5f}, {hop.from, top}, {hop.to, top}, {hop.to, hop.onto.y + 0.5f}};
    for (int i = 0; i < 3; i++)
        if (const Vec2 way = corners[i + 1] - corners[i];
            way != Vec2{} && Physics::RayCast(corners[i], way, way.Length(), Solid()))
            return false;
    return true;
}

bool IsPossible(const Ledge& ledge, const Hop& hop) {
    // Negative on the way down, which has no limit of its own. A rise of 3 allows 5.3 across, a
    // rise of 4 only 3.5.
    const float rise = hop.onto.y - ledge.y;
    const bool isOnBoth =
        hop.from >= ledge.left && hop.from <= ledge.right && hop.to >= hop.onto.left && hop.to <= hop.onto.right;
    return isOnBoth && rise <= kHighest &&
           std::abs(hop.to - hop.from) <= (rise > kHigh ? kFarthestWhenHigh : kFarthest) && IsFree(ledge, hop);
}

// To the right, to the left, and straight up through a platform.
std::vector<Hop> HopsBetween(const Ledge& a, const Ledge& b, float x) {
    // A ride skips IsPossible, since the limits of a jump don't matter to one who stands still on
    // the lift.
    if (a.lift && a.lift == b.lift) return {{x, b.Middle(), b, false, true}};
    // On a ledge narrower than two footholds he aims at its middle: 0.4 inside one that is 0.8
    // wide.
    const float foothold = std::min(kFoothold, (b.right - b.left) / 2);
    std::vector<Hop> hops;
    if (b.y > a.y + kSlack) {
        // From a ledge 0 to 10 up to one from 4 to 8, the first hop starts at min(9.7, 3.2) = 3.2
        // and ends at 4.6.
        hops = {{std::min(a.right - kBrink, b.left - kBeforeWall), b.left + foothold, b, true},
                {std::max(a.left + kBrink, b.right + kBeforeWall), b.right - foothold, b, true}};
        const float left = std::max(a.left, b.left) + kFoothold, right = std::min(a.right, b.right) - kFoothold;
        // The spot nearest to x that is under both ledges. Without left < right, std::clamp would
        // have no valid range.
        if (b.isOpen && left < right) hops.push_back({std::clamp(x, left, right), std::clamp(x, left, right), b, true});
    } else {
        // Only a real gap takes a jump. From 0 to 5 over to a ledge from 7 to 12 he jumps from 4.7
        // to 7.6; if that ledge began at 3, he would walk off and land at 5.6.
        hops = {{a.right - kBrink, std::max(a.right, b.left) + foothold, b, b.left > a.right + kSlack},
                {a.left + kBrink, std::min(a.left, b.right) - foothold, b, b.right < a.left - kSlack}};
    }
    std::erase_if(hops, [&](const Hop& hop) { return !IsPossible(a, hop); });
    return hops;
}

}

Route::Route() {
    constexpr Vec2 kEverywhere{1000, 200};
    constexpr float kHeat = 0.4f;  // beside a pool
    constexpr float kTooShort = 1; // seconds, to run over spikes
    std::vector<Rect> pools;
    for (const MagmaPool* pool : Object::FindAllOfType<MagmaPool>()) {
        const Rect area = pool->m_Collider->Bounds();
        pools.push_back({area.x - kHeat, area.y, area.w + 2 * kHeat, area.h});
    }
    for (const SpikeBall* ball : Object::FindAllOfType<SpikeBall>()) { // one that has come down is as bad
        const Rect area = ball->m_Collider->Bounds();
        // Moved down by kHeat as well, so that a ball lying on the ground overlaps it and
        // AddLedges counts it as a cover.
        pools.push_back({area.x - kHeat, area.y - kHeat, area.w + 2 * kHeat, area.h});
    }
    for (const SpikeTrap* spikes : Object::FindAllOfType<SpikeTrap>()) { // those that hardly ever rest
        const Rect area = spikes->m_Collider->Bounds();
        if (spikes->m_TimeOff < kTooShort) pools.push_back({area.x - kHeat, area.y, area.w + 2 * kHeat, area.h});
    }
    for (const Collider* ground : Physics::OverlapBox({}, kEverywhere, 0, Layers::Mask({"Ground", "Platform"}))) {
        const auto* movable = ground->GetComponentInParent<MovableGround>();
        if (ground->m_IsTrigger || (movable && Obstacles::IsSinking(*movable))) continue;
        // Lifts and platforms yet to fall are asked for first, for their present place isn't where
        // a hero will use them. A platform that has landed is plain ground.
        if (const auto* lift = ground->GetComponent<MovablePlatform>())
            AddEnds(*lift, ground->Bounds().w, m_Ledges);
        else if (const auto* drop = ground->GetComponentInParent<DropablePlatform>(); drop && !drop->IS_LANDED)
            AddLanding(*drop, m_Ledges);
        else
            AddLedges(*ground, pools, m_Ledges);
    }
}

Ledge Ledge::In(float seconds) const {
    if (!lift) return *this;
    const Vec2 way = lift->targetMove - lift->Position();
    // With 3 units to go at speed 2, one second gives -1, a place 1 before the end; two seconds
    // give 1, as far back from it. This holds for one turn, so seconds must not reach past the
    // next one.
    const float beyond = lift->m_Speed * seconds - way.Length(); // it turns at its end
    const Vec2 at = lift->targetMove - way.Normalized() * std::abs(beyond);
    return {at.x - (right - left) / 2, at.x + (right - left) / 2, at.y, isOpen, lift};
}

const Ledge& Route::EndOf(const MovablePlatform& lift) const {
    // The lift must be among the ledges. The first match is the end at startPos, as AddEnds adds
    // that one first.
    return *std::ranges::find(m_Ledges, &lift, &Ledge::lift);
}

const Ledge* Route::LedgeAt(Vec2 place) const {
    constexpr float kAside = 10, kAbove = 100, kSunk = 0.4f; // how much worse than a unit below
    const auto distance = [&](const Ledge& ledge) {
        const float aside = std::max({ledge.left - place.x, place.x - ledge.right, 0.0f}), below = place.y - ledge.y;
        // A place 1 above a ledge costs 1, one 1 below it costs 100, and 1.3 beside it adds 10.
        // Within kBrink the side costs next to nothing, just enough to prefer a ledge right under
        // the place.
        return kAside * std::max(aside - kBrink, aside / 100) + (below < -kSunk ? kAbove : std::abs(below));
    };
    const auto nearest = std::ranges::min_element(m_Ledges, {}, distance);
    return nearest == m_Ledges.end() ? nullptr : &*nearest;
}

std::optional<std::vector<Hop>> Route::Find(Vec2 start, Vec2 goal) const {
    const Ledge* first = LedgeAt(start);
    return first ? Find(*first, start.x, goal) : std::nullopt;
}

std::optional<std::vector<Hop>> Route::Find(const Ledge& first, float x, Vec2 goal) const {
    struct Way {
        const Ledge* ledge;
        float x;
        std::vector<Hop> hops;
    };
    // Ledges are compared by address. The first may be a copy, as from Ledge::In, but then it
    // isn't the goal even where it lies on it.
    const Ledge* last = LedgeAt(goal);
    std::multimap<float, Way> open{{0.0f, Way{&first, x, {}}}}; // by length
    std::vector<const Ledge*> done;
    while (!open.empty()) {
        const auto shortest = open.extract(open.begin());
        const Way& way = shortest.mapped();
        if (way.ledge == last) return way.hops;
        // A ledge can wait in the queue several times; the first to come out had the shortest way,
        // and the rest are dropped.
        if (std::ranges::count(done, way.ledge)) continue;
        done.push_back(way.ledge);
        for (const Ledge& next : m_Ledges) {
            if (std::ranges::count(done, &next)) continue;
            for (const Hop& hop : HopsBetween(*way.ledge, next, way.x)) {
                Way longer{&next, hop.to, way.hops};
                longer.hops.push_back(hop);
                // From x = 1, a jump from 4 to 6 costs 3 + 2 + 2 = 7. On the last ledge the walk
                // to the goal counts too, because the search stops on reaching that ledge.
                const float length = std::abs(hop.from - way.x) + std::abs(hop.to - hop.from) +
                                     (hop.isJump ? kCostOfHop : 0) + (&next == last ? std::abs(goal.x - hop.to) : 0);
                open.emplace(shortest.key() + length, std::move(longer));
            }
        }
    }
    return std::nullopt;
}
