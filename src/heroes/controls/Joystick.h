#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/Event.h"

enum class AxisOptions : std::int32_t { Both, Horizontal, Vertical };

// A stick on the screen. Its element is the area that takes the finger; inside lies the background, and on it the
// handle that follows the finger. It belongs to its first finger until that one lifts. This one stays where it is.
class Joystick : public Component {
    COMPONENT(Joystick)
public:
    bool snapX = false, snapY = false; // to -1, 0 or 1
    Ref<UIRect> background, handle;

    Vec2 input;   // at most 1 long
    Vec2 m_LetGo; // the input when the finger last lifted
    bool m_IsHolding = false;
    Event<> m_OnStart, m_OnEnd;

    float Horizontal() const;
    float Vertical() const;
    Vec2 Direction() const { return {Horizontal(), Vertical()}; }
    void ShowBackground() { SetAlpha(m_ImgBackground, m_OriginColorBackground.a); }
    void HideBackground() { SetAlpha(m_ImgBackground, 0); }
    void ShowHandler() { SetAlpha(m_ImgHandler, m_OriginColorHandler.a); }
    void HideHandler() { SetAlpha(m_ImgHandler, 0); }
    void ResetControl(); // tells nobody
    void Release();      // as if the finger lifted

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnPointerDown(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;

    virtual void Hold(Vec2 canvas);
    virtual void LetGo() { Release(); }
    virtual void HandleInput(float magnitude, Vec2 direction);
    virtual void SetBackgroundPosition(Vec2 inArea); // stays within the area
    virtual void ResetPosition();
    void MoveBackgroundTo(Vec2 canvas);
    float Radius() const; // of the background, in its own units

    bool m_ShowOnlyActive = false;
    bool m_IsFloatingJoystick = true;
    bool m_FadeWhenActive = false;
    bool m_TakesWaitingFinger = false; // one that lay there before the stick appeared
    float handleRange = 1;             // how far the handle travels, as a part of the background's radius
    float deadZone = 0;
    AxisOptions axisOptions = AxisOptions::Both;

private:
    static void SetAlpha(const Ref<Graphic>& graphic, float alpha);
    void Push(Vec2 canvas);
    void ShowActive(bool on);
    void PlaceHandle();
    float Snapped(float value, bool isHorizontal) const;

    Ref<Graphic> m_ImgHandler, m_ImgBackground;
    Color m_OriginColorHandler, m_OriginColorBackground;
    Vec2 startPos; // of the background
    std::optional<int> m_Finger;
};

class FixedJoystick : public Joystick {
    COMPONENT(FixedJoystick)
};

// Its background comes to where the finger lands.
class FloatingJoystick : public Joystick {
    COMPONENT(FloatingJoystick)
protected:
    void OnStart() override;
    void Hold(Vec2 canvas) override;
    void LetGo() override;
    virtual bool ComesToFinger() const { return m_IsFloatingJoystick; }
};

// Its background also follows a finger that goes far.
// Nothing uses it yet.
class DynamicJoystick : public FloatingJoystick {
    COMPONENT(DynamicJoystick)
protected:
    void HandleInput(float magnitude, Vec2 direction) override;
    bool ComesToFinger() const override { return true; }

    float m_MoveThreshold = 1; // how far the handle goes before the background moves, as a part of its radius
};

enum class JoystickType : std::int32_t { Fixed, Floating, Dynamic };

// Any of the three.
// Nothing uses it yet.
class VariableJoystick : public DynamicJoystick {
    COMPONENT(VariableJoystick)
public:
    JoystickType m_JoystickType = JoystickType::Fixed;

protected:
    void HandleInput(float magnitude, Vec2 direction) override;
    bool ComesToFinger() const override { return m_JoystickType != JoystickType::Fixed; }
};
