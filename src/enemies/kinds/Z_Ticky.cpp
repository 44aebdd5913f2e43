/*
 * Turns an attack into an explosion: DoAttack lights a fuse of half a second, DoBoom kills the
 * enemy and shows the blast, and CheckDam hurts heroes within m_DamRadius a moment later.
 */
#include "enemies/kinds/Z_Ticky.h"

#include "engine/figures/Skeleton.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(Z_Ticky, Z_Runner, FIELDS(m_DamRadius, m_AnimBoom), METHODS())

namespace {
constexpr float kFuse = 0.5f, kBlastDelay = 0.1f; // seconds
constexpr int kBlastOrder = 123;
}

void Z_Ticky::ResetData() {
    Z_Runner::ResetData();
    m_AnimBoom->m_SortingOrder = kBlastOrder;
    Show(m_AnimBoom, false);
}

void Z_Ticky::DoAttack() {
    Z_Runner::DoAttack();
    CallLater(&Z_Ticky::DoBoom, kFuse); // death cancels it with all other calls
}

void Z_Ticky::DoBoom() {
    if (IsDead()) return;
    // Dying comes before CheckDam is scheduled. Death cancels pending calls, so in the other order
    // the blast would do no damage.
    DoDie(0, DamType::Bullet, /*animDie*/ false);
    Show(m_AnimBoom, true);
    m_AnimBoom->ClearTracks();
    m_AnimBoom->PlayOnce(m_AnimBoom->m_InitialAnimation);
    CallLater(&Z_Ticky::CheckDam, kBlastDelay);
    SoundConfig::PlaySoundEnemyBoom();
}

void Z_Ticky::CheckDam() {
    AreaDamage{.centre = Position(), .radius = m_DamRadius, .damage = m_ZombieData->m_Dmg, .type = DamType::Blade}
        .HitHeroes();
}

void Z_Ticky::DoDie(float dam, DamType damType, bool animDie) {
    Z_Runner::DoDie(dam, damType, animDie);
    HideShadow();
}
