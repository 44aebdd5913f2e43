/*
 * Keeps each enabled collider in the Space and turns the shape's local fields into a world
 * outline. Bounds, Contains and ClosestPoint measure that outline afresh from the object's present
 * transform. The touching questions read the Space's contact list instead, so the two kinds of
 * answer can differ after a move.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Space.h"

REFLECT_COMPONENT(Collider, Component, FIELDS(m_IsTrigger, m_IsOneWay, m_Offset), METHODS())
REFLECT_COMPONENT(BoxCollider, Collider, FIELDS(m_Size), METHODS())
REFLECT_COMPONENT(CircleCollider, Collider, FIELDS(m_Radius), METHODS())
REFLECT_COMPONENT(CapsuleCollider, Collider, FIELDS(m_Size), METHODS())
REFLECT_COMPONENT(PolygonCollider, Collider, FIELDS(m_Points), METHODS())

void Collider::OnEnable() { Space::Get().Add(*this); }
void Collider::OnDisable() { Space::Get().Remove(*this); }

Body* Collider::GetBody() const { return GetComponentInParent<Body>(); }

// ---- shapes

Outline Collider::GetOutline() const { return {}; }

Outline BoxCollider::GetOutline() const {
    Outline shape;
    const Affine& toWorld = GetObject()->ToWorld();
    // Transforming each corner, not just the middle and the size, keeps the object's rotation in
    // the outline.
    for (Vec2 corner : {Vec2{-0.5f, -0.5f}, Vec2{0.5f, -0.5f}, Vec2{0.5f, 0.5f}, Vec2{-0.5f, 0.5f}})
        shape.Add(toWorld.Point(m_Offset + corner * m_Size));
    return shape;
}

// Sizes stay positive when a negative scale mirrors the object.
static Vec2 SizeInWorld(const Affine& toWorld, Vec2 size) {
    const Vec2 scale = toWorld.Scale();
    return {std::abs(size.x * scale.x), std::abs(size.y * scale.y)};
}

Outline CircleCollider::GetOutline() const {
    const Affine& toWorld = GetObject()->ToWorld();
    const Vec2 radii = SizeInWorld(toWorld, {m_Radius, m_Radius});
    // Uneven scaling still gives a circle, by the larger axis: radius 0.5 at scale (2, 1) becomes
    // 1.
    return Outline::Circle(toWorld.Point(m_Offset), std::max(radii.x, radii.y));
}

Outline CapsuleCollider::GetOutline() const {
    const Affine& toWorld = GetObject()->ToWorld();
    const Vec2 middle = toWorld.Point(m_Offset), size = SizeInWorld(toWorld, m_Size);
    // No straight part is left when the height does not exceed the width, and the length below
    // would be zero or negative.
    if (size.y <= size.x) return Outline::Circle(middle, size.x / 2);
    // From the middle to the centre of an end: size (1, 2) gives 0.5, and with radius 0.5 the
    // whole is 2 high.
    const Vec2 toEnd = toWorld.Direction({0, 1}).Normalized() * ((size.y - size.x) / 2);
    Outline shape;
    shape.Add(middle - toEnd);
    shape.Add(middle + toEnd);
    shape.radius = size.x / 2;
    return shape;
}

Outline PolygonCollider::GetOutline() const {
    Outline shape;
    for (Vec2 point : m_Points) shape.Add(GetObject()->ToWorld(m_Offset + point));
    return shape;
}

// ---- questions

Rect Collider::Bounds() const { return GetOutline().Bounds(); }
// The point is a circle of radius 0, so one on the edge counts as inside.
bool Collider::Contains(Vec2 point) const { return GapBetween(GetOutline(), Outline::Circle(point, 0)).IsClosed(); }
Vec2 Collider::ClosestPoint(Vec2 to) const {
    const Gap gap = GapBetween(GetOutline(), Outline::Circle(to, 0));
    return gap.IsClosed() ? to : gap.from;
}

bool Collider::IsTouching(const Collider& other) const { return Space::Get().GetContacts().Has(*this, other); }
bool Collider::IsTouchingLayers(std::uint32_t mask) const { return !Touching(mask).empty(); }
std::vector<Collider*> Collider::Touching(std::uint32_t mask) const {
    std::vector<Collider*> found;
    Space::Get().GetContacts().EachOf(*this, [&](Collider& other) {
        // The shift binds before the &, so this tests the bit of the other's layer.
        if (mask >> other.GetObject()->Layer() & 1) found.push_back(&other);
    });
    return found;
}

void Collider::Ignore(Collider& a, Collider& b, bool ignore) {
    const auto forget = [](Collider& one, Collider& other) {
        // Removing the old entry first prevents duplicates when a pair is ignored twice, and
        // clears out empty references on the way.
        std::erase_if(one.m_Ignored, [&](auto& ref) { return !ref || ref == &other; });
    };
    forget(a, b);
    forget(b, a);
    if (ignore) {
        a.m_Ignored.push_back(&b);
        b.m_Ignored.push_back(&a);
    }
    Space::Get().Refilter(a);
}
bool Collider::Ignores(const Collider& other) const {
    return !m_Ignored.empty() && std::find(m_Ignored.begin(), m_Ignored.end(), &other) != m_Ignored.end();
}
