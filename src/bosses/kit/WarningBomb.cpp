/*
 * Shows a pooled sign and books its return after timeShow.
 */
#include "bosses/kit/WarningBomb.h"

#include "engine/pool/Pool.h"

REFLECT_COMPONENT(WarningBomb, Component, FIELDS(m_AnimWarning), METHODS(HideWarning))

void WarningBomb::ShowWarning(float x, float y, float timeShow, bool loop) {
    SetPosition({x, y});
    SetActive(true);
    CallLater(&WarningBomb::HideWarning, timeShow);
    m_AnimWarning->ClearTracks();
    m_AnimWarning->SetAnimation(0, m_AnimName, loop);
}

void WarningBomb::HideWarning() {
    // Called early, it drops the booked call, which would otherwise return the sign a second time.
    CancelCalls(&WarningBomb::HideWarning);
    Pool::Return(GetObject());
}
