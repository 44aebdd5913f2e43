/*
 * Shows a marker for timeShow seconds, then hides it and returns it to the pool.
 */
#include "bosses/shots/WarningBomb.h"

#include "engine/pool/Pool.h"

REFLECT_COMPONENT(WarningBomb, Component, FIELDS(m_AnimWarning), METHODS())

constexpr float kReturnsAfter = 1; // seconds

void WarningBomb::ShowWarning(float x, float y, float timeShow, bool loop) {
    SetPosition({x, y});
    SetActive(true);
    CallLater(&WarningBomb::HideWarning, timeShow);
    m_AnimWarning->ClearTracks();
    m_AnimWarning->SetAnimation(0, m_AnimName, loop).mixSeconds = 0;
}

void WarningBomb::HideWarning() {
    // After an early call the timer would otherwise hide and return the object again.
    CancelCalls(&WarningBomb::HideWarning);
    SetActive(false);
    Pool::Return(GetObject(), kReturnsAfter);
}
