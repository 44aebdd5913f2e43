#include "heroes/body/HeroAimController.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(HeroAimController, Component, FIELDS(skeletonAnimation), METHODS())

void HeroAimController::OnStart() {
    if (!skeletonAnimation) skeletonAnimation = GetComponent<Skeleton>();
}

bool HeroAimController::SetTargetAim(Object* target) {
    m_Target = target;
    m_IsAiming = target != nullptr;
    if (m_IsAiming)
        UpdateAimPos();
    else if (skeletonAnimation)
        skeletonAnimation->StopAiming();
    return m_IsAiming;
}

void HeroAimController::UpdateAimPos() {
    if (m_Target && skeletonAnimation) skeletonAnimation->AimAt(m_Target->Position());
}
