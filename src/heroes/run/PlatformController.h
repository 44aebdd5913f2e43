#pragma once
#include "engine/core/Object.h"

class ColliderDetector;
class GroundBlock;
class MovablePlatform;

enum class PlatformType : std::int32_t { Ground, CanJumpDown };

// What heroes ask of a surface: may they drop through it, and does it carry them along.
class PlatformController : public Component {
    COMPONENT(PlatformController)
public:
    PlatformType m_PlatformType = PlatformType::Ground;
    bool m_IsMovablePlatform = false;
    bool m_IsMovableGround = false; // a boss sinks it
    Ref<MovablePlatform> m_MovablePlatform;
    float m_RangeDetect = 15; // half its size
    Vec2 m_Velocity;
    Ref<Collider> m_Collider;

    // What a level shows as ground: a thin one is open from below, and can be dropped through.
    static void MakeSolid(GroundBlock& block);
    bool CanJumpDown() const { return m_PlatformType == PlatformType::CanJumpDown; }
    bool MayGoAway() const { return m_IsMovablePlatform || m_IsMovableGround; }
    Vec2 GetVelocity() const { return m_Velocity; }
    void StartMove();
    void EndMove();

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;

private:
    void DetectHero(const Collider& other);

    Ref<ColliderDetector> m_TriggerDistance; // a moving one starts when the hero comes into it
    Vec2 lastPos;
};
