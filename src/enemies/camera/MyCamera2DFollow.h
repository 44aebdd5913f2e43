#pragma once
#include "engine/core/Object.h"

// Moves the camera's rig after its target: framed, smoothly, within limits.
class MyCamera2DFollow : public Component {
    COMPONENT(MyCamera2DFollow)
public:
    bool m_IsFixedCam = false; // the mission keeps it where it is
    bool m_EnableFollow = false;
    Ref<Object> m_Target;
    float m_CamW = 20, m_CamH = 10;        // what is visible
    float m_DeltaX = 0, m_DeltaY = 0.5f;   // it moves so freely, as a share of the view
    float m_Damping = 1;                   // seconds
    bool m_LockX = false, m_LockY = false; // it goes to these and stays there
    float m_LockXPos = 0, m_LockYPos = 0;
    bool m_ReFollowX = true, m_ReFollowY = true; // catching up
    bool m_FollowXDone = false, m_FollowYDone = false;
    bool m_EnableLimit = false; // of x; those of y always count
    Vec2 m_MinPos, m_MaxPos{100000, 100000};

    void StartFollow(Object* target);
    void StopFollow() { m_EnableFollow = false; }
    void SetTargetRatio(float ratioX, float ratioY);
    void UpdateMinPos();
    Vec2 GetCamOffset() const; // from the target to the rig
    void ForceUpdateOffset();  // at once
    void UpdateOffset();       // every fixed step

protected:
    void OnStart() override;
    void OnFixedUpdate() override { UpdateOffset(); }

private:
    float m_RatioW = 0.5f, m_RatioH = 0.5f; // where the target stands in the view
    Vec2 m_CurrentVelocity;
};
