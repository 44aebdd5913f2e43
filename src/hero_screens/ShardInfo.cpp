/*
 * Sets the shards held against the next goal: evolving for an unlocked hero, unlocking for a
 * locked one.
 */
#include "hero_screens/ShardInfo.h"

#include "economy/HeroCosts.h"

REFLECT_COMPONENT(ShardInfo, Component, FIELDS(fillBar), METHODS())

void ShardInfo::SetHero(const HeroModel& hero) {
    SetShard(HeldBy(hero),
             hero.m_IsUnlock ? HeroUtils::ShardsToEvolve(hero.m_Evolve) : HeroUtils::CanUpgradeHero(hero).shards);
}
