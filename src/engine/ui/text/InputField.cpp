#include "engine/ui/text/InputField.h"

#include "engine/draw/Font.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/ui/text/Composition.h"
#include "engine/ui/text/TypedLines.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Utf8.h"

REFLECT_COMPONENT(InputField, Component,
                  FIELDS(m_Text, m_Placeholder, m_MaxLength, m_MultiLine, m_Interactable, m_Label), METHODS())

namespace {
constexpr double kBlink = 0.5;
constexpr float kMark = 2;                  // the caret's width
constexpr std::size_t kLongestPaste = 4000; // characters; a field may have no limit of its own

struct Focused {
    Ref<InputField> field; // one at a time
    Composition composed;
    Ref<Image> underline;
};
Focused& Typing() { return World::Get().Module<Focused>(); }
Ref<InputField>& TheFocused() { return Typing().field; }
Composition& Composed() { return Typing().composed; }

// What takes the fingers takes the keys, too: a dialog over it, or the wait for an answer.
bool IsCovered(const Object& field) {
    const Object* top = World::Get().Module<Canvases>().TopAt(UIRect::Of(field).CanvasCenter());
    return top && !top->IsBelow(field);
}

Image* AddMark(const char* name, const Label& label) {
    Object* object = Object::Create(name, label.GetObject());
    auto* rect = object->AddComponent<UIRect>();
    rect->SetAnchors({0, 0.5f}, {0, 0.5f});
    rect->m_SizeDelta = {kMark, Font::LineHeight(label.m_FontSize)};
    auto* mark = object->AddComponent<Image>();
    mark->m_Style = "fill";
    mark->m_Color = Theme::ColorOf("gold");
    mark->m_BlocksPointer = false;
    return mark;
}

void ShowUnderline(const Label& label, Vec2 from, Vec2 to) { // below what is being composed
    Focused& typing = Typing();
    const bool isComposing = typing.composed.size > 0;
    if (!typing.underline && !isComposing) return;
    if (!typing.underline) typing.underline = AddMark("Composed", label);
    typing.underline->SetActive(isComposing);
    UIRect& mark = UIRect::Of(*typing.underline->GetObject());
    mark.SetSize({to.x - from.x, kMark});
    mark.SetAnchored((from + to) / 2 - Vec2{0, Font::LineHeight(label.m_FontSize) / 2});
}

// Without control characters, and no more than there is room for.
std::string Fitting(std::string_view text, std::string_view beside, const InputField& field) {
    std::string plain(text);
    std::erase_if(plain, [&](unsigned char c) { return c < ' ' && !(c == '\n' && field.m_MultiLine); });
    if (field.m_MaxLength > 0) plain.resize(Utf8::First(plain, field.m_MaxLength - Utf8::Count(beside)).size());
    return plain;
}

struct Edit {
    std::string text;
    std::size_t caret;
};
// What is typed takes the place of what was composed.
Edit Typed(const Keystroke& stroke, const InputField& field, std::size_t caret) {
    Composition& composed = Composed();
    std::string text = field.GetText();
    const std::size_t at = composed.size ? std::min(composed.at, text.size()) : caret;
    text.erase(at, composed.size);
    const std::string added = Fitting(stroke.text, text, field);
    composed.at = at;
    composed.size = stroke.isComposed ? added.size() : 0;
    return {text.insert(at, added), at + added.size()};
}
}

void InputField::OnCreate() {
    GetObject()->GetOrAddComponent<UIRect>();
    if (!m_Label) m_Label = GetObject()->GetComponentInChildren<Label>(true);
    m_Caret = m_Text.size();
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
    const Text kept = m_MaxLength > 0 ? Text(Utf8::First(text, m_MaxLength)) : text;
    m_FirstPlace = 0;
    if (IsFocused()) Composed().Accept(m_Text);
    Change(kept, kept.size());
}

void InputField::Change(const Text& text, std::size_t caret) {
    const bool isNew = std::exchange(m_Text, text) != text;
    m_Caret = caret;
    Show();
    if (isNew) m_Change.Tell(m_Text);
}

