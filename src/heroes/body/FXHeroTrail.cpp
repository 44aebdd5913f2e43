#include "heroes/body/FXHeroTrail.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(FXHeroTrail, Component, FIELDS(m_SkeletonAnim), METHODS())

void FXHeroTrail::Play(const Text& animation) {
    if (!m_SkeletonAnim) return;
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetAnimation(0, animation, false);
}
