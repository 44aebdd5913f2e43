#pragma once
#include "framework/objects/Event.h"

class Body;
class PlatformController;

// Feels the ground below somebody who walks.
class OnPlatformDetect : public Component {
    COMPONENT(OnPlatformDetect)
public:
    Ref<PlatformController> m_CurPlatform; // none on plain ground
    bool CHECK_ON_PHYSICS_OBJ = false;     // crates and the like count as ground
    Event<> m_OnLanding, m_OnTakeOff;

    static std::uint32_t GroundLayers();
    void SetBody(const Ref<Body>& body, const Ref<Collider>& collider);
    void SetOnPlatform(bool on) { m_IsOnPlatform = on; } // who jumps or lands knows it first
    bool IsOnPlatform() const { return m_IsOnPlatform && IsColliderOn(); }
    bool IsOnPhysicsObject() const { return m_IsOnPhysicsObject && IsColliderOn(); }
    bool IsOnMovablePlatform() const;
    bool CanJumpDown() const;
    void Settle();                                             // where it was put just now: no landing is told
    std::vector<Ref<Collider>> GetListGroundOnLanding() const; // all platforms here that it may drop through

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;

private:
    bool IsColliderOn() const;
    Collider* FindGround() const;
    void Land(PlatformController* platform);
    void TakeOff();

    Ref<Body> m_RigidBody2D;
    Ref<Collider> m_PhysicsCollider; // switched off, it stands on nothing
    float m_Radius = 0.3f;
    bool m_IsOnPlatform = false; // or on plain ground
    bool m_IsOnPhysicsObject = false;
};

// Puts its object on the ground below.
class CastPosToGround : public Component {
    COMPONENT(CastPosToGround)
public:
    float m_Height = 0; // above the ground

    void SetPosToGround(); // where there is none, it stays
};
