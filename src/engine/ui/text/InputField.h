#pragma once
#include <functional>

#include "engine/ui/widgets/Graphic.h"

class Label;

class InputField : public Component {
    COMPONENT(InputField)
public:
    Text m_Text, m_Placeholder;
    int m_MaxLength = 0; // in characters; 0: any
    bool m_MultiLine = false;
    bool m_Interactable = true;
    Ref<Label> m_Label; // what shows the text

    void SetText(const Text& text);
    const Text& GetText() const { return m_Text; }
    void SetChange(Component* owner, std::function<void(const Text&)> f);
    void SetSubmit(Component* owner, std::function<void(const Text&)> f);
    bool IsFocused() const;
    void Focus(); // keys go to it until another one is pressed, or Enter or Escape
    void Leave();

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override { Leave(); }
    void OnPointerClick(const PointerEvent& e) override;

private:
    struct Listener {
        Ref<Component> owner;
        std::function<void(const Text&)> call;
        void Tell(const Text& text) const;
    };
    void Type(std::string_view typed);
    void Erase();
    void Show();

    Listener m_Change, m_Submit;
};
