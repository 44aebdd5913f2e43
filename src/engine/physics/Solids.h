#pragma once
#include <box2d/box2d.h>

#include "engine/physics/Space.h"

// Box2D's share of the work: bodies, and the solid colliders that they stand on and bump into.
class Solids final : b2ContactListener, b2ContactFilter {
public:
    Solids();
    void SetGravity(Vec2 g) { m_World.SetGravity({g.x, g.y}); }
    Vec2 Gravity() const { return {m_World.GetGravity().x, m_World.GetGravity().y}; }
    void Add(Body& body) { PieceOf(body); }
    void Remove(const Body& body) { DropPiece(body); }
    void Remove(const Collider& collider) { DropPart(collider); }
    void Refilter(const Collider& collider);
    void Step(const std::vector<Placed>& colliders); // as their objects stand now
    void FindContacts(std::vector<Contact>& found);

private:
    // What moves as one: a body with the colliders below it, or a lone collider that others stand on.
    struct Piece {
        Object* object = nullptr;
        Body* body = nullptr;
        b2Body* box = nullptr;
        b2Joint* joint = nullptr;
        Vec2 place; // where the object was when both last agreed
        Vec2 start; // where the piece was before this step
        float angle = 0;
        bool isNew = true, hasNewWeight = true;

        bool IsDynamic() const { return body && body->m_Type == BodyType::Dynamic; }
        Vec2 Position() const { return {box->GetPosition().x, box->GetPosition().y}; }
    };
    // A solid collider as its piece has it.
    struct Part {
        Collider* collider = nullptr;
        Component* owner = nullptr; // the piece's body, or itself
        Piece* piece = nullptr;
        Outline shape; // as seen from the piece
        float friction = 0, bounce = 0;
        int layer = 0;
        std::vector<b2Fixture*> fixtures;

        bool IsSameAs(const Part& other) const;
        bool IsUprightBox() const;
        Rect Bounds(Vec2 piecePosition) const;
    };

    Piece& PieceOf(Component& bodyOrLoneCollider);
    void DropPiece(const Component& owner);
    Part Describe(const Placed& placed);
    static Part& PartOf(b2Fixture* fixture) { return *reinterpret_cast<Part*>(fixture->GetUserData().pointer); }
    void Fit(const Placed& placed);
    void Build(Part& part);
    void DropPart(const Collider& collider);

    static void BeforeStep(Piece& piece);
    static Vec2 Place(Piece& piece);
    static void AfterStep(Piece& piece);
    static void Follow(Piece& piece, Body& body);
    static void WeighOne(b2Body& box);
    void Join(Piece& piece);
    template <class F>
    void EachPiece(F&& f);

    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
    void PreSolve(b2Contact* contact, const b2Manifold*) override;
    static bool IsPassing(const Part& mover, const Part& platform);
    bool IsSeam(const Part& ground, const Part& mover, const b2Contact& contact, const b2WorldManifold& touch) const;
    bool IsCovered(Vec2 point, const Part& ground, const Part& mover) const;
    void ListClosedGround();

    b2World m_World{{0, -9.81f}};
    std::unordered_map<const Component*, Piece> m_Pieces; // by their Body or lone collider
    std::unordered_map<const Collider*, Part> m_Parts;
    std::vector<b2Fixture*> m_Closed; // during a step: the ground that nobody passes through
};
