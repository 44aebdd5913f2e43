#pragma once
#include "engine/core/Component.h"

class Body;
struct Outline;

// A shape on an object. It belongs to the nearest Body above it; without one it is static ground or a static trigger.
// Touching is told as OnTriggerEnter and OnTriggerExit to the components on both colliders' objects and on their
// bodies' objects: once each per pair, whatever moved or was switched on or off. A field that changes counts from the
// next fixed step.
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
    // What it touched at the last fixed step.
    bool IsTouching(const Collider& other) const;
    bool IsTouchingLayers(std::uint32_t mask) const;
    std::vector<Collider*> Touching(std::uint32_t mask) const;

    // Lets two colliders pass through each other until switched back.
    static void Ignore(Collider& a, Collider& b, bool ignore = true);
    bool Ignores(const Collider& other) const;

    virtual Outline GetOutline() const; // in the world; a bare collider has none

protected:
    void OnEnable() override;
    void OnStart() override { m_IsReady = true; }
    void OnDisable() override;

private:
    friend class Space;
    friend class Contacts;
    friend struct Contact;
    std::vector<Ref<Collider>> m_Ignored;
    int m_Place = -1;           // in the space's table; -1: switched off
    std::uint32_t m_Serial = 0; // another one at each switching on
    bool m_IsReady = false;     // its object's components are ready to be told
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider)
public:
    Vec2 m_Size{1, 1};
    Outline GetOutline() const override;
};
class CircleCollider : public Collider {
    COMPONENT(CircleCollider)
public:
    float m_Radius = 0.5f;
    Outline GetOutline() const override;
};
class CapsuleCollider : public Collider { // upright
    COMPONENT(CapsuleCollider)
public:
    Vec2 m_Size{1, 2};
    Outline GetOutline() const override;
};
class PolygonCollider : public Collider {
    COMPONENT(PolygonCollider)
public:
    List<Vec2> m_Points; // convex, 3 to 8
    Outline GetOutline() const override;
};
