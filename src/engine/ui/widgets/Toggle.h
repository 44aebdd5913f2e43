/*
 * Declares a switch and a slider that share one pattern: a public value, a Set that displays and
 * reports it, and two ways to listen, by callback or by target and method.
 */
#pragma once
#include <functional>

#include "engine/ui/widgets/Graphic.h"

class Toggle : public Component {
    COMPONENT(Toggle)
public:
    // Assigning this directly neither updates the display nor reports; Set does both.
    bool m_IsOn = false;
    bool m_Interactable = true;
    Ref<Object> m_OnObject, m_OffObject; // shown by its state, where there are any
    Ref<Component> m_Target;
    Text m_Method, m_Argument;

    void Set(bool on, bool tells = true); // tells only of a change
    bool IsOn() const { return m_IsOn; }
    void SetChange(Component* owner, std::function<void(bool)> f);

protected:
    void OnCreate() override;
    // Shows the state again at the start, which picks up fields that were assigned after creation.
    void OnStart() override { Show(); }
    void OnPointerClick(const PointerEvent& e) override;

private:
    void Show();

    // The callback is called only while this reference holds, so it can use its owner without
    // checking.
    Ref<Component> m_Owner;
    std::function<void(bool)> m_Change;
};

class Slider : public Component {
    COMPONENT(Slider)
public:
    float m_Min = 0, m_Max = 1, m_Value = 0;
    bool m_WholeNumbers = false, m_Interactable = true;
    Ref<Component> m_Target;
    Text m_Method;

    // With `tells` false the slider follows a value from elsewhere without reporting it back.
    void Set(float value, bool tells = true);
    float Value() const { return m_Value; }
    void SetChange(Component* owner, std::function<void(float)> f);

protected:
    void OnCreate() override;
    void OnStart() override { Show(); }
    void OnPointerDown(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;

private:
    void Follow(const PointerEvent& e);
    void Show();

    Ref<Component> m_Owner;
    std::function<void(float)> m_Change;
};
