#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// Fits a full-screen element into the part of the screen without notches and round corners, once.
// Nothing uses it yet.
class MySafeAreaDetector : public Component {
    COMPONENT(MySafeAreaDetector)
public:
    void ApplySafeArea();

protected:
    void OnUpdate() override { ApplySafeArea(); }

private:
    bool m_AppliedSafeArea = false;
};

// Takes pictures of the screen.
// Nothing uses it yet.
class ScreenCapture : public SingletonObject<ScreenCapture> {
    COMPONENT(ScreenCapture)
public:
    void CaptureScreen(std::function<void(const PictureRef&)> callback); // at the end of this frame
};

namespace Utils {

// A button that gives way under the finger, also while the game is paused.
// Nothing uses it yet.
class TweenButton : public Component {
    COMPONENT(TweenButton)
protected:
    void OnPointerDown(const PointerEvent&) override { ScaleTo(0.9f); }
    void OnPointerUp(const PointerEvent&) override { ScaleTo(1); }

private:
    void ScaleTo(float scale);

    float duration = 0.1f;
    Ref<Object> tweenObject; // its own object when empty
};

}

// The insets of an element from its parent's anchors; the other sides stay.
namespace RectTransformExtensions {
void SetLeft(UIRect& rt, float left);
void SetRight(UIRect& rt, float right);
void SetTop(UIRect& rt, float top);
void SetBottom(UIRect& rt, float bottom);
}
