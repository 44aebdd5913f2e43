/*
 * Plays a muzzle flash turned along the shot and slightly varied in size, then gives its object
 * back to the pool. A looping flash stays until ForceDestroy is called.
 */
#include "enemies/effects/Z_GunFireEffect.h"

#include "engine/core/Random.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"

REFLECT_COMPONENT(Z_GunFireEffect, Component, FIELDS(m_SkeletonAnim), METHODS())

void Z_GunFireEffect::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = 127; }

void Z_GunFireEffect::StartEffect(Vec2 direct, bool isLoop) {
    constexpr float kLasts = 2; // seconds
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetAnimation(0, "idle", isLoop);
    GetObject()->SetRotation(direct.Angle());
    GetObject()->SetLocalScale(Random::Range(0.9f, 1.1f));
    // A return still pending from an earlier start would cut the new flash short.
    CancelCalls(&Z_GunFireEffect::ForceDestroy);
    if (!isLoop) CallLater(&Z_GunFireEffect::ForceDestroy, kLasts);
}

void Z_GunFireEffect::ForceDestroy() {
    CancelCalls(&Z_GunFireEffect::ForceDestroy);
    m_SkeletonAnim->ClearTracks();
    Pool::Return(GetObject());
}
