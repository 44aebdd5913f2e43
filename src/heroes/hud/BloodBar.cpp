/*
 * Shows a share as two fills: the main one jumps to each new value, the second may drain after it.
 * SetValue drives both and decides whether the bar hides itself. Hiding is done by scale, so Show
 * has to bring back the scale kept at creation.
 */
#include "heroes/hud/BloodBar.h"

#include "engine/ui/widgets/Image.h"

REFLECT_COMPONENT(BloodBar, Component, FIELDS(m_ImgMainProgress, m_ImgSubProgress, m_HideWhenNoValue), METHODS(Hide))

namespace {
constexpr float kHidesAfter = 0.1f, kDrainsIn = 0.2f; // seconds
}

void BloodBar::OnCreate() {
    // A scale of zero is not kept, or Show would restore an invisible bar.
    if (const Vec2 scale = GetObject()->LocalScale(); scale.x != 0) m_FirstScale = scale;
    SetValue(1, /*isTrailing*/ true);
}

void BloodBar::SetValue(float value, bool isTrailing) {
    m_Value = value;
    if (m_ImgMainProgress) m_ImgMainProgress->SetFill(Clamp01(value));
    if (isTrailing) {
        UpdateSubPrg();
    } else {
        StopRoutine(m_Drain);
        if (m_ImgSubProgress) m_ImgSubProgress->SetFill(Clamp01(value));
    }
    // A new value within the 0.1 seconds calls off a Hide that is still due.
    CancelCalls(&BloodBar::Hide);
    if (value <= 0 && m_HideWhenNoValue) CallLater(&BloodBar::Hide, kHidesAfter);
}

void BloodBar::UpdateSubPrg() {
    if (!m_ImgSubProgress || !IsLive() || m_Value <= 0) return;
    StopRoutine(m_Drain);
    const float drop = m_ImgSubProgress->m_FillAmount - m_Value;
    // The speed follows from the drop, so each drain takes 0.2 seconds: from 0.8 to 0.5 it is 0.3
    // / 0.2 = 1.5 a second. A rise is shown at once.
    if (drop > 0)
        m_Drain = StartRoutine(IDrain(drop / kDrainsIn));
    else
        m_ImgSubProgress->SetFill(Clamp01(m_Value));
}

// In real time: it also drains in slow motion.
Routine BloodBar::IDrain(float speed) {
    while (m_ImgSubProgress->m_FillAmount > m_Value) {
        m_ImgSubProgress->SetFill(
            std::max(Clamp01(m_Value), m_ImgSubProgress->m_FillAmount - speed * Time::RealDelta()));
        co_await NextFrame();
    }
}

void BloodBar::SetColor(PlayTeam team) {
    if (m_ImgMainProgress) m_ImgMainProgress->SetColor(team == PlayTeam::Team_B ? COLOR_TEAM_B : COLOR_TEAM_A);
}
void BloodBar::Show() {
    CancelCalls(&BloodBar::Hide);
    GetObject()->SetLocalScale(m_FirstScale);
}
void BloodBar::Hide() { GetObject()->SetLocalScale(0); }
