#include "engine/ui/text/Label.h"

#include "engine/draw/Font.h"

REFLECT_COMPONENT(Label, Graphic, FIELDS(m_Text, m_FontSize, m_Align, m_Wraps, m_ShrinksToFit), METHODS())

namespace {
constexpr Color kShadow{0, 0, 0, 0.43f};
constexpr float kShadowDrop = 1.5f;

bool IsBright(const Color& c) { return c.r + c.g + c.b > 1.3f; } // dark text on a bright button has no shadow
}

bool Label::Result::IsFor(const Label& label, Vec2 in) const {
    return fontSize == label.m_FontSize && box == in && wraps == label.m_Wraps && shrinks == label.m_ShrinksToFit &&
           text == label.m_Text;
}

Vec2 Label::PreferredSize(float maxWidth) const {
    const Vec2 box{m_Wraps ? maxWidth : 0, 0};
    if (!m_Measured.IsFor(*this, box))
        m_Measured = {m_Text, m_FontSize, box, m_Wraps, m_ShrinksToFit, TextFlow::Of(m_Text, m_FontSize, box.x)};
    const Vec2 size = m_Measured.flow.size;
    return {std::ceil(size.x + 1), std::ceil(size.y)};
}

const TextFlow& Label::Fitted() const {
    const Vec2 box = UIRect::Of(*GetObject()).Size();
    if (!m_Fitted.IsFor(*this, box))
        m_Fitted = {m_Text,  m_FontSize,     box,
                    m_Wraps, m_ShrinksToFit, TextFlow::Fit(m_Text, m_FontSize, box, m_Wraps, m_ShrinksToFit)};
    return m_Fitted.flow;
}
bool Label::IsCut() const { return Fitted().isCut; }

Text Label::Escape(const Text& fromOutside) {
    if (fromOutside.find('<') == Text::npos) return fromOutside;
    std::string safe;
    for (char c : fromOutside) {
        safe += c;
        if (c == '<') safe += TextFlow::kNoTag;
    }
    return safe;
}

void Label::Draw(Batch& batch, const Affine& toCanvas, float groupAlpha) const {
    if (m_Text.empty()) return;
    const Rect rect = UIRect::Of(*GetObject()).GetRect();
    const TextFlow& flow = Fitted();
    const float shift = m_Align == Align::Left ? 0 : m_Align == Align::Center ? 0.5f : 1;
    float top = rect.Center().y + flow.size.y / 2;
    for (const TextFlow::Line& line : flow.lines) {
        float x = rect.x + (rect.w - line.width) * shift;
        float ascent = 0;
        for (const auto& run : line.runs) ascent = std::max(ascent, Font::Ascent(run.size));
        for (const auto& run : line.runs) {
            Color color = run.color.value_or(m_Color);
            color.a = m_Color.a * groupAlpha;
            const Vec2 baseline{x, top - ascent};
            if (IsBright(color))
                Font::Draw(batch, toCanvas, baseline - Vec2{0, kShadowDrop}, run.text, run.size,
                           kShadow.WithAlpha(kShadow.a * color.a));
            Font::Draw(batch, toCanvas, baseline, run.text, run.size, color);
            x += run.width;
        }
        top -= line.height;
    }
}
