#include "heroes/controls/AIHeroPvP.h"

#include "heroes/body/HeroController.h"
#include "weapons/damage/DamModel.h"

REFLECT_COMPONENT(AIHeroPvP, Component, FIELDS(), METHODS())

void AIHeroPvP::SetHero(HeroController* hero) { m_Hero = hero; }

void AIHeroPvP::OnDamToHero(const DamModel& dam) {
    m_TotalDamPvP += dam.m_Dam;
    m_OnDamToHero(*this);
}
