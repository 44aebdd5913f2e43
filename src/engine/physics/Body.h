#pragma once
#include "engine/core/Component.h"

enum class BodyType { Static, Kinematic, Dynamic };

// What moves: solid against others where the layers say so. World units are metres.
class Body : public Component {
    COMPONENT(Body)
public:
    BodyType m_Type = BodyType::Dynamic;
    float m_GravityScale = 1;
    float m_Bounce = 0;
    float m_Friction = 0;
    bool m_CanRotate = false;
    bool m_FreezeX = false, m_FreezeY = false;

    Vec2 Velocity() const;
    void SetVelocity(Vec2 v);
    void SetVelocityX(float x) { SetVelocity({x, Velocity().y}); }
    void SetVelocityY(float y) { SetVelocity({Velocity().x, y}); }
    void AddForce(Vec2 impulse); // at once
    float Spin() const;          // degrees a second
    void SetSpin(float degreesPerSecond);
    void SetType(BodyType type);
    void SetGravityScale(float scale);
    bool IsSimulated() const;
    void SetSimulated(bool on); // off: it neither moves nor touches
    void MoveTo(Vec2 position); // a kinematic body carries what stands on it
    // Rigidly joined to another body until cut.
    void JoinTo(Body& other);
    void CutJoint();
};