bool InputField::IsFocused() const { return TheFocused() == this; }
void InputField::Focus() {
    if (IsFocused()) return;
    if (InputField* other = TheFocused().Get()) other->Leave();
    TheFocused() = this;
    Composed().beginsAnew = true;
    UI::PushBackHandler(this, [this] { Leave(); });
    Input::TakeKeystrokes(); // what was typed before belongs to nobody
    Show();
}
void InputField::Leave() {
    if (!IsFocused()) return;
    Composed().Accept(m_Text);
    if (const Ref<Image> underline = Typing().underline) Object::Destroy(underline->GetObject());
    TheFocused() = nullptr;
    UI::PopBackHandler(this);
    Show();
}
void InputField::OnPointerClick(const PointerEvent& e) {
    if (!m_Interactable) return;
    if (IsFocused()) {
        Composed().Accept(m_Text);
        Composed().beginsAnew = true;
    }
    if (m_Label) {
        const TypedLines lines = Lines();
        const Vec2 at = m_Label->GetObject()->ToLocal(e.position);
        const float belowMiddle = (Box().Center().y - at.y) / Font::LineHeight(m_Label->m_FontSize);
        const int below = static_cast<int>(belowMiddle + static_cast<float>(LinesInView()) / 2);
        const int line = std::clamp(m_FirstLine + below, 0, lines.Count() - 1);
        m_Caret = lines.PlaceNear(line, at.x - Box().x + lines.XOf(m_FirstPlace));
    }
    Focus();
    Show();
}

void InputField::OnUpdate() {
    if (const Vec2 size{Box().w, Box().h}; std::exchange(m_BoxSize, size) != size) Show();
    if (!IsFocused()) return;
    if (!World::Get().HasFocus()) Composed().Accept(m_Text);
    for (const Keystroke& stroke : Input::TakeKeystrokes())
        if (IsFocused() && !IsCovered(*GetObject())) Take(stroke);
    if (IsFocused() && !IsCovered(*GetObject()) && !std::exchange(Composed().beginsAnew, false))
        Input::ExpectText(UIRect::Of(m_CaretMark ? *m_CaretMark->GetObject() : *GetObject()).CanvasRect());
    if (m_CaretMark) m_CaretMark->SetActive(IsFocused() && std::fmod(Time::RealNow() - m_MovedAt, 2 * kBlink) < kBlink);
}

// ---- editing

void InputField::Take(const Keystroke& stroke) {
    if (stroke.key != Key::None) Composed().accepted.clear();
    m_Caret = std::min(m_Caret, m_Text.size());
    switch (stroke.key) {
        case Key::None: {
            if (!Composed().Take(stroke, m_Text)) return Show(); // the underline may go
            const Edit edit = Typed(stroke, *this, m_Caret);
            return Change(edit.text, edit.caret);
        }
        case Key::V:
            if (stroke.withControl) Insert(Utf8::First(Clipboard::Read(), kLongestPaste));
            return;
        case Key::Backspace:
            if (m_Caret > 0) Erase(Utf8::Previous(m_Text, m_Caret), m_Caret);
            return;
        case Key::Delete:
            if (m_Caret < m_Text.size()) Erase(m_Caret, Utf8::Next(m_Text, m_Caret));
            return;
        case Key::Enter:
            if (m_MultiLine) return Insert("\n");
            Leave();
            return m_Submit.Tell(m_Text);
        default:
            return MoveCaret(stroke.key);
    }
}

void InputField::MoveCaret(Key key) {
    const TypedLines lines = Lines();
    const int line = lines.LineOf(m_Caret);
    if (key == Key::Left && m_Caret > 0) m_Caret = Utf8::Previous(m_Text, m_Caret);
    if (key == Key::Right && m_Caret < m_Text.size()) m_Caret = Utf8::Next(m_Text, m_Caret);
    if (key == Key::Up && line > 0) m_Caret = lines.PlaceNear(line - 1, lines.XOf(m_Caret));
    if (key == Key::Down && line + 1 < lines.Count()) m_Caret = lines.PlaceNear(line + 1, lines.XOf(m_Caret));
    if (key == Key::Home) m_Caret = lines.Start(line);
    if (key == Key::End) m_Caret = lines.End(line);
    Show();
}

