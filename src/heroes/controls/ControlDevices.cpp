/*
 * OnFixedUpdate first settles which kind of device is in use, then reads its buttons, and at last
 * its directions for moving and aiming. That order matters, since the later steps choose their
 * keys and sticks by m_InputType. Buttons are turned into the same OnTouch and OnClick calls
 * whatever the device, and the directions are left in the axis fields. With IS_AUTO none of this
 * runs, so the orders can come from elsewhere.
 */
#include <ranges>
#include <span>

#include "engine/ui/UI.h"
#include "framework/objects/SimpleLog.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/controls/Joystick.h"

// How fingers, keys, the mouse and pads become orders, in each step.

namespace {

constexpr float kCrouchFrom = -0.4f, kCrouchWidth = 0.3f; // of the move stick
constexpr float kMoveFrom = 0.1f;
constexpr float kAimFrom = 0.8f; // of the aiming stick

constexpr Key kJumpKeys[] = {Key::Up, Key::W};
constexpr Key kFireKeys[] = {Key::Space, Key::X, Key::Num0}; // while the game aims
constexpr Key kReloadKeys[] = {Key::F};

constexpr Key kFirstSkillKeys[] = {Key::E, Key::Num1, Key::C}, kSecondSkillKeys[] = {Key::R, Key::Num2, Key::Z, Key::Q};

struct SkillKeys {
    std::span<const Key> keys;
    int mouseButton;
};
// The place in this table is the index in m_BtnSkills, as it is for the skills in PadLayout.
constexpr SkillKeys kSkillKeys[] = {{kFirstSkillKeys, 2}, {kSecondSkillKeys, 1}};

struct PadLayout {
    std::array<int, 2> fire;
    int jump;
    std::array<int, 2> skills;
};
constexpr int kPadButtons = 12;
constexpr PadLayout kPS4{{0, 11}, 1, {4, 5}}, kXbox{{2, 11}, 3, {0, 1}};

template <class Test, class Buttons>
bool IsAny(Test test, const Buttons& buttons) {
    return std::any_of(std::begin(buttons), std::end(buttons), test);
}
// Two opposite keys held together cancel out: 1 - 1 = 0.
float Axis(bool isLow, bool isHigh) { return static_cast<float>(isHigh) - static_cast<float>(isLow); }

// For testers: which number a pad's button has.
void LogPadButtons() {
    const auto buttons = std::views::iota(0, kPadButtons);
    // A new press logs everything that is held, so combinations show up too.
    if (!IsAny(Input::IsPadDown, buttons)) return;
    for (const int button : buttons)
        if (Input::IsPadHeld(button))
            SimpleLog::Log("<color=cyan>Press key: Button" + std::to_string(button) + "</color>");
}

// The keys of a button that the tutorial or the parachute hides do nothing either.
bool IsThere(const Ref<HeroControlBtn>& button) { return !button || button->IsLive(); }

}

InputType HeroControlEventHandler::TypeOf(InputDevice device) {
    return device == InputDevice::Keyboard ? InputType::PC_Keyboard
           : device == InputDevice::Pad    ? InputType::PS4_GamePad
                                           : InputType::MobileTouch;
}

void HeroControlEventHandler::OnFixedUpdate() {
    if (IS_AUTO) return;
    FollowDevice();
    if (m_InputType == InputType::PC_Keyboard) ReadKeys();
    if (m_InputType == InputType::PS4_GamePad || m_InputType == InputType::Xbox_GamePad) ReadPad();
    // A mouse that holds the move stick can't reach the jump button.
    if (m_InputType == InputType::MobileTouch && Input::IsMouseDown(1) && IsThere(m_BtnJump)) OnClickJump();
    UpdateMoving();
    UpdateAiming();
}

