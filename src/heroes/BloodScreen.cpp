/*
 * Maps the share of health left to an opacity, which ResetOpacity then applies to the image.
 */
#include "heroes/BloodScreen.h"

#include "engine/ui/Image.h"

REFLECT_COMPONENT(BloodScreen, Component, FIELDS(m_ImgBloodScreen), METHODS(ResetOpacity))

void BloodScreen::SetupHP(float health) {
    // Keeps the divisor in UpdateHP above zero.
    m_HPBase = health > 0 ? health : 0.1f;
    UpdateHP(health);
    ResetOpacity();
}
void BloodScreen::UpdateHP(float health) {
    m_HP = health;
    const float part = m_HP / m_HPBase;
    // With a base of 200, 30 gives 0, 29 gives 0.5 and 19 gives 0.75.
    m_BaseOpacity = part < 0.1f ? 0.75f : part < 0.15f ? 0.5f : 0;
}
void BloodScreen::ResetOpacity() {
    if (m_ImgBloodScreen) m_ImgBloodScreen->SetAlpha(m_BaseOpacity);
}
