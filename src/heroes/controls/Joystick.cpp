#include "heroes/controls/Joystick.h"

#include "engine/core/Log.h"
#include "engine/ui/pointer/Pointers.h"

REFLECT_COMPONENT(Joystick, Component,
                  FIELDS(m_ShowOnlyActive, m_IsFloatingJoystick, m_FadeWhenActive, m_TakesWaitingFinger, handleRange,
                         deadZone, axisOptions, snapX, snapY, background, handle),
                  METHODS())
REFLECT_COMPONENT(FixedJoystick, Joystick, FIELDS(), METHODS())
REFLECT_COMPONENT(FloatingJoystick, Joystick, FIELDS(), METHODS())
REFLECT_COMPONENT(DynamicJoystick, FloatingJoystick, FIELDS(m_MoveThreshold), METHODS())
REFLECT_COMPONENT(VariableJoystick, DynamicJoystick, FIELDS(m_JoystickType), METHODS())

namespace {
constexpr float kActiveAlpha = 75 / 255.0f;
}

void Joystick::OnCreate() {
    if (background) {
        startPos = background->m_Anchored;
        m_ImgBackground = background->GetComponent<Graphic>();
        if (m_ImgBackground) m_OriginColorBackground = m_ImgBackground->m_Color;
    }
    if (handle) m_ImgHandler = handle->GetComponent<Graphic>();
    if (m_ImgHandler) m_OriginColorHandler = m_ImgHandler->m_Color;
}

void Joystick::OnStart() {
    handleRange = std::abs(handleRange);
    deadZone = std::abs(deadZone);
    if (!GetComponentInParent<Canvas>()) Log::Error("The Joystick is not placed inside a canvas");
    background->m_Pivot = handle->m_Pivot = {0.5f, 0.5f};
    handle->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    PlaceHandle();
}

// ---- the finger

void Joystick::OnUpdate() {
    if (m_TakesWaitingFinger && !m_IsHolding) World::Get().Module<Pointers>().PressWaiting(*GetObject());
}

void Joystick::OnPointerDown(const PointerEvent& e) {
    if (m_IsHolding) return;
    m_Finger = e.finger;
    Hold(e.position);
}
void Joystick::OnDrag(const PointerEvent& e) {
    if (m_Finger == e.finger) Push(e.position);
}
void Joystick::OnPointerUp(const PointerEvent& e) {
    if (m_Finger == e.finger) LetGo();
}

void Joystick::Hold(Vec2 canvas) {
    Push(canvas);
    m_OnStart();
    m_IsHolding = true;
    ShowActive(true);
}

void Joystick::Release() {
    m_Finger.reset();
    m_LetGo = input;
    input = {};
    PlaceHandle();
    m_OnEnd();
    m_IsHolding = false;
    ResetPosition();
    ShowActive(false);
}

void Joystick::ResetControl() {
    input = {};
    m_IsHolding = false;
    PlaceHandle();
}

float Joystick::Radius() const { return background->Size().x / 2; }

void Joystick::Push(Vec2 canvas) {
    const Vec2 radius = background->CanvasRect().Size() / 2;
    const Vec2 from = canvas - background->CanvasCenter();
    input = radius.x > 0 && radius.y > 0 ? Vec2{from.x / radius.x, from.y / radius.y} : Vec2();
    if (axisOptions == AxisOptions::Horizontal) input.y = 0;
    if (axisOptions == AxisOptions::Vertical) input.x = 0;
    HandleInput(input.Length(), input.Normalized());
    PlaceHandle();
}

void Joystick::HandleInput(float magnitude, Vec2 direction) {
    if (magnitude <= deadZone)
        input = {};
    else if (magnitude > 1)
        input = direction;
}

void Joystick::PlaceHandle() {
    if (handle) handle->SetAnchored(input * Radius() * handleRange);
}

// ---- what it tells

float Joystick::Horizontal() const { return snapX ? Snapped(input.x, true) : input.x; }
float Joystick::Vertical() const { return snapY ? Snapped(input.y, false) : input.y; }

// Pushed nearly straight up, it isn't pushed to a side.
float Joystick::Snapped(float value, bool isHorizontal) const {
    constexpr float kSector = 22.5f;
    if (value == 0) return 0;
    if (axisOptions == AxisOptions::Both) {
        const float fromUp = std::abs(DeltaAngle(90, input.Angle()));
        const float fromOtherAxis = isHorizontal ? std::min(fromUp, 180 - fromUp) : std::abs(90 - fromUp);
        if (fromOtherAxis < kSector) return 0;
    }
    return value > 0 ? 1 : -1;
}

// ---- its looks

void Joystick::SetAlpha(const Ref<Graphic>& graphic, float alpha) {
    if (graphic) graphic->SetAlpha(alpha);
}

void Joystick::ShowActive(bool on) {
    if (!m_FadeWhenActive || m_ShowOnlyActive) return;
    SetAlpha(m_ImgBackground, on ? kActiveAlpha : m_OriginColorBackground.a);
    SetAlpha(m_ImgHandler, on ? kActiveAlpha : m_OriginColorHandler.a);
}

void Joystick::SetBackgroundPosition(Vec2 inArea) {
    const Rect area = UIRect::Of(*GetObject()).GetRect();
    background->GetObject()->SetLocalPosition(
        {std::clamp(inArea.x, area.x, area.Right()), std::clamp(inArea.y, area.y, area.Top())});
}
void Joystick::ResetPosition() { background->SetAnchored(startPos); }
void Joystick::MoveBackgroundTo(Vec2 canvas) { SetBackgroundPosition(GetObject()->ToLocal(canvas)); }

// ---- those that come to the finger

void FloatingJoystick::OnStart() {
    Joystick::OnStart();
    if (m_ShowOnlyActive) HideBackground();
}

void FloatingJoystick::Hold(Vec2 canvas) {
    if (ComesToFinger()) MoveBackgroundTo(canvas);
    ShowBackground();
    Joystick::Hold(canvas);
}

void FloatingJoystick::LetGo() {
    if (m_ShowOnlyActive) HideBackground();
    Joystick::LetGo();
}

void DynamicJoystick::HandleInput(float magnitude, Vec2 direction) {
    if (magnitude > m_MoveThreshold)
        SetBackgroundPosition(background->GetObject()->LocalPosition() +
                              direction * (magnitude - m_MoveThreshold) * Radius());
    Joystick::HandleInput(magnitude, direction);
}

void VariableJoystick::HandleInput(float magnitude, Vec2 direction) {
    if (m_JoystickType == JoystickType::Dynamic)
        DynamicJoystick::HandleInput(magnitude, direction);
    else
        Joystick::HandleInput(magnitude, direction);
}
