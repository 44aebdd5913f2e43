/*
 * Fits a camera's view to the window's shape and scales a sprite to that view.
 */
#include "enemies/FitCamera.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "framework/SimpleLog.h"

REFLECT_COMPONENT(FitCamera, Component, FIELDS(widthToBeSeen, heightToBeSeen, cam), METHODS())
REFLECT_COMPONENT(SpriteFitCamera, Component, FIELDS(mFitCam), METHODS())

constexpr float kTall = 1.7777778f;

void FitCamera::Fit() {
    if (!cam) cam = GetComponent<Camera>();
    if (!cam) return;
    const Vec2 window = Screen::Canvas();
    // The kept side sets the other: a 1000 by 2000 window has ratio 2, so a width of 9 gives
    // height 18 and camera size 9.
    IsKeepWidth = window.y / window.x >= kTall;
    if (IsKeepWidth)
        heightToBeSeen = widthToBeSeen * window.y / window.x;
    else
        widthToBeSeen = heightToBeSeen * window.x / window.y;
    cam->m_OrthographicSize = heightToBeSeen / 2;
    SimpleLog::Log("Fit camera : w:", widthToBeSeen, "h:", heightToBeSeen, "camSize:", cam->m_OrthographicSize);
}

// Scaled once, so Fit must have run before.
void SpriteFitCamera::OnStart() {
    if (mFitCam) GetObject()->SetLocalScale({mFitCam->widthToBeSeen, mFitCam->heightToBeSeen});
}
