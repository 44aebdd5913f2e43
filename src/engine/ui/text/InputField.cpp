#include "engine/ui/text/InputField.h"

#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Utf8.h"

REFLECT_COMPONENT(InputField, Component,
                  FIELDS(m_Text, m_Placeholder, m_MaxLength, m_MultiLine, m_Interactable, m_Label), METHODS())

namespace {
struct Focused {
    Ref<InputField> field; // one at a time
};
Ref<InputField>& TheFocused() { return World::Get().Module<Focused>().field; }
}

void InputField::OnCreate() {
    GetObject()->GetOrAddComponent<UIRect>();
    if (!m_Label) m_Label = GetObject()->GetComponentInChildren<Label>(true);
    if (m_Label && m_MultiLine) m_Label->m_Wraps = true;
    Show();
}

void InputField::Listener::Tell(const Text& text) const {
    if (!call || !owner) return;
    const auto copy = call;
    copy(text);
}
void InputField::SetChange(Component* owner, std::function<void(const Text&)> f) { m_Change = {owner, std::move(f)}; }
void InputField::SetSubmit(Component* owner, std::function<void(const Text&)> f) { m_Submit = {owner, std::move(f)}; }

void InputField::SetText(const Text& text) {
    const Text before = m_Text;
    m_Text = m_MaxLength > 0 ? Text(Utf8::First(text, m_MaxLength)) : text;
    Show();
    if (m_Text != before) m_Change.Tell(m_Text);
}

void InputField::Show() {
    if (!m_Label) return;
    const bool isEmpty = m_Text.empty() && !IsFocused();
    m_Label->SetText(isEmpty ? m_Placeholder : Text(Label::Escape(m_Text) + (IsFocused() ? "|" : "")));
    m_Label->SetColor(Theme::ColorOf(isEmpty ? "dim" : "text"));
}

bool InputField::IsFocused() const { return TheFocused() == this; }
void InputField::Focus() {
    if (IsFocused()) return;
    if (InputField* other = TheFocused().Get()) other->Leave();
    TheFocused() = this;
    UI::PushBackHandler(this, [this] { Leave(); });
    Input::TakeTyped(); // what was typed before belongs to nobody
    Show();
}
void InputField::Leave() {
    if (!IsFocused()) return;
    TheFocused() = nullptr;
    UI::PopBackHandler(this);
    Show();
}
void InputField::OnPointerClick(const PointerEvent&) {
    if (m_Interactable) Focus();
}

void InputField::Type(std::string_view typed) {
    std::string text = m_Text;
    for (std::size_t at = 0, next; at < typed.size(); at = next) {
        next = Utf8::Next(typed, at);
        if (static_cast<unsigned char>(typed[at]) >= ' ') text += typed.substr(at, next - at);
    }
    if (text != m_Text) SetText(text);
}
void InputField::Erase() {
    if (!m_Text.empty()) SetText(Text(std::string_view(m_Text).substr(0, Utf8::Previous(m_Text, m_Text.size()))));
}

void InputField::OnUpdate() {
    if (!IsFocused()) return;
    Type(Input::TakeTyped());
    if (Input::IsDown(Key::Backspace)) Erase();
    if (!Input::IsDown(Key::Enter)) return;
    if (m_MultiLine) return SetText(m_Text + "\n");
    Leave();
    m_Submit.Tell(m_Text);
}
