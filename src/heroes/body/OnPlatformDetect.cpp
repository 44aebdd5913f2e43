/*
 * In each physics step a small circle around the component is searched for ground, and the find
 * moves it between standing and airborne; m_OnLanding and m_OnTakeOff tell of the changes. Whoever
 * moves the object can also set the state by SetOnPlatform, or take it silently from the
 * surroundings by Settle. The simple queries answer from that stored state, so they are as old as
 * the last step or setting. CastPosToGround works apart from this and shares only the ground
 * layers.
 */
#include "heroes/body/OnPlatformDetect.h"

#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/run/PlatformController.h"

REFLECT_COMPONENT(OnPlatformDetect, Component, FIELDS(m_RigidBody2D, m_PhysicsCollider, m_Radius, CHECK_ON_PHYSICS_OBJ),
                  METHODS())
REFLECT_COMPONENT(CastPosToGround, Component, FIELDS(m_Height), METHODS(SetPosToGround))

namespace {
constexpr float kFastestLanding = 3; // upwards: it may rise with the ground
constexpr float kCastFrom = 2, kCastLength = 30;
}

std::uint32_t OnPlatformDetect::GroundLayers() { return Layers::Mask({GameTag::GROUND, GameTag::PLATFORM}); }

void OnPlatformDetect::OnCreate() {
    if (!m_RigidBody2D) m_RigidBody2D = GetComponentInParent<Body>();
    if (!m_PhysicsCollider && m_RigidBody2D) m_PhysicsCollider = m_RigidBody2D->GetComponent<Collider>();
}

void OnPlatformDetect::SetBody(const Ref<Body>& body, const Ref<Collider>& collider) {
    m_RigidBody2D = body;
    m_PhysicsCollider = collider;
}

bool OnPlatformDetect::IsColliderOn() const { return m_PhysicsCollider && m_PhysicsCollider->IsEnabled(); }
bool OnPlatformDetect::IsOnMovablePlatform() const { return m_CurPlatform && m_CurPlatform->m_IsMovablePlatform; }
bool OnPlatformDetect::CanJumpDown() const { return m_CurPlatform && m_CurPlatform->CanJumpDown(); }

std::vector<Ref<Collider>> OnPlatformDetect::GetListGroundOnLanding() const {
    std::vector<Ref<Collider>> found;
    for (Collider* ground : Physics::OverlapCircle(Position(), m_Radius, GroundLayers()))
        if (const auto* platform = ground->GetComponent<PlatformController>(); platform && platform->CanJumpDown())
            found.push_back(ground);
    return found;
}

// Not what it is dropping through.
Collider* OnPlatformDetect::FindGround() const {
    const std::uint32_t objects = CHECK_ON_PHYSICS_OBJ ? Layers::Mask({GameTag::PHYSICS_OBJECT}) : 0;
    // The first fitting collider wins. Triggers are passed over, for they carry nobody.
    for (Collider* ground : Physics::OverlapCircle(Position(), m_Radius, GroundLayers() | objects))
        if (!ground->m_IsTrigger && !(m_PhysicsCollider && ground->Ignores(*m_PhysicsCollider))) return ground;
    return nullptr;
}

void OnPlatformDetect::OnFixedUpdate() {
    if (CHECK_ON_PHYSICS_OBJ && m_PhysicsCollider)
        m_IsOnPhysicsObject =
            m_PhysicsCollider->IsTouchingLayers(Layers::Mask({GameTag::PHYSICS_OBJECT}) | GroundLayers());
    const Collider* ground = FindGround();
    const float speed = m_RigidBody2D->Velocity().y;
    // Rising faster than 3 ends the standing even while the circle still touches the ground; a
    // lift that rises at 2 keeps its rider.
    if (!ground || (m_IsOnPlatform && speed > kFastestLanding)) return TakeOff();
    auto* platform = ground->GetComponent<PlatformController>();
    const bool isAnother = !m_IsOnPlatform || m_CurPlatform != platform; // the seams of plain ground aren't felt
    // Speed is tested again for those in the air: who jumps at 8 up through a platform must not
    // land on it. The ground's closest point must also lie below the centre, or a wall at the side
    // would do as a floor. Plain ground has no PlatformController, so stepping between two pieces
    // of it compares null with null and tells nothing.
    if (isAnother && speed <= kFastestLanding && ground->ClosestPoint(Position()).y < Position().y) Land(platform);
}

void OnPlatformDetect::Land(PlatformController* platform) {
    m_CurPlatform = platform;
    m_IsOnPlatform = true;
    m_OnLanding();
}

void OnPlatformDetect::Settle() {
    const Collider* ground = FindGround();
    m_CurPlatform = ground ? ground->GetComponent<PlatformController>() : nullptr;
    m_IsOnPlatform = ground;
}

void OnPlatformDetect::TakeOff() {
    m_CurPlatform = nullptr;
    // If SetOnPlatform(false) came before, the event isn't told.
    if (std::exchange(m_IsOnPlatform, false)) m_OnTakeOff();
}

void CastPosToGround::SetPosToGround() {
    // Starting 2 above the object lets one that is sunk a little into the ground find the surface
    // over it; 28 remain for the way down.
    const PhysicsHit ground =
        Physics::RayCast(Position() + Vec2{0, kCastFrom}, {0, -1}, kCastLength, OnPlatformDetect::GroundLayers());
    if (ground) SetPosition({Position().x, ground.point.y + m_Height});
}
