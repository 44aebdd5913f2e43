#pragma once
#include "engine/ui/UI.h"

// Darkens the screen around one element, which stays within reach.
class TutorialShade : public Component {
    COMPONENT(TutorialShade)
public:
    Color m_Color = Color::Hex(0x101628, 0.72f);

    void Cover(); // all of it
    void Around(const UIRect& hole);
    void SetColor(Color color);

protected:
    void OnCreate() override;

private:
    void Place(int plate, Rect canvas);
    std::array<Ref<Image>, 4> m_Plates; // above, below, left and right of the hole
};
