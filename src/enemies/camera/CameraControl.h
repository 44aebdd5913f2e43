#pragma once
#include "engine/core/Object.h"

// Shakes a child of the camera's rig, and can move the rig.
class CameraControl : public Component {
    COMPONENT(CameraControl)
public:
    Ref<Object> MainAxis, ShakeAxis;

    // So many points at random, the last one at rest.
    void Shake(float intensity, int shakes, float speed);
    bool isShaking() const { return m_ShakesLeft > 0; }
    void Move(float dx, float dy, float speed = 0);
    void SetPosition(float x, float y);

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    void UpdateShake();
    void UpdateMove();

    float MoveSpeed = 10; // units a second, unless a move has its own
    float SnapDistance = 0.25f;
    bool IsMoving = false;
    int m_ShakesLeft = 0;
    float m_Intensity = 0, m_ShakeSpeed = 0, m_CurrentMoveSpeed = 0;
    Vec2 m_Rest, m_NextShake; // local to the axis' parent
    Vec2 m_Destination;
};
