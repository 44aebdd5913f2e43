/*
 * Hurts or blinds whoever stands in a circle around it, at a fixed beat while it is active.
 * SetData has to come before StartAuraEffect, as it supplies the owner, the damage and the radius
 * that each tick uses. The fixed steps add up time and choose between Drain and BlindRivals by the
 * game mode.
 */
#include "heroes/roster/dracula/HeroAuraController.h"

#include "data/state/GameDataManager.h"
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroController.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(HeroAuraController, Component, FIELDS(m_DeltaTimeEffect, m_FXAuraParticles, m_Rim), METHODS())

namespace {
constexpr float kDrawnRange = 5; // the radius of its looks at scale 1
constexpr float kBlindsFor = 2;  // seconds
}

void HeroAuraController::SetData(HeroController* hero, float dps, float range) {
    m_Hero = hero;
    m_DPS = dps;
    m_Range = range;
    GetObject()->SetLocalScale(range / kDrawnRange);
}

void HeroAuraController::StartAuraEffect() {
    m_IsActive = true;
    m_TimeCount = 0;
    m_FXAuraParticles->Play();
    m_Rim->SetActive(true);
    m_Rim->SetAnimation(0, "start", false).mixSeconds = 0;
    m_Rim->AddAnimation(0, "idle", true);
}

void HeroAuraController::EndAuraEffect() {
    m_IsActive = false;
    m_FXAuraParticles->Stop();
    // The rim stays until its closing animation is done; the callback holds its own reference to
    // it.
    m_Rim->SetAnimation(0, "end", false).onComplete = [rim = m_Rim] { rim->SetActive(false); };
}

void HeroAuraController::OnFixedUpdate() {
    if (!m_IsActive) return;
    m_TimeCount += Time::Delta();
    // Half a step of tolerance: with steps of 0.02 seconds the tenth one ticks, even if rounding
    // leaves the sum just under 0.2.
    if (m_TimeCount < m_DeltaTimeEffect - Time::Delta() / 2) return;
    m_TimeCount = 0;
    GameDataManager::IsPvP() ? BlindRivals() : Drain();
}

void HeroAuraController::Drain() const {
    const AreaDamage tick{.centre = Position(),
                          .radius = m_Range,
                          .damage = m_DPS * m_DeltaTimeEffect,
                          .isBySkill = true,
                          .shooter = m_Hero};
    tick.HitFoes();
    tick.HitObjects();
}

void HeroAuraController::BlindRivals() const {
    for (const Target& foe : Targets::Foes(m_Hero.Get(), Position(), m_Range))
        if (HeroController* rival = foe.Hero()) rival->DoBlindStart(kBlindsFor);
}
