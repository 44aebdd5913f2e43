/*
 * Decides at each physics step whether a body stands on ground, and reports the changes.
 * OnFixedUpdate looks for ground in a circle around this object, then Land or TakeOff updates the
 * state and fires its event. The queries read that state between steps, so they are as old as the
 * last step.
 */
#include "heroes/OnPlatformDetect.h"

#include "engine/physics/Physics.h"
#include "framework/GameTag.h"
#include "ingame/PlatformController.h"

REFLECT_COMPONENT(OnPlatformDetect, Component, FIELDS(m_RigidBody2D, m_PhysicsCollider, m_Radius, CHECK_ON_PHYSICS_OBJ),
                  METHODS())

namespace {
constexpr float kFastestLanding = 3; // upwards: it may rise with the ground
}

std::uint32_t OnPlatformDetect::GroundLayers() { return Layers::Mask({GameTag::GROUND, GameTag::PLATFORM}); }

bool OnPlatformDetect::IsColliderOn() const { return m_PhysicsCollider && m_PhysicsCollider->IsEnabled(); }
// A disabled collider stands on nothing, even though the stored flag stays set until a step clears
// it.
bool OnPlatformDetect::IsOnPlatform() const { return m_IsOnPlatform && IsColliderOn(); }
bool OnPlatformDetect::IsOnPhysicsObject() const { return m_IsOnPhysicsObject && IsColliderOn(); }
bool OnPlatformDetect::IsOnMovablePlatform() const { return m_CurPlatform && m_CurPlatform->m_IsMovablePlatform; }
bool OnPlatformDetect::CanJumpDown() const { return m_CurPlatform && m_CurPlatform->CanJumpDown(); }

// Lists every platform in reach that can be dropped through, not just the one landed on, since
// several may overlap the circle.
std::vector<Ref<Collider>> OnPlatformDetect::GetListGroundOnLanding() const {
    std::vector<Ref<Collider>> found;
    for (Collider* ground : Physics::OverlapCircle(Position(), m_Radius, GroundLayers()))
        if (const auto* platform = ground->GetComponent<PlatformController>(); platform && platform->CanJumpDown())
            found.push_back(ground);
    return found;
}

// Not what it is dropping through.
Collider* OnPlatformDetect::FindGround() const {
    // Triggers are skipped, and so is ground that ignores this body's collider; otherwise a drop
    // through a platform would end by landing on it again.
    for (Collider* ground : Physics::OverlapCircle(Position(), m_Radius, GroundLayers()))
        if (!ground->m_IsTrigger && !(m_PhysicsCollider && ground->Ignores(*m_PhysicsCollider))) return ground;
    return nullptr;
}

void OnPlatformDetect::OnFixedUpdate() {
    if (CHECK_ON_PHYSICS_OBJ && m_PhysicsCollider)
        m_IsOnPhysicsObject =
            m_PhysicsCollider->IsTouchingLayers(Layers::Mask({GameTag::PHYSICS_OBJECT}) | GroundLayers());
    Collider* ground = FindGround();
    const float speed = m_RigidBody2D->Velocity().y;
    // The speed matters only while standing. A jump at 8 takes off although the circle still
    // touches the ground.
    if (!ground || (m_IsOnPlatform && speed > kFastestLanding)) return TakeOff();
    // Moving straight from one ground to another counts as a new landing, with no takeoff between.
    const bool isNew = !m_IsOnPlatform || m_Ground != ground;
    // While the jump still rises faster than 3 it cannot land again, and ground whose nearest
    // point is not below this object is no footing.
    if (isNew && speed <= kFastestLanding && ground->ClosestPoint(Position()).y < Position().y) Land(*ground);
}

void OnPlatformDetect::Land(Collider& ground) {
    m_Ground = &ground;
    // Plain ground has no PlatformController, so this may be null while standing; the platform
    // queries then answer false.
    m_CurPlatform = ground.GetComponent<PlatformController>();
    m_IsOnPlatform = true;
    m_OnLanding();
}

void OnPlatformDetect::TakeOff() {
    // Runs at each step in the air, so the old flag is checked to fire the event only once.
    const bool wasOnGround = std::exchange(m_IsOnPlatform, false);
    m_Ground = nullptr;
    m_CurPlatform = nullptr;
    if (wasOnGround) m_OnTakeOff();
}
