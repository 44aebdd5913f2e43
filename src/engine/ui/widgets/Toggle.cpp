/*
 * Holds the state of switches and sliders and passes changes on. Pointer events end up in Set,
 * which stores the value, updates the Image on the same object through its fill and then reports,
 * but only when the value really changed. A report goes to the callback while its owner exists,
 * otherwise to the named method of m_Target.
 */
#include "engine/ui/widgets/Toggle.h"

#include "engine/ui/pointer/Handler.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/ui/widgets/Image.h"

REFLECT_COMPONENT(Toggle, Component,
                  FIELDS(m_IsOn, m_Interactable, m_OnObject, m_OffObject, m_Target, m_Method, m_Argument), METHODS())
REFLECT_COMPONENT(Slider, Component, FIELDS(m_Min, m_Max, m_Value, m_WholeNumbers, m_Interactable, m_Target, m_Method),
                  METHODS())

void Toggle::OnCreate() {
    GetObject()->GetOrAddComponent<UIRect>();
    Show();
}

void Toggle::Show() {
    if (auto* image = GetComponent<Image>()) image->SetFill(m_IsOn ? 1 : 0);
    if (m_OnObject) m_OnObject->SetActive(m_IsOn);
    if (m_OffObject) m_OffObject->SetActive(!m_IsOn);
}

void Toggle::SetChange(Component* owner, std::function<void(bool)> f) {
    m_Owner = owner;
    m_Change = std::move(f);
    // The callback replaces the method named in the fields, so a change isn't reported to both.
    m_Method = nullptr;
}

void Toggle::Set(bool on, bool tells) {
    const bool hasChanged = std::exchange(m_IsOn, on) != on;
    // Runs even without a change, so Set also repairs a display that no longer matches the state.
    Show();
    if (!tells || !hasChanged) return;
    if (m_Change && m_Owner) {
        // The callback may replace m_Change or destroy this component; the copy keeps the running
        // function alive.
        const auto change = m_Change;
        return change(on);
    }
    reflect::Argument argument = Handler::Parse(m_Argument);
    // Without an argument of its own, the method receives the new state as 1 or 0.
    if (m_Argument.empty()) argument.number = on;
    Handler::Call(m_Target, m_Method, argument);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (m_Interactable) Set(!m_IsOn);
}

void Slider::OnCreate() {
    GetObject()->GetOrAddComponent<UIRect>();
    Show();
}

void Slider::Show() {
    // An empty or reversed range shows as 0 instead of dividing by zero.
    const float fraction = m_Max > m_Min ? (m_Value - m_Min) / (m_Max - m_Min) : 0;
    if (auto* image = GetComponent<Image>()) image->SetFill(fraction);
}

void Slider::SetChange(Component* owner, std::function<void(float)> f) {
    m_Owner = owner;
    m_Change = std::move(f);
    m_Method = nullptr;
}

void Slider::Set(float value, bool tells) {
    if (m_WholeNumbers) value = std::round(value);
    // Clamping comes after rounding so that the limits hold even when they aren't whole: 2.6
    // rounds to 3 and ends at a maximum of 2.5. The inner max keeps the upper limit from falling
    // below the lower one, which std::clamp doesn't allow.
    value = std::clamp(value, m_Min, std::max(m_Min, m_Max));
    const bool hasChanged = std::exchange(m_Value, value) != value;
    Show();
    if (!tells || !hasChanged) return;
    if (m_Change && m_Owner) {
        const auto change = m_Change;
        return change(value);
    }
    reflect::Argument argument;
    argument.real = value;
    // Both forms are filled in, the exact value and the nearest whole number.
    argument.number = std::lround(value);
    Handler::Call(m_Target, m_Method, argument);
}

void Slider::Follow(const PointerEvent& e) {
    // Blocks only the pointer; code can still call Set.
    if (!m_Interactable) return;
    const Rect room = UIRect::Of(*GetObject()).GetRect();
    // In a room that starts at -100 and is 200 wide, a local x of 50 gives 0.75, which is 7.5 in a
    // range of 0 to 10. Positions beyond the ends are clamped below, so a drag may leave the
    // slider.
    const float at = (GetObject()->ToLocal(e.position).x - room.x) / std::max(room.w, 1.0f);
    Set(m_Min + Clamp01(at) * (m_Max - m_Min));
}
void Slider::OnPointerDown(const PointerEvent& e) { Follow(e); }
void Slider::OnDrag(const PointerEvent& e) { Follow(e); }
