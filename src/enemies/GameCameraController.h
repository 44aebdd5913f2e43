#pragma once
#include "enemies/CameraControl.h"

// The rig that a mission's camera rides on.
class GameCameraController : public Component {
    COMPONENT(GameCameraController)
public:
    float m_WidthToView = 20, m_HeightToView = 10; // what is visible, in world units
    Ref<CameraControl> m_CamShake;

    void ShakeCam(float intensity, int shakes, float speed) { m_CamShake->Shake(intensity, shakes, speed); }
    bool CheckPointInsideScreen(float x, float y, float margin) const; // a little more than the view
    bool CheckPointInsideCamera(float x, float y) const;
};
