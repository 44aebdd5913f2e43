#pragma once
#include <optional>

#include "engine/core/Component.h"

enum class BodyType { Static, Kinematic, Dynamic };

// What moves: solid against others where the layers say so. World units are metres, and every body weighs the same.
class Body : public Component {
    COMPONENT(Body)
public:
    BodyType m_Type = BodyType::Dynamic;
    float m_GravityScale = 1;
    float m_Bounce = 0;
    float m_Friction = 0;
    bool m_CanRotate = false; // contacts may turn it
    bool m_FreezeX = false, m_FreezeY = false;

    Vec2 Velocity() const { return m_Velocity; }
    void SetVelocity(Vec2 v) { m_Velocity = v; }
    void SetVelocityX(float x) { m_Velocity.x = x; }
    void SetVelocityY(float y) { m_Velocity.y = y; }
    void AddForce(Vec2 impulse) { m_Velocity += impulse; } // at once
    float Spin() const { return m_Spin; }                  // degrees a second
    void SetSpin(float degreesPerSecond) { m_Spin = degreesPerSecond; }
    void SetType(BodyType type) { m_Type = type; }
    void SetGravityScale(float scale) { m_GravityScale = scale; }
    bool IsSimulated() const { return m_IsSimulated && IsLive(); }
    void SetSimulated(bool on);                         // off: it neither moves nor touches
    void MoveTo(Vec2 position) { m_Target = position; } // at the next step; a kinematic one carries what stands on it
    // Rigidly joined to another body until cut.
    void JoinTo(Body& other) { m_JoinedTo = &other; }
    void CutJoint() { m_JoinedTo = nullptr; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Solids;
    Vec2 m_Velocity;
    float m_Spin = 0;
    bool m_IsSimulated = true;
    std::optional<Vec2> m_Target;
    Ref<Body> m_JoinedTo;
};
