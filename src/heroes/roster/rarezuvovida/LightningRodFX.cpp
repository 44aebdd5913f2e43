/*
 * Plays a strike's animation and sound, keeps the effect on its target and returns it to the pool
 * after m_LifeTime.
 */
#include "heroes/roster/rarezuvovida/LightningRodFX.h"

#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundConfig.h"

REFLECT_COMPONENT(LightningRodFX, Component, FIELDS(m_LifeTime, m_SkeletonAnim), METHODS())

void LightningRodFX::StartFX() {
    m_SkeletonAnim->ClearTrack(0);
    TrackEntry& strike = m_SkeletonAnim->PlayOnce("action");
    // The object is reused, so the animation must start sharp and not blend out of an earlier
    // pose.
    strike.mixSeconds = 0;
    strike.onEvent = [](const Text&) { SoundConfig::PlaySoundRocketBoom(); };
    Pool::Return(GetObject(), m_LifeTime);
}

void LightningRodFX::OnFixedUpdate() {
    // Without a character to follow, the effect stays at its last place until its time is up.
    if (const CharacterBase* struck = m_Target.Character()) SetPosition(struck->Position());
}
