/*
 * Plays a short pooled flash made of an animation, particles or both. StartEffect sets angle, size
 * and colour and starts the animation, but the particles wait for the next late update, so that
 * the caller can still place the object. It goes back to the pool through ForceDestroy: after a
 * time limit, after its own animation, or when its particles have finished.
 */
#include "weapons/effects/GunEffect.h"

#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "engine/values/EnumName.h"

REFLECT_COMPONENT(GunEffect, Component, FIELDS(m_SkeletonAnim, m_FXParticles, m_IsCustomFX), METHODS(ForceDestroy))
REFLECT_COMPONENT(GunFireEffect, GunEffect, FIELDS(), METHODS())
REFLECT_COMPONENT(GunImpactEffect, GunEffect, FIELDS(), METHODS())
REFLECT_COMPONENT(GunDamEffect, GunEffect, FIELDS(), METHODS())

namespace {
constexpr float kLongest = 2, kAfterAnimation = 0.5f; // seconds
constexpr int kOrder = 122, kCustomOrder = 124;
}

Color ColorOf(BulletColor color) {
    static constexpr std::uint32_t kColors[] = {0xffa53d, 0x9be85c, 0x6cc8ff, 0xff8fcf, 0xc98bff, 0xffe27a,
                                                0x6ff0dc, 0xff6a57, 0xa8dcff, 0xffb3b8, 0xa79bff, 0xb4f0f2};
    const auto place = static_cast<std::size_t>(color);
    // A colour beyond the table takes the first entry: with twelve entries, 12 gives the same as
    // 0.
    return Color::Hex(place < std::size(kColors) ? kColors[place] : kColors[0]);
}

void GunEffect::OnCreate() {
    if (m_SkeletonAnim) {
        // The name is kept for custom effects, and clearing the tracks stops the animation from
        // running before StartEffect.
        m_CurAnimName = m_SkeletonAnim->m_InitialAnimation;
        m_SkeletonAnim->ClearTracks();
    }
    UpdateRenderOrder();
}

void GunEffect::UpdateRenderOrder() {
    const int order = m_IsCustomFX ? kCustomOrder : kOrder;
    if (m_SkeletonAnim) m_SkeletonAnim->m_SortingOrder = order;
    if (m_FXParticles) m_FXParticles->m_SortingOrder = order;
}

void GunEffect::StartEffect(Vec2 direct, BulletColor color, bool isLoop) {
    // A call left over from an earlier use would otherwise end this one too soon.
    CancelCalls();
    GetObject()->SetRotation(direct.Angle());
    GetObject()->SetLocalScale(Random::Range(0.9f, 1.1f));
    if (m_FXParticles) m_FXParticles->m_Color = ColorOf(color);
    m_IsWaitingForPlace = true;
    if (m_SkeletonAnim) PlayAnimation(color, isLoop);
    // The limit also ends looped animations, which would not end by themselves.
    CallLater(&GunEffect::ForceDestroy, kLongest);
}

void GunEffect::PlayAnimation(BulletColor color, bool isLoop) {
    m_SkeletonAnim->ClearTracks();
    const Text animation = m_IsCustomFX ? m_CurAnimName : Text(EnumName(color));
    TrackEntry& entry = m_SkeletonAnim->SetAnimation(0, animation, isLoop);
    // No blending, so nothing of the previous colour's animation shows.
    entry.mixSeconds = 0;
    if (m_IsCustomFX && !isLoop)
        entry.onComplete = [self = Ref(this)] { self->CallLater(&GunEffect::ForceDestroy, kAfterAnimation); };
}

// The exchange makes the particles start just once. From the next update on, an effect without a
// skeleton ends when none of them is playing, which is also true when it has no particles at all.
void GunEffect::OnLateUpdate() {
    const auto particles = GetObject()->GetComponentsInChildren<Particles>();
    // By now whoever started it has put it into its place, where the particles are born.
    if (std::exchange(m_IsWaitingForPlace, false))
        for (Particles* p : particles) p->Play();
    else if (!m_SkeletonAnim && std::none_of(particles.begin(), particles.end(), std::mem_fn(&Particles::IsPlaying)))
        ForceDestroy();
}

void GunEffect::ForceDestroy() {
    // Pending calls go first, or one could return the object again after the pool has handed it
    // out anew.
    CancelCalls();
    if (m_SkeletonAnim) m_SkeletonAnim->ClearTracks();
    if (m_FXParticles) m_FXParticles->Stop();
    Pool::Return(GetObject());
}
