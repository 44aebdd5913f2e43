#include "heroes/AIHeroPvP.h"

#include "weapons/DamModel.h"

REFLECT_COMPONENT(AIHeroPvP, Component, FIELDS(), METHODS())

void AIHeroPvP::OnDamToHero(const DamModel& dam) {
    m_TotalDamPvP += dam.m_Dam;
    m_OnDamToHero(*this);
}
