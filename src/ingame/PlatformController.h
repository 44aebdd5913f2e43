#pragma once
#include "engine/core/Object.h"

enum class PlatformType : std::int32_t { Ground, CanJumpDown };

// What heroes ask of a surface: may they drop through it, and does it carry them along.
class PlatformController : public Component {
    COMPONENT(PlatformController)
public:
    PlatformType m_PlatformType = PlatformType::Ground;
    bool m_IsMovablePlatform = false;
    Vec2 m_Velocity;
    Ref<Collider> m_Collider;

    bool CanJumpDown() const { return m_PlatformType == PlatformType::CanJumpDown; }

protected:
    void OnCreate() override;
};
