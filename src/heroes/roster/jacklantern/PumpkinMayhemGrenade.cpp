/*
 * Handles the blast, damage and looks of a thrown pumpkin and of the pieces it scatters. Both
 * share the flying and bursting figures and differ in the damage they ask of their thrower. Just
 * the whole pumpkin spawns pieces, so the chain stops after one generation.
 */
#include "heroes/roster/jacklantern/PumpkinMayhemGrenade.h"

#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "heroes/roster/jacklantern/HeroJackLantern.h"

REFLECT_COMPONENT(Pumpkin, SkillGrenade, FIELDS(m_Grenade, m_BoomAnim), METHODS())
REFLECT_COMPONENT(PumpkinMayhemGrenade, Pumpkin, FIELDS(m_FragCount), METHODS())
REFLECT_COMPONENT(PumpkinMayhemGrenadeFrag, Pumpkin, FIELDS(), METHODS())

namespace {
constexpr Vec2 kFragsStart{0, 1};
constexpr float kUp = 90, kBetweenFrags = 10; // degrees
}

HeroJackLantern& Pumpkin::Thrower() const { return Need<HeroJackLantern>(*m_Hero); }

void Pumpkin::ShowFlying(bool on) {
    m_Grenade->SetActive(on);
    m_BoomAnim->SetActive(!on);
    // A mix of 0 starts the blast at once, with no blend from an earlier animation.
    if (!on) m_BoomAnim->PlayOnce("exp").mixSeconds = 0;
}

void Pumpkin::HandOver(const Target& target) { target.HitBySkill(m_Hero.Get(), Damage(), m_Hero->Position()); }

void PumpkinMayhemGrenade::Explose() {
    Pumpkin::Explose();
    // Without a hero there is no prefab to take the pieces from and nobody to credit their damage
    // to.
    if (!m_Hero) return;
    // Centres the fan on straight up: 4 pieces start at 90 - 3 * 10 / 2 = 75 degrees and leave at
    // 75, 85, 95 and 105.
    const float first = kUp - static_cast<float>(m_FragCount - 1) * kBetweenFrags / 2;
    for (int i = 0; i < m_FragCount; i++) {
        PumpkinMayhemGrenadeFrag* frag = Pool::Spawn(Thrower().m_PumpkinGrenadeFragPref, Position() + kFragsStart);
        frag->m_Hero = m_Hero;
        frag->StartActive(first + static_cast<float>(i) * kBetweenFrags);
    }
}

float PumpkinMayhemGrenade::Damage() const { return Thrower().GetDmgPumpkinMayhem(); }
float PumpkinMayhemGrenadeFrag::Damage() const { return Thrower().GetDmgPumpkinMayhemFrag(); }