void HeroControlEventHandler::FollowDevice() {
    const InputDevice device = Input::LastDevice();
    // Compares the devices, not m_InputType: an Xbox layout that was set elsewhere stays while the
    // pad remains the last device.
    if (TypeOf(std::exchange(m_Device, device)) == TypeOf(device)) return;
    SetInputType(TypeOf(device));
    // What is still held on the other device won't be seen to come up.
    for (const Ref<BtnSkill>& button : m_BtnSkills)
        if (!button->m_Joystick->m_IsHolding) button->Release();
    // Judged by the new device: if its trigger is held already, the shooting goes on.
    if (!IsHoldingFire()) OnTouchShootEnd();
}

bool HeroControlEventHandler::AimsByHand() const { return m_ToggleAutoAim && !m_ToggleAutoAim->IsOn(); }

bool HeroControlEventHandler::IsAnyTrigger(bool (*isMouse)(int), bool (*isKey)(Key)) const {
    // The caller passes the test for down, up or held, so one rule serves them all. A click on the
    // UI is no shot, and with aiming by hand the fire keys are left out.
    return (isMouse(0) && !UI::IsPointerOverUI()) || (!AimsByHand() && IsAny(isKey, kFireKeys));
}

void HeroControlEventHandler::ReadKeys() {
    if (IsAnyTrigger(Input::IsMouseDown, Input::IsDown) && IsThere(m_BtnFire)) OnTouchShootStart();
    // One trigger let go while another is held doesn't stop the shooting: with the mouse button
    // down, releasing X changes nothing.
    if (IsAnyTrigger(Input::IsMouseUp, Input::IsUp) && !IsHoldingFire()) OnTouchShootEnd();
    // Space fires while the game aims and jumps while the player does.
    const bool jumps = IsAny(Input::IsDown, kJumpKeys) || (AimsByHand() && Input::IsDown(Key::Space));
    if (jumps && IsThere(m_BtnJump)) OnClickJump();
    if (IsAny(Input::IsDown, kReloadKeys)) OnClickReload();
    for (int i = 0; i < 2; i++) {
        const SkillKeys& skill = kSkillKeys[i];
        PressSkill(i, IsAny(Input::IsDown, skill.keys) || Input::IsMouseDown(skill.mouseButton),
                   IsAny(Input::IsUp, skill.keys) || Input::IsMouseUp(skill.mouseButton));
    }
}

void HeroControlEventHandler::ReadPad() {
    if (SimpleLog::IsOn()) LogPadButtons();
    const PadLayout& pad = m_InputType == InputType::PS4_GamePad ? kPS4 : kXbox;
    if (IsAny(Input::IsPadDown, pad.fire) && IsThere(m_BtnFire)) OnTouchShootStart();
    if (IsAny(Input::IsPadUp, pad.fire) && !IsHoldingFire()) OnTouchShootEnd();
    if (Input::IsPadDown(pad.jump) && IsThere(m_BtnJump)) OnClickJump();
    for (int i = 0; i < 2; i++) PressSkill(i, Input::IsPadDown(pad.skills[i]), Input::IsPadUp(pad.skills[i]));
}

void HeroControlEventHandler::PressSkill(int index, bool isDown, bool isUp) {
    if (index >= static_cast<int>(m_BtnSkills.size())) return;
    BtnSkill& button = *m_BtnSkills[index];
    // One step can see both an up and a down. If a press was open, the up belongs to it and is
    // handled first, then the new press begins. If none was open, it was a quick tap: Press, then
    // Release, so that an aimed skill is used too.
    const bool endsOldPress = isUp && button.IsPressed();
    if (endsOldPress) button.Release();
    // Only a new press needs a visible button; an old one can still be ended after the button was
    // hidden.
    if (isDown && button.IsLive()) button.Press();
    if (isUp && !endsOldPress) button.Release();
}

