/*
 * Turns a pointer click or a direct call of Click into an action: the listeners on the object hear
 * of it first, then either the function set in code runs or the named method of the target.
 */
#include "engine/ui/widgets/Button.h"

#include "engine/ui/pointer/ClickListener.h"
#include "engine/ui/pointer/Handler.h"

REFLECT_COMPONENT(Button, Component, FIELDS(m_Interactable, m_Target, m_Method, m_Argument), METHODS(Click))

void Button::OnCreate() { GetObject()->GetOrAddComponent<UIRect>(); }

void Button::SetClick(Component* owner, std::function<void()> f) {
    m_Owner = owner;
    m_Click = std::move(f);
    // Otherwise the named method would run again once the owner is gone.
    m_Method = nullptr;
}

void Button::Click() {
    if (!m_Interactable) return;
    for (ClickListener* listener : GetObject()->GetComponents<ClickListener>()) listener->OnClickBtn();
    if (m_Click && m_Owner) {
        const auto click = m_Click; // it may replace itself
        return click();
    }
    Handler::Call(m_Target, m_Method, Handler::Parse(m_Argument));
}

void Button::OnPointerDown(const PointerEvent&) { m_IsPressed = m_Interactable; }
void Button::OnPointerUp(const PointerEvent&) { m_IsPressed = false; }
void Button::OnPointerClick(const PointerEvent&) { Click(); }
