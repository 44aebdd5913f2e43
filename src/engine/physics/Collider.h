#pragma once
#include "engine/core/Component.h"

class Body;

// A shape on an object. It belongs to the nearest Body above it; without one it is static ground or a static trigger.
// Touching is told as OnTriggerEnter and OnTriggerExit to the components on both colliders' objects and on their
// bodies' objects: once each per pair, whatever moved or was switched on or off.
class Collider : public Component {
    COMPONENT(Collider)
public:
    bool m_IsTrigger = false;
    bool m_IsOneWay = false; // solid from above only
    Vec2 m_Offset;

    Body* GetBody() const;
    Rect Bounds() const; // in the world
    bool Contains(Vec2 point) const;
    Vec2 ClosestPoint(Vec2 to) const;
    bool IsTouching(const Collider& other) const;
    bool IsTouchingLayers(std::uint32_t mask) const;
    std::vector<Collider*> Touching(std::uint32_t mask) const;

    // Lets two colliders pass through each other until switched back.
    static void Ignore(Collider& a, Collider& b, bool ignore = true);
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider)
public:
    Vec2 m_Size{1, 1};
};
class CircleCollider : public Collider {
    COMPONENT(CircleCollider)
public:
    float m_Radius = 0.5f;
};
class CapsuleCollider : public Collider { // upright
    COMPONENT(CapsuleCollider)
public:
    Vec2 m_Size{1, 2};
};
class PolygonCollider : public Collider {
    COMPONENT(PolygonCollider)
public:
    List<Vec2> m_Points; // convex, 3 to 8
};
