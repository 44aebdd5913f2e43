/*
 * Plays a marker's "start" once, loops "attack", and hides it a second after "end".
 */
#include "bosses/captain/CannonWarning.h"

REFLECT_COMPONENT(CannonWarning, Component, FIELDS(m_AnimWarning), METHODS())

constexpr float kHidesAfter = 1; // seconds

void CannonWarning::StartWarning() {
    // A Hide left over from the last stop would blank the new warning.
    CancelCalls(&CannonWarning::Hide);
    m_IsWarning = true;
    SetActive(true);
    m_AnimWarning->SetToSetupPose();
    m_AnimWarning->ClearTracks();
    m_AnimWarning->PlayOnce("start");
    m_AnimWarning->AddAnimation(0, "attack", true);
}

void CannonWarning::StopWarning() {
    // A second stop does nothing.
    if (!std::exchange(m_IsWarning, false)) return;
    m_AnimWarning->PlayOnce("end");
    CallLater(&CannonWarning::Hide, kHidesAfter);
}
