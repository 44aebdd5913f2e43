/*
 * Draws health as the filled share of an image, coloured by team, and hides by scaling to zero.
 */
#include "heroes/BloodBar.h"

#include "engine/ui/Image.h"

REFLECT_COMPONENT(BloodBar, Component, FIELDS(m_ImgMainProgress), METHODS())

void BloodBar::SetValue(float value, bool /*isTrailing*/) {
    m_Value = value;
    // Only the drawing is clamped: at -0.2 the image is empty while m_Value stays -0.2.
    if (m_ImgMainProgress) m_ImgMainProgress->SetFill(std::max(0.0f, value));
}
void BloodBar::SetColor(PlayTeam team) {
    const Color color = team == PlayTeam::Team_B ? Color{1, 37 / 255.0f, 0, 1} : Color{49 / 255.0f, 1, 0, 1};
    if (m_ImgMainProgress) m_ImgMainProgress->SetColor(color);
}
void BloodBar::Show() { GetObject()->SetLocalScale(1); }
void BloodBar::Hide() { GetObject()->SetLocalScale(0); }
