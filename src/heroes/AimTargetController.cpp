/*
 * Keeps a marker on the current target, following it at each update and shrinking to nothing
 * without one.
 */
#include "heroes/AimTargetController.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(AimTargetController, Component, FIELDS(m_Anim), METHODS())

void AimTargetController::SetTarget(Object* target) {
    // The same target again must not restart the appear animation; null passes on, to hide the
    // marker.
    if (target && m_Target == target) return;
    m_Target = target;
    if (!target) return Hide();
    SetPosition(target->Position());
    if (!m_Anim) return;
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, "appear", false);
    m_Anim->AddAnimation(0, "idle", true);
}

void AimTargetController::OnUpdate() {
    if (!m_Target) return;
    SetPosition(m_Target->Position());
    Show();
}

void AimTargetController::Show() { GetObject()->SetLocalScale(1); }
void AimTargetController::Hide() { GetObject()->SetLocalScale(0); }

void AimTargetController::DoShoot() {
    // Track 1 leaves the appear and idle animations on track 0 undisturbed.
    if (m_Anim) m_Anim->SetAnimation(1, "hitted", false);
}
