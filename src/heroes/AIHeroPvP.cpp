/*
 * Adds up damage reported against a hero; the sum grows before listeners are called, so they see
 * this hit included.
 */
#include "heroes/AIHeroPvP.h"

#include "heroes/HeroController.h"
#include "weapons/DamModel.h"

REFLECT_COMPONENT(AIHeroPvP, Component, FIELDS(), METHODS())

void AIHeroPvP::SetHero(HeroController* hero) { m_Hero = hero; }

void AIHeroPvP::OnDamToHero(const DamModel& dam) {
    m_TotalDamPvP += dam.m_Dam;
    m_OnDamToHero(*this);
}
