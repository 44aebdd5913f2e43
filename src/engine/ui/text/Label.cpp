/*
 * Lays out a label's tagged text and draws it run by run. Draw and IsCut go through Fitted, which
 * lays the text out for the present rectangle, while PreferredSize measures it without one. Each
 * of the two layouts is kept with the inputs it was made for and made again only when one of them
 * differs. Alignment and the label's own colour are applied in Draw, so changing them costs no new
 * layout.
 */
#include "engine/ui/text/Label.h"

#include "engine/draw/Font.h"
#include "engine/ui/text/LabelEdge.h"

REFLECT_COMPONENT(Label, Graphic, FIELDS(m_Text, m_FontSize, m_Align, m_Wraps, m_ShrinksToFit), METHODS())
REFLECT_COMPONENT(LabelEdge, Component, FIELDS(m_EdgeWidth, m_EdgeColor), METHODS())

namespace {
constexpr Color kShadow{0, 0, 0, 0.43f};
constexpr float kShadowDrop = 1.5f;

bool IsBright(const Color& c) { return c.r + c.g + c.b > 1.3f; } // dark text on a bright button has no shadow

void DrawEdge(Batch& batch, const Affine& toCanvas, Vec2 baseline, const TextFlow::Run& run, const LabelEdge& edge,
              float alpha) {
    constexpr int kCopies = 8;
    // At alpha 0.5 a copy gets 0.125, so eight on top of each other cover about 66 %, where eight
    // at 0.5 would cover over 99 %.
    const Color color = edge.m_EdgeColor.WithAlpha(alpha * alpha * alpha); // the copies add up while the label fades
    for (int i = 0; i < kCopies; i++) {
        const float angle = 360 * kDegToRad * static_cast<float>(i) / kCopies;
        const Vec2 aside = Vec2{std::cos(angle), std::sin(angle)} * edge.m_EdgeWidth;
        Font::Draw(batch, toCanvas, baseline + aside, run.text, run.size, color);
    }
}
}

bool Label::Result::IsFor(const Label& label, Vec2 in) const {
    return fontSize == label.m_FontSize && box == in && wraps == label.m_Wraps && shrinks == label.m_ShrinksToFit &&
           text == label.m_Text;
}

Vec2 Label::PreferredSize(float maxWidth) const {
    // Without wrapping the width has no effect; stored as 0, it lets calls with another maxWidth
    // share the result.
    const Vec2 box{m_Wraps ? maxWidth : 0, 0};
    if (!m_Measured.IsFor(*this, box))
        m_Measured = {m_Text, m_FontSize, box, m_Wraps, m_ShrinksToFit, TextFlow::Of(m_Text, m_FontSize, box.x)};
    const Vec2 size = m_Measured.flow.size;
    // A width of 40.2 becomes 42, so a rectangle of this size has room to spare.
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

// With the mark behind its opening bracket a tag is no longer recognised; Parse then keeps the
// bracket as text and drops the mark.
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
    const auto* edge = GetComponent<LabelEdge>();
    const float shift = m_Align == Align::Left ? 0 : m_Align == Align::Center ? 0.5f : 1;
    float top = rect.Center().y + flow.size.y / 2;
    for (const TextFlow::Line& line : flow.lines) {
        float x = rect.x + (rect.w - line.width) * shift;
        float ascent = 0;
        // Runs of different sizes stand on one baseline, set by the highest of them.
        for (const auto& run : line.runs) ascent = std::max(ascent, Font::Ascent(run.size));
        for (const auto& run : line.runs) {
            Color color = run.color.value_or(m_Color);
            // A colour tag can't set its own alpha, so the whole label fades as one.
            color.a = m_Color.a * groupAlpha;
            const Vec2 baseline{x, top - ascent};
            if (edge)
                DrawEdge(batch, toCanvas, baseline, run, *edge, color.a);
            else if (IsBright(color))
                Font::Draw(batch, toCanvas, baseline - Vec2{0, kShadowDrop}, run.text, run.size,
                           kShadow.WithAlpha(kShadow.a * color.a));
            Font::Draw(batch, toCanvas, baseline, run.text, run.size, color);
            x += run.width;
        }
        top -= line.height;
    }
}
