/*
 * Remembers the hero last given to SetHero, replacing the one before.
 */
#include "heroes/HeroPos.h"

#include "heroes/HeroController.h"

REFLECT_COMPONENT(HeroPos, Component, FIELDS(), METHODS())

void HeroPos::SetHero(HeroController* hero) { m_Hero = hero; }
