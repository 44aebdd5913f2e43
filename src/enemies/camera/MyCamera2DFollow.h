#pragma once
#include "engine/core/Object.h"

struct CameraProperty;

// Moves the camera's rig after its target: framed, smoothly, within limits.
class MyCamera2DFollow : public Component {
    COMPONENT(MyCamera2DFollow)
public:
    void StartFollow(Object* target);
    void StopFollow() { m_EnableFollow = false; }
    bool IsFollowing() const { return m_EnableFollow; }
    void ForceUpdateOffset(); // at once
    void UpdateOffset();      // in every fixed step of its controller

    void SetFixed(bool on) { m_IsFixedCam = on; } // the mission keeps it where it is
    void SetView(float width, float height);      // what is visible
    void SetProperties(const CameraProperty& settings);
    void SetDamping(float seconds) { m_Damping = seconds; }
    float Damping() const { return m_Damping; }
    void HoldHeight(); // of now
    void StopLockX() { m_LockX = false; }
    bool IsLockedX() const { return m_LockX; }

    void UpdateMinPos();
    void SetLimit(float left) { m_MinPos.x = left; } // it counts while it is enabled
    float Limit() const { return m_MinPos.x; }
    void EnableLimit(bool on) { m_EnableLimit = on; }

protected:
    void OnStart() override;

private:
    Vec2 GetCamOffset() const; // from the target to the rig

    bool m_IsFixedCam = false;
    bool m_EnableFollow = false;
    Ref<Object> m_Target;
    float m_CamW = 20, m_CamH = 10;
    float m_RatioW = 0.5f, m_RatioH = 0.5f; // where the target stands in the view
    float m_DeltaX = 0, m_DeltaY = 0.5f;    // it moves so freely, as a share of the view
    float m_Damping = 1;                    // seconds

    bool m_LockX = false, m_LockY = false; // it goes to these and stays there
    float m_LockXPos = 0, m_LockYPos = 0;
    bool m_ReFollowX = true, m_ReFollowY = true; // catching up
    bool m_FollowXDone = false, m_FollowYDone = false;

    bool m_EnableLimit = false; // of x; those of y always count
    Vec2 m_MinPos, m_MaxPos{100000, 100000};
    Vec2 m_CurrentVelocity;
};
