#pragma once
#include "engine/core/Object.h"

class Camera;

// Shows the same piece of the world on every window: its width on tall ones, else its height.
// Nothing uses it yet.
class FitCamera : public Component {
    COMPONENT(FitCamera)
public:
    static constexpr Vec2 kDesign{8.971467f, 15.975f};

    float widthToBeSeen = kDesign.x, heightToBeSeen = kDesign.y;

    void Fit();

protected:
    void OnCreate() override { Fit(); }
    void OnStart() override { Fit(); }

private:
    bool IsKeepWidth = true;
    Ref<Camera> cam;
};

// Covers what such a camera shows with a sprite of one unit.
// Nothing uses it yet.
class SpriteFitCamera : public Component {
    COMPONENT(SpriteFitCamera)
public:
    Ref<FitCamera> mFitCam;

protected:
    void OnStart() override;
};
