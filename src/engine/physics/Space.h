#pragma once
#include "engine/physics/Contacts.h"
#include "engine/physics/Outline.h"
#include "engine/physics/Physics.h"

class Solids;

// A live collider as physics sees it.
struct Placed {
    Collider* collider = nullptr; // none: switched off since
    const Object* object = nullptr;
    Body* body = nullptr;
    Affine toWorld;
    Outline shape;
    Rect bounds;
    Vec2 from; // where its object was at the last step
    int layer = 0;
    bool isNew = true; // not placed by its creator yet

    bool CanTouch() const { return collider && !object->IsDying() && (!body || body->IsSimulated()); }
};

// The table of all live colliders: moves the solid ones, finds contacts and answers queries.
class Space {
public:
    Space();
    ~Space();
    static Space& Get() { return World::Get().Module<Space>(); }
    // No flight: whatever goes so far in one step was put there.
    static bool IsLeap(Vec2 way) { return way.LengthSquared() > 3 * 3; }

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(Body& body);
    void Remove(Body& body);
    void SwitchSimulation(const Body& body);
    void Refilter(const Collider& collider);
    void SetGravity(Vec2 g);
    Vec2 Gravity() const;

    std::vector<PhysicsHit> Cast(const Outline& shape, Vec2 way, std::uint32_t mask);
    std::vector<Collider*> Overlap(const Outline& shape, std::uint32_t mask, const Collider* except = nullptr);
    const Contacts& GetContacts() const { return m_Contacts; }

private:
    void Step();
    void SettleNewOnes();
    void Refresh();
    static void Place(Placed& placed);
    void FindBodies();
    std::vector<Contact> FindContacts();
    template <class F>
    void EachNear(const Rect& area, std::uint32_t mask, F&& f);

    std::vector<Placed> m_All;
    std::unique_ptr<Solids> m_Solids;
    Contacts m_Contacts;
    std::uint32_t m_NextSerial = 1;
    std::uint64_t m_SeenMoves = 0, m_SeenParents = 0;
    bool m_HasNewOnes = false, m_AreBodiesStale = false;
};
