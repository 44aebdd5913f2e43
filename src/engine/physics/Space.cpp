/*
 * Keeps a table with one entry per live collider and turns it into contacts once each fixed step.
 * Step brings the cached shapes up to date, lets the solids move their objects, then compares each
 * object's last place with its present one to find who touched. Cast and Overlap use the same
 * table between steps and refresh it first, so they see objects that have moved since. Remove
 * leaves a hole that stays until the next step, so a walk over the table at other times has to
 * check for it.
 */
#include "engine/physics/Space.h"

#include "engine/physics/Solids.h"

Space::Space() : m_Solids(std::make_unique<Solids>()) {
    World::Get().On(Phase::FixedStep, [this] { Step(); });
    World::Get().On(Phase::Layout, [this] { SettleNewOnes(); });
}
Space::~Space() = default;

// ---- the table

void Space::Add(Collider& collider) {
    collider.m_Place = static_cast<int>(m_All.size());
    collider.m_Serial = m_NextSerial++;
    m_All.push_back({.collider = &collider, .object = collider.GetObject()});
    m_HasNewOnes = m_AreBodiesStale = true;
}
void Space::Remove(Collider& collider) {
    // The entry is blanked, not erased, so the m_Place of the other colliders still fits and a
    // walk over the table can go on. Step closes the holes and renumbers. The collider must be in
    // the table, since its place is used as an index.
    m_All[static_cast<std::size_t>(std::exchange(collider.m_Place, -1))].collider = nullptr;
    m_Solids->Remove(collider);
    m_Contacts.End(collider);
}
void Space::Add(Body& body) {
    m_Solids->Add(body);
    m_AreBodiesStale = true;
}
void Space::Remove(Body& body) {
    SwitchSimulation(body);
    m_Solids->Remove(body);
    m_AreBodiesStale = true;
}

// Marks the body's colliders as new, so that the next settling takes their present position as
// from. Otherwise all that they moved while switched off would count as the way of one step.
void Space::SwitchSimulation(const Body& body) {
    FindBodies();
    for (std::size_t i = 0; i < m_All.size(); i++) { // who is told may add some
        if (!m_All[i].collider || m_All[i].body != &body) continue;
        m_All[i].isNew = m_HasNewOnes = true;
        if (!body.IsSimulated()) m_Contacts.End(*m_All[i].collider);
    }
}
void Space::Refilter(const Collider& collider) { m_Solids->Refilter(collider); }
void Space::SetGravity(Vec2 g) { m_Solids->SetGravity(g); }
Vec2 Space::Gravity() const { return m_Solids->Gravity(); }

void Space::FindBodies() {
    const std::uint64_t parents = Object::ParentChanges();
    if (!std::exchange(m_AreBodiesStale, false) && m_SeenParents == parents) return;
    m_SeenParents = parents;
    for (Placed& placed : m_All)
        if (placed.collider) placed.body = placed.collider->GetBody();
}

void Space::Place(Placed& placed) {
    placed.toWorld = placed.object->ToWorld();
    placed.shape = placed.collider->GetOutline();
    placed.bounds = placed.shape.Bounds();
    placed.layer = placed.object->Layer();
}

// What changed its place since the last look.
void Space::Refresh() {
    FindBodies();
    const std::uint64_t moves = Object::Moves();
    // With new entries about, m_SeenMoves isn't updated and each query looks again until
    // SettleNewOnes has run. Placing a new entry here leaves its isNew and from alone, as it may
    // still be moved.
    if (!m_HasNewOnes && std::exchange(m_SeenMoves, moves) == moves) return;
    for (Placed& placed : m_All)
        if (placed.collider &&
            (placed.isNew || placed.toWorld != placed.object->ToWorld() || placed.layer != placed.object->Layer()))
            Place(placed);
}

// Their creator has placed them by now: the way there was none.
void Space::SettleNewOnes() {
    if (!std::exchange(m_HasNewOnes, false)) return;
    for (Placed& placed : m_All)
        if (placed.collider && std::exchange(placed.isNew, false)) {
            Place(placed);
            placed.from = placed.object->Position();
        }
}

// ---- a step

void Space::Step() {
    // Place reads collider and object unchecked further down, so the holes have to go first.
    std::erase_if(m_All, [](const Placed& placed) { return !placed.collider; });
    for (std::size_t i = 0; i < m_All.size(); i++) m_All[i].collider->m_Place = static_cast<int>(i);
    FindBodies();
    SettleNewOnes();
    for (Placed& placed : m_All) Place(placed);
    m_Solids->Step(m_All);
    // The solids have moved objects, so shapes are read again. But from still holds the places
    // before the step: FindContacts needs it, and only then does it move on.
    Refresh();
    std::vector<Contact> contacts = FindContacts();
    for (Placed& placed : m_All) placed.from = placed.object->Position();
    m_Contacts.Change(std::move(contacts));
}

