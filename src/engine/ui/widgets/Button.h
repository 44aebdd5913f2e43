#pragma once
#include <functional>

#include "engine/ui/widgets/Graphic.h"

class Button : public Component {
    COMPONENT(Button)
public:
    bool m_Interactable = true; // a greyed one stays visible and swallows the press
    bool m_IsWayOut = false;    // it does what the back key does, so it costs nothing

    void SetClick(Component* owner, std::function<void()> f); // replaces the handler; gone with its owner
    void SetInteractable(bool on) { m_Interactable = on; }
    void Click(); // as a finger would, when interactable
    bool IsPressed() const { return m_IsPressed; }
    // The handler that the text format names: a method of the component that the template belongs to.
    Ref<Component> m_Target;
    Text m_Method, m_Argument;

protected:
    void OnCreate() override;
    void OnDisable() override { m_IsPressed = false; }
    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;

private:
    Ref<Component> m_Owner;
    std::function<void()> m_Click;
    bool m_IsPressed = false;
};
