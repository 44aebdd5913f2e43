/*
 * Sets a camera's size so that a tall window shows the design's full width and a wider one its
 * full height, and scales a sprite to the same area. The sprite reads the sizes that Fit has left
 * behind.
 */
#include "enemies/camera/FitCamera.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "framework/objects/SimpleLog.h"

REFLECT_COMPONENT(FitCamera, Component, FIELDS(cam), METHODS())
REFLECT_COMPONENT(SpriteFitCamera, Component, FIELDS(mFitCam), METHODS())

constexpr float kTall = 1.7777778f;

void FitCamera::Fit() {
    if (!cam) cam = GetComponent<Camera>();
    if (!cam) return;
    const Vec2 window = Screen::Canvas();
    // A window of 1000 by 2000 has the ratio 2: the width stays 8.97, the height becomes 17.94 and
    // the size, half of it, 8.97.
    IsKeepWidth = window.y / window.x >= kTall;
    widthToBeSeen = IsKeepWidth ? kDesign.x : kDesign.y * window.x / window.y;
    heightToBeSeen = IsKeepWidth ? kDesign.x * window.y / window.x : kDesign.y;
    cam->m_OrthographicSize = heightToBeSeen / 2;
    SimpleLog::Log("Fit camera : screen w:", window.x, "h:", window.y, "ratio:", window.y / window.x, "16:9=", kTall);
    SimpleLog::Log("Fit camera : w:", widthToBeSeen, "h:", heightToBeSeen, "camSize:", cam->m_OrthographicSize);
    SimpleLog::Log("Cam pos x", Position().x, "y", Position().y);
}

void SpriteFitCamera::OnStart() {
    if (!mFitCam) return;
    GetObject()->SetLocalScale({mFitCam->widthToBeSeen, mFitCam->heightToBeSeen});
    SimpleLog::Log("Fit to cam size:", mFitCam->widthToBeSeen, mFitCam->heightToBeSeen);
}
