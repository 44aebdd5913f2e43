/*
 * Plays one strike, stays on the target's middle at each fixed step, and goes back to the pool
 * after m_LifeTime seconds.
 */
#include "heroes/roster/snowy/IceArrowFx.h"

#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"

REFLECT_COMPONENT(IceArrowFx, Component, FIELDS(m_LifeTime), METHODS(Disapear))

void IceArrowFx::OnEnable() {
    Need<Skeleton>(*this).PlayOnce("strike").mixSeconds = 0;
    // A call left from an earlier use of the pooled object would end this one too soon.
    CancelCalls(&IceArrowFx::Disapear);
    CallLater(&IceArrowFx::Disapear, m_LifeTime);
}

void IceArrowFx::OnFixedUpdate() {
    if (m_Target) SetPosition(m_Target.Middle());
}

void IceArrowFx::Disapear() { Pool::Return(GetObject()); }
