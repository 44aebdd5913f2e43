#pragma once
#include "engine/ui/text/TextFlow.h"
#include "engine/ui/widgets/Graphic.h"

enum class Align { Left, Center, Right };

// Colour and size tags: <color=#ffcf4a>gold</color>, <size=20>small</size>, <b>. Escape what comes from outside.
class Label : public Graphic {
    COMPONENT(Label)
public:
    Text m_Text;
    float m_FontSize = 18;
    Align m_Align = Align::Left;
    bool m_Wraps = false;
    bool m_ShrinksToFit = true; // to 70 %, then it ends in an ellipsis

    void SetText(const Text& text) { m_Text = text; }
    const Text& GetText() const { return m_Text; }
    Vec2 PreferredSize(float maxWidth = 0) const override;
    bool IsCut() const; // in its present rectangle
    static Text Escape(const Text& fromOutside);

    void Draw(Batch& batch, const Affine& toCanvas, float groupAlpha) const override;

private:
    // What was measured or fitted last, and for what.
    struct Result {
        Text text;
        float fontSize = -1;
        Vec2 box;
        bool wraps = false, shrinks = false;
        TextFlow flow;

        bool IsFor(const Label& label, Vec2 in) const;
    };
    const TextFlow& Fitted() const;

    mutable Result m_Measured, m_Fitted;
};