namespace {
// A collider with the way that it came in this step.
struct Mover {
    Rect bounds;
    std::uint32_t layer, meets; // masks
    const Placed* placed;
    Vec2 moved;
};

bool IsSolidPair(const Placed& a, const Placed& b) {
    return !a.collider->m_IsTrigger && !b.collider->m_IsTrigger && Layers::AreSolid(a.layer, b.layer);
}

// Solid pairs are Box2D's when one of them falls and bumps; ground doesn't notice ground.
bool MayTouch(const Placed& a, const Placed& b) {
    if (a.body == b.body && (a.body || a.object == b.object)) return false;
    if (a.collider->Ignores(*b.collider)) return false;
    const auto isDynamic = [](const Placed& p) { return p.body && p.body->m_Type == BodyType::Dynamic; };
    // A solid pair counts here only when at least one has a body and neither is dynamic, such as a
    // moved body that isn't dynamic against a collider without a body. Pairs with a trigger always
    // pass.
    return !IsSolidPair(a, b) || ((a.body || b.body) && !isDynamic(a) && !isDynamic(b));
}

float Thickness(const Rect& bounds) { return std::min(bounds.w, bounds.h); }
}

// A pair whose relative way is shorter than half the sum of its thicknesses is tested only where
// it stands now. Two 1 by 1 boxes have a safeWay of 1: a way of 0.5 gets this short test, one of
// 1.5 is swept, or they could skip past each other. A pair already in contact gets the short test
// too, since a sweep from the old places would find the old touch again after they have parted.
static bool DoTouch(const Mover& a, const Mover& b, const Contacts& before, Contact& contact) {
    const Outline &one = a.placed->shape, &other = b.placed->shape;
    const Vec2 way = b.moved - a.moved;
    const float safeWay = (Thickness(a.placed->bounds) + Thickness(b.placed->bounds)) / 2;
    const bool isSlow = way.LengthSquared() < safeWay * safeWay;
    if (isSlow || before.Has(*a.placed->collider, *b.placed->collider)) return GapBetween(one, other).IsClosed();
    const auto touch = Sweep(one.MovedBy(-a.moved), other.MovedBy(-b.moved), way);
    if (touch) contact.when = touch->when;
    return touch.has_value();
}

std::vector<Contact> Space::FindContacts() {
    std::vector<Contact> found;
    m_Solids->FindContacts(found);
    std::vector<Mover> movers;
    movers.reserve(m_All.size());
    for (const Placed& placed : m_All) {
        if (!placed.CanTouch() || !placed.collider->m_IsReady || placed.shape.count == 0) continue;
        Vec2 moved = placed.object->Position() - placed.from;
        if (IsLeap(moved)) moved = {};
        const Rect start{placed.bounds.x - moved.x, placed.bounds.y - moved.y, placed.bounds.w, placed.bounds.h};
        movers.push_back(
            {Around(placed.bounds, start), 1u << placed.layer, Layers::MaskOfMeeting(placed.layer), &placed, moved});
    }
    // Sorted by left edge, so the inner loop can stop at the first box that begins to the right of
    // a. With a spanning 0 to 2 and others starting at 1, 3 and 4, it stops at 3.
    std::sort(movers.begin(), movers.end(), [](const Mover& a, const Mover& b) { return a.bounds.x < b.bounds.x; });
    for (auto a = movers.begin(); a != movers.end(); ++a)
        for (auto b = a + 1; b != movers.end() && b->bounds.x <= a->bounds.Right(); ++b) {
            if (!(a->meets & b->layer) || !DoBoundsTouch(a->bounds, b->bounds)) continue;
            if (!MayTouch(*a->placed, *b->placed)) continue;
            Contact contact({a->placed->collider, a->placed->body}, {b->placed->collider, b->placed->body});
            contact.distance = Vec2::Distance(a->placed->bounds.Center(), b->placed->bounds.Center());
            if (DoTouch(*a, *b, m_Contacts, contact)) found.push_back(contact);
        }
    return found;
}

// ---- questions

template <class F>
void Space::EachNear(const Rect& area, std::uint32_t mask, F&& f) {
    Refresh();
    for (const Placed& placed : m_All)
        if (placed.collider && (mask >> placed.layer & 1) && DoBoundsTouch(placed.bounds, area) && placed.CanTouch() &&
            placed.shape.count > 0)
            f(placed);
}

std::vector<PhysicsHit> Space::Cast(const Outline& shape, Vec2 way, std::uint32_t mask) {
    std::vector<PhysicsHit> hits;
    const Rect area = Around(shape.Bounds(), shape.MovedBy(way).Bounds());
    EachNear(area, mask, [&](const Placed& placed) {
        const auto touch = Sweep(placed.shape, shape, way);
        if (!touch) return;
        // A zero normal means that the shape overlapped the collider before it moved; such a hit
        // faces back along the way.
        const bool startsInside = touch->normal == Vec2{};
        hits.push_back({placed.collider, touch->point, startsInside ? -way.Normalized() : touch->normal,
                        touch->when * way.Length()});
    });
    std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
    return hits;
}

// Nearest first, measured from the middle of the shape's bounds as a circle of radius 0. Colliders
// that cover this middle get 0 and keep their table order, as the sort is stable.
std::vector<Collider*> Space::Overlap(const Outline& shape, std::uint32_t mask, const Collider* except) {
    std::vector<std::pair<float, Collider*>> found;
    const Outline middle = Outline::Circle(shape.Bounds().Center(), 0);
    EachNear(shape.Bounds(), mask, [&](const Placed& placed) {
        if (placed.collider == except || !GapBetween(placed.shape, shape).IsClosed()) return;
        const Gap gap = GapBetween(placed.shape, middle);
        found.emplace_back(gap.IsClosed() ? 0 : gap.width, placed.collider);
    });
    std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<Collider*> colliders;
    for (auto& [distance, collider] : found) colliders.push_back(collider);
    return colliders;
}
