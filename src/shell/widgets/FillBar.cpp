/*
 * Shows a share as a filled image beside a text; the whole-number form builds the text and passes
 * on to the other.
 */
#include "shell/widgets/FillBar.h"

REFLECT_COMPONENT(FillBar, Component, FIELDS(displayText, suffix, imgBar), METHODS())

void FillBar::SetValue(int current, int maximum) {
    SetValue(static_cast<float>(current), static_cast<float>(maximum),
             std::to_string(current) + "/" + std::to_string(maximum) + suffix);
}
void FillBar::SetValue(float current, float maximum, const Text& text) {
    // 12 of 50 fills 0.24, and 60 of 50 stops at 1.
    imgBar->SetFill(maximum > 0 ? std::clamp(current / maximum, 0.0f, 1.0f) : 1);
    displayText->SetText(text);
}
