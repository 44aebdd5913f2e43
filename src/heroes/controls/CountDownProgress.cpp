#include "heroes/controls/CountDownProgress.h"

REFLECT_COMPONENT(CountDownProgress, Component,
                  FIELDS(m_ProgressBar, m_TimeCount, TINT_COLOR, colorStart, colorEnd, INCREASE), METHODS())

void CountDownProgress::OnStart() {
    if (!COUNTING) SetProgress(INCREASE ? 1 : 0);
}

void CountDownProgress::OnUpdate() {
    if (!COUNTING) return;
    currentTimeCount += INCREASE ? Time::Delta() : -Time::Delta();
    UpdateProgress();
}

void CountDownProgress::SetProgress(float part) {
    part = Clamp01(part);
    CAN_USE = INCREASE ? part >= 1 : part <= 0;
    if (!m_ProgressBar) return;
    m_ProgressBar->SetFill(part);
    if (TINT_COLOR) m_ProgressBar->SetColor(Color::Lerp(colorStart, colorEnd, part));
}

void CountDownProgress::StartCountDown(float total, float startPart) {
    if (COUNTING) return;
    m_TimeCount = total;
    currentTimeCount = INCREASE ? 0 : total * startPart;
    COUNTING = true;
    if (TINT_COLOR && m_ProgressBar) m_ProgressBar->SetColor(colorStart);
}

void CountDownProgress::UpdateProgress() {
    currentTimeCount = std::clamp(currentTimeCount, 0.0f, std::max(0.0f, m_TimeCount));
    const float left = INCREASE ? m_TimeCount - currentTimeCount : currentTimeCount;
    if (left <= 0) COUNTING = false;
    OnCounting(left);
    // Without a time to count it is over at once.
    SetProgress(m_TimeCount > 0 ? currentTimeCount / m_TimeCount : INCREASE ? 1.0f : 0.0f);
    if (CAN_USE) OnCountDownFinish();
}