bool HeroControlEventHandler::IsHoldingFire() const {
    // A hidden fire button counts as let go, whatever is held.
    if (!IsThere(m_BtnFire)) return false;
    if (m_FireJoystick && m_FireJoystick->m_IsHolding) return true;
    if (m_InputType == InputType::PC_Keyboard) return IsAnyTrigger(Input::IsMouseHeld, Input::IsHeld);
    const PadLayout& pad = m_InputType == InputType::PS4_GamePad ? kPS4 : kXbox;
    return m_InputType != InputType::MobileTouch && IsAny(Input::IsPadHeld, pad.fire);
}

// Keys and the pad's stick count like the one on the screen.
Vec2 HeroControlEventHandler::ReadDirection() const {
    const Vec2 stick = m_MoveJoystick ? m_MoveJoystick->Direction() : Vec2();
    // The stick on the screen goes first; keys or the pad are asked only while it rests and the
    // move button is there.
    if (stick != Vec2() || m_InputType == InputType::MobileTouch || !IsThere(m_BtnMove)) return stick;
    if (m_InputType != InputType::PC_Keyboard) return {Input::PadAxis(0), Input::PadAxis(1)};
    const auto isHeld = [](Key arrow, Key letter) { return Input::IsHeld(arrow) || Input::IsHeld(letter); };
    // Vertically there is only down: -1 or 0.
    return {Axis(isHeld(Key::Left, Key::A), isHeld(Key::Right, Key::D)), Axis(isHeld(Key::Down, Key::S), false)};
}

void HeroControlEventHandler::UpdateMoving() {
    const Vec2 direction = ReadDirection();
    m_AxisX = direction.x;
    m_AxisY = direction.y;
    // Down by 0.4 or more crouches only if the way sideways is small: (0.2, -0.5) crouches and its
    // 0.2 is dropped, (0.5, -0.5) runs to the right. With keys, down and right together give (1,
    // -1), so the hero runs.
    if (m_AxisY <= kCrouchFrom && std::abs(m_AxisX) < kCrouchWidth) {
        m_AxisX = 0;
        return OnTouchCrouchStart();
    }
    // Told in each step without a crouch, not just at its end, and before the move, so that the
    // hero is up when it starts.
    OnTouchCrouchEnd();
    if (m_AxisX <= -kMoveFrom)
        OnTouchMoveLeft();
    else if (m_AxisX >= kMoveFrom)
        OnTouchMoveRight();
    else
        OnTouchMoveEnd();
}

void HeroControlEventHandler::Move(float direction, const Event<>& action) {
    // Set before the action, so that its listeners read the new direction.
    m_AxisX = direction;
    action();
    if (direction != 0 && m_BtnMove && m_BtnMove->m_BtnFX) m_BtnMove->m_BtnFX->DoAnimEnd();
}

// A pad's right stick counts like the aiming stick on the screen.
Vec2 HeroControlEventHandler::ReadAim() const {
    if (m_InputType != InputType::MobileTouch) return {Input::PadAxis(2), Input::PadAxis(3)};
    if (m_IsSkillInUse && m_SkillAim != Vec2()) return m_SkillAim; // the shot is still on its way
    return m_CurJoystickAttack ? m_CurJoystickAttack->Direction() : Vec2();
}

void HeroControlEventHandler::UpdateAiming() {
    if (m_InputType == InputType::PC_Keyboard) return;
    // Once the stick of a skill is let go, the fire stick takes over the aiming again.
    if (!m_CurJoystickAttack || !m_CurJoystickAttack->m_IsHolding) m_CurJoystickAttack = m_FireJoystick;
    const Vec2 aim = ReadAim();
    m_AxisX_Fire = aim.x;
    m_AxisY_Fire = aim.y;
    // Squares spare the root: (0.6, 0.5) gives 0.61, below 0.64, so the game aims; (0.6, 0.6)
    // gives 0.72, and the stick does.
    m_AutoAim = aim.LengthSquared() < kAimFrom * kAimFrom;
}

// Under IS_AUTO the player's toggle has no say; otherwise a switched-off toggle outweighs a
// resting stick.
bool HeroControlEventHandler::IsAutoAim() const { return IS_AUTO || (m_AutoAim && !AimsByHand()); }
