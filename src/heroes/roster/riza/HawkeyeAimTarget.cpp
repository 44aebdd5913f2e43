/*
 * Shows a marker on a target, keeps it there and returns it to the pool once it has hidden.
 * SetTarget cancels all waiting calls, so AutoHide has to come after it.
 */
#include "heroes/roster/riza/HawkeyeAimTarget.h"

#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"

REFLECT_COMPONENT(HawkeyeAimTarget, Component, FIELDS(m_Anim), METHODS())

constexpr float kHidesIn = 0.5f; // seconds

void HawkeyeAimTarget::SetTarget(const Target& target, float showDelay) {
    // The same target again leaves the running animation alone.
    if (target && Marks(target)) return;
    CancelCalls();
    m_Target = target;
    if (!target) return Hide();
    GetObject()->DrawWith(target.HitBox());
    CallLater(&HawkeyeAimTarget::AnimAppear, showDelay);
}

void HawkeyeAimTarget::AnimAppear() {
    if (!m_Target) return;
    Show();
    SetPosition(m_Target->Middle());
    // Clears track 1 as well, where Hide plays the end animation of an earlier use.
    m_Anim->ClearTracks();
    m_Anim->SetToSetupPose();
    m_Anim->SetAnimation(0, "appear", false).mixSeconds = 0;
    m_Anim->AddAnimation(0, "idle", true);
}

void HawkeyeAimTarget::OnUpdate() {
    if (m_Target && *m_Target)
        SetPosition(m_Target->Middle());
    else
        GetObject()->DrawWith(nullptr);
}

void HawkeyeAimTarget::Hide() {
    if (!m_Target) return;
    // Reset at once, so Marks says no while the end animation still runs, and a second Hide does
    // nothing.
    m_Target.reset();
    CancelCalls();
    m_Anim->SetAnimation(1, "end", false);
    CallLater(&HawkeyeAimTarget::OnHideFinish, kHidesIn);
}

void HawkeyeAimTarget::OnHideFinish() { Pool::Return(GetObject()); }
