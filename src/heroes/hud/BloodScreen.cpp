/*
 * Sets how strongly the blood image shows, from the share of health left. SetupHP takes a new base
 * and applies the resting opacity, and Flash fades up from there and back.
 */
#include "heroes/hud/BloodScreen.h"

#include "engine/tween/Tween.h"

REFLECT_COMPONENT(BloodScreen, Component, FIELDS(m_ImgBloodScreen), METHODS(ResetOpacity))

namespace {
constexpr float kLeastBase = 0.1f;
constexpr float kNearDeath = 0.75f, kWeak = 0.5f; // opacities
constexpr float kFlash = 0.75f, kFlashTime = 0.35f;
}

void BloodScreen::SetupHP(float health) {
    // No health gets a base of 0.1, which avoids a division by zero: 0 / 0.1 = 0 rests at 0.75.
    // Health above zero gives a share of 1 and rests at 0.
    m_HPBase = health > 0 ? health : kLeastBase;
    UpdateHP(health);
    ResetOpacity();
}

void BloodScreen::UpdateHP(float health) {
    m_HP = health;
    if (m_HPBase <= 0) m_HPBase = kLeastBase;
    const float left = m_HP / m_HPBase;
    m_BaseOpacity = left < 0.1f ? kNearDeath : left < 0.15f ? kWeak : 0;
}

void BloodScreen::ResetOpacity() {
    CancelCalls(&BloodScreen::ResetOpacity);
    if (!m_ImgBloodScreen) return;
    Tween::KillOn(m_ImgBloodScreen->GetObject());
    m_ImgBloodScreen->SetAlpha(m_BaseOpacity);
}

void BloodScreen::Flash() {
    if (!m_ImgBloodScreen) return;
    Tween::On(m_ImgBloodScreen.Get()).Fade(m_BaseOpacity + kFlash, kFlashTime).Fade(m_BaseOpacity, kFlashTime);
}

void BloodScreen::DoHitted(float health) {
    SetupHP(health);
    Flash();
    // Has to come after SetupHP, whose ResetOpacity cancels such calls.
    CallLater(&BloodScreen::ResetOpacity, 2 * kFlashTime);
}

void BloodScreen::DoDie() {
    SetupHP(0);
    Flash();
}
