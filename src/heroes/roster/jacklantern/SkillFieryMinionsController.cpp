/*
 * Launches a ring of flames at foes on the screen and deals the damage when one reports back.
 * LoadPrefabs must run first, because targeting and damage both go through the hero it stores.
 * Each flame gets this controller as its way back, and its hit arrives in DoHitTarget, which adds
 * the burn.
 */
#include "heroes/roster/jacklantern/SkillFieryMinionsController.h"

#include "engine/pool/Pool.h"
#include "heroes/roster/jacklantern/FieryMinionFire.h"
#include "heroes/roster/jacklantern/HeroJackLantern.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/status/StatusEffect.h"

REFLECT_COMPONENT(SkillFieryMinionsController, Component,
                  FIELDS(m_FirePref, m_FieryIgnitePref, m_FireNumber, m_FireMaxSpeed), METHODS())

namespace {
constexpr int kFlameReserve = 10, kBurnReserve = 5;
constexpr float kUp = 90; // degrees
}

void SkillFieryMinionsController::LoadPrefabs(HeroJackLantern& hero) {
    m_Hero = &hero;
    SkillKit::Stock(hero, m_FirePref, kFlameReserve);
    SkillKit::Stock(hero, m_FieryIgnitePref, kBurnReserve);
}

std::vector<Target> SkillFieryMinionsController::GetTargetList() const {
    std::vector<Target> foes = Targets::FoesOnScreen(*m_Hero);
    std::erase_if(foes, [](const Target& foe) { return !foe.CanHitted(); });
    // Also cuts a longer list: with 3 flames, five foes lose the last two, and a single foe is
    // followed by two empty targets.
    foes.resize(static_cast<std::size_t>(m_FireNumber)); // a flame too many gets an empty one
    return foes;
}

void SkillFieryMinionsController::StartActive() {
    float angle = kUp;
    for (const Target& foe : GetTargetList()) {
        FieryMinionFire* flame = Pool::Spawn(m_FirePref, Position());
        flame->m_Controller = this;
        flame->m_Target = foe;
        flame->m_MaxSpeed = m_FireMaxSpeed;
        flame->StartActive(angle);
        // Spreads the flames evenly over the circle: 3 of them leave at 90, 210 and 330 degrees.
        angle += 360 / static_cast<float>(m_FireNumber);
    }
}

void SkillFieryMinionsController::DoHitTarget(const Target& foe) {
    // Checked again because a foe that could be hit at the launch may have changed while the flame
    // was in the air.
    if (!foe.CanHitted()) return;
    foe.HitBySkill(m_Hero.Get(), m_Hero->GetDmgFieryMinions(), Position());
    SetEffectIgnite(foe);
}

void SkillFieryMinionsController::SetEffectIgnite(const Target& foe) {
    EffectIgnite::Put(m_FieryIgnitePref, m_Hero.Get(), foe, m_Hero->GetDmgFieryMinionsDPS(), m_Hero->m_TimeIgnite);
}