void InputField::Insert(std::string_view text) {
    const std::string added = Fitting(text, m_Text, *this);
    if (!added.empty()) Change(std::string(m_Text).insert(m_Caret, added), m_Caret + added.size());
}

void InputField::Erase(std::size_t from, std::size_t to) { Change(std::string(m_Text).erase(from, to - from), from); }

// ---- showing

Rect InputField::Box() const { return UIRect::Of(*(m_Label ? m_Label->GetObject() : GetObject())).GetRect(); }

TypedLines InputField::Lines() const {
    return {m_Text, m_Label ? m_Label->m_FontSize : Theme::kTextFont, m_MultiLine ? Box().w : 0};
}

int InputField::LinesInView() const {
    return m_MultiLine ? std::max(1, static_cast<int>(Box().h / Font::LineHeight(m_Label->m_FontSize))) : 1;
}

// Moves the view as little as it must to hold the caret. Empty lines fill it up, for a label centres what it has.
Text InputField::PartInView(const TypedLines& lines) {
    const int caretLine = lines.LineOf(m_Caret), inView = LinesInView();
    m_FirstLine =
        std::clamp(std::min(m_FirstLine, lines.Count() - inView), std::max(0, caretLine - inView + 1), caretLine);
    if (m_MultiLine) {
        std::string shown;
        for (int line = m_FirstLine; line < m_FirstLine + inView; line++) {
            if (line > m_FirstLine) shown += '\n';
            if (line < lines.Count()) shown += lines.Line(line);
        }
        return shown;
    }
    const float width = Box().w;
    if (width <= 0) return m_Text; // it isn't laid out yet
    m_FirstPlace = lines.XOf(m_Text.size()) <= width ? 0 : std::min(m_FirstPlace, m_Caret);
    while (lines.XOf(m_Caret) - lines.XOf(m_FirstPlace) > width) m_FirstPlace = Utf8::Next(m_Text, m_FirstPlace);
    std::size_t end = m_Caret;
    while (end < m_Text.size() && lines.XOf(Utf8::Next(m_Text, end)) - lines.XOf(m_FirstPlace) <= width)
        end = Utf8::Next(m_Text, end);
    return m_Text.substr(m_FirstPlace, end - m_FirstPlace);
}

void InputField::Show() {
    if (!m_Label) return;
    m_Caret = std::min(m_Caret, m_Text.size());
    m_MovedAt = Time::RealNow();
    const bool isEmpty = m_Text.empty() && !IsFocused();
    m_Label->SetText(isEmpty ? m_Placeholder : Label::Escape(PartInView(Lines())));
    m_Label->SetColor(Theme::ColorOf(isEmpty ? "dim" : "text"));
    ShowCaret();
}

void InputField::ShowCaret() {
    if (!m_CaretMark && !IsFocused()) return;
    if (!m_CaretMark) m_CaretMark = AddMark("Caret", *m_Label);
    m_CaretMark->SetActive(IsFocused());
    const TypedLines lines = Lines();
    const auto spotOf = [&](std::size_t place) -> Vec2 { // from the label's left edge, half way up
        const float row = static_cast<float>(lines.LineOf(place) - m_FirstLine);
        const float below = row - static_cast<float>(LinesInView() - 1) / 2;
        return {lines.XOf(place) - lines.XOf(m_FirstPlace), -below * Font::LineHeight(m_Label->m_FontSize)};
    };
    UIRect::Of(*m_CaretMark->GetObject()).SetAnchored(spotOf(m_Caret));
    if (!IsFocused()) return;
    const Composition& composed = Composed();
    const std::size_t end = std::min(composed.at + composed.size, m_Text.size());
    const std::size_t lineStart = lines.Start(lines.LineOf(end));
    ShowUnderline(*m_Label, spotOf(std::max({composed.at, lineStart, m_FirstPlace})), spotOf(end));
}
