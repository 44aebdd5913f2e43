#include "framework/scenes/UITools.h"

#include "engine/draw/Screen.h"
#include "engine/tween/Tween.h"

REFLECT_COMPONENT(MySafeAreaDetector, Component, FIELDS(), METHODS())

void MySafeAreaDetector::ApplySafeArea() {
    if (m_AppliedSafeArea) return;
    m_AppliedSafeArea = true;
    const Rect safe = Screen::SafeArea();
    const Vec2 whole = Screen::Canvas();
    UIRect& rect = UIRect::Of(*GetObject());
    rect.m_AnchorMin = {safe.x / whole.x, safe.y / whole.y};
    rect.m_AnchorMax = {safe.Right() / whole.x, safe.Top() / whole.y};
}

REFLECT_COMPONENT(ScreenCapture, Component, FIELDS(), METHODS())

void ScreenCapture::CaptureScreen(std::function<void(const PictureRef&)> callback) {
    Screen::Capture([callback = std::move(callback)](const Pixels& pixels) {
        if (callback) callback(Picture::FromPixels(pixels.width, pixels.height, pixels.argb));
    });
}

namespace Utils {

REFLECT_COMPONENT(TweenButton, Component, FIELDS(duration, tweenObject), METHODS())

void TweenButton::ScaleTo(float scale) {
    Object* target = tweenObject ? tweenObject.Get() : GetObject();
    Tween::On(target).Scale(scale, duration).RealTime();
}

}

namespace {
// Where the element's lower left and upper right corners lie, seen from its anchors.
struct Offsets {
    Vec2 min, max;

    explicit Offsets(const UIRect& rt) : min(rt.m_Anchored - rt.m_SizeDelta * rt.m_Pivot), max(min + rt.m_SizeDelta) {}
    void ApplyTo(UIRect& rt) const {
        rt.m_SizeDelta = max - min;
        rt.m_Anchored = min + rt.m_SizeDelta * rt.m_Pivot;
    }
};
}

void RectTransformExtensions::SetLeft(UIRect& rt, float left) {
    Offsets offsets(rt);
    offsets.min.x = left;
    offsets.ApplyTo(rt);
}
void RectTransformExtensions::SetRight(UIRect& rt, float right) {
    Offsets offsets(rt);
    offsets.max.x = -right;
    offsets.ApplyTo(rt);
}
void RectTransformExtensions::SetTop(UIRect& rt, float top) {
    Offsets offsets(rt);
    offsets.max.y = -top;
    offsets.ApplyTo(rt);
}
void RectTransformExtensions::SetBottom(UIRect& rt, float bottom) {
    Offsets offsets(rt);
    offsets.min.y = bottom;
    offsets.ApplyTo(rt);
}
