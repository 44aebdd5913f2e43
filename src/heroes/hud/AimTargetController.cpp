/*
 * Keeps a marker on the object the hero aims at. SetTarget attaches it and restarts its animation,
 * then OnUpdate moves it along with the target. Hiding only scales it to zero, and OnUpdate scales
 * it back up while a target is set.
 */
#include "heroes/hud/AimTargetController.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "weapons/damage/ShootableObjectController.h"

REFLECT_COMPONENT(AimTargetController, Component, FIELDS(m_Anim), METHODS())

// A crate's own place is its foot: shots at that would end in the ground.
static Vec2 MiddleOf(const Object& target) {
    if (!target.GetComponent<ShootableObjectController>()) return target.Position();
    const auto shapes = target.GetComponentsInChildren<Collider>();
    return shapes.empty() ? target.Position() : shapes.front()->Bounds().Center();
}

void AimTargetController::SetTarget(Object* target) {
    // The same target again leaves the animation running, while null passes every time and so
    // reaches Hide.
    if (target && m_Target == target) return;
    m_Target = target;
    GetObject()->DrawWith(target);
    if (!target) return Hide();
    SetPosition(MiddleOf(*target));
    if (!m_Anim) return;
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, "appear", false);
    m_Anim->AddAnimation(0, "idle", true);
}

void AimTargetController::OnUpdate() {
    if (!m_Target) return;
    SetPosition(MiddleOf(*m_Target));
    Show();
}

void AimTargetController::Show() { GetObject()->SetLocalScale(1); }
void AimTargetController::Hide() { GetObject()->SetLocalScale(0); }

void AimTargetController::DoShoot() {
    // Track 1 leaves the idle loop on track 0 running.
    if (m_Anim) m_Anim->SetAnimation(1, "hitted", false);
}
