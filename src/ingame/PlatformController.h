#pragma once
#include "engine/core/Object.h"

class GroundBlock;

enum class PlatformType : std::int32_t { Ground, CanJumpDown };

// What heroes ask of a surface: may they drop through it, and does it carry them along.
class PlatformController : public Component {
    COMPONENT(PlatformController)
public:
    PlatformType m_PlatformType = PlatformType::Ground;
    bool m_IsMovablePlatform = false;
    Vec2 m_Velocity;
    Ref<Collider> m_Collider;

    // What a level shows as ground: a thin one is open from below, and can be dropped through.
    static void MakeSolid(GroundBlock& block);
    bool CanJumpDown() const { return m_PlatformType == PlatformType::CanJumpDown; }

protected:
    void OnCreate() override;
};
