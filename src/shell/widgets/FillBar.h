#pragma once
#include "engine/ui/UI.h"

// A bar with its numbers.
class FillBar : public Component {
    COMPONENT(FillBar)
public:
    Ref<Label> displayText;
    Ref<Image> imgBar;

    void SetValue(int current, int maximum);                       // "12/50" and the suffix
    void SetValue(float current, float maximum, const Text& text); // full when there is no maximum
    void setFillColor(Color color) { imgBar->SetColor(color); }

private:
    Text suffix;
};
