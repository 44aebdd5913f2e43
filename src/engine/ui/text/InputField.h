#pragma once
#include <functional>

#include "engine/ui/widgets/Graphic.h"

class Image;
class Label;
class TypedLines;
enum class Key;
struct Keystroke;

// A click, the arrows, Home and End move the caret; Control and V pastes. A long text moves to keep the caret in view.
class InputField : public Component {
    COMPONENT(InputField)
public:
    Text m_Text, m_Placeholder;
    int m_MaxLength = 0; // in characters; 0: any
    bool m_MultiLine = false;
    bool m_Interactable = true;
    Ref<Label> m_Label; // what shows the text

    void SetText(const Text& text); // the caret goes to its end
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
    void Take(const Keystroke& stroke);
    void MoveCaret(Key key);
    void Insert(std::string_view text);
    void Erase(std::size_t from, std::size_t to);
    void Change(const Text& text, std::size_t caret);

    Rect Box() const; // of the label, in its own units
    TypedLines Lines() const;
    int LinesInView() const;
    Text PartInView(const TypedLines& lines);
    void Show();
    void ShowCaret();

    Listener m_Change, m_Submit;
    std::size_t m_Caret = 0;      // in bytes
    double m_MovedAt = 0;         // it blinks only while it rests
    int m_FirstLine = 0;          // in view
    std::size_t m_FirstPlace = 0; // in view, of a single line
    Vec2 m_BoxSize;
    Ref<Image> m_CaretMark;
};
