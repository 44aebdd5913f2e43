/*
 * Fills a shard bar against the evolve requirement once the hero is unlocked, otherwise against
 * the shards CanUpgradeHero reports.
 */
#include "hero_screens/room/ShardInfo.h"

#include "economy/heroes/HeroCosts.h"

REFLECT_COMPONENT(ShardInfo, Component, FIELDS(fillBar), METHODS())

void ShardInfo::SetHero(const HeroModel& hero) {
    SetShard(HeldBy(hero),
             hero.m_IsUnlock ? HeroUtils::ShardsToEvolve(hero.m_Evolve) : HeroUtils::CanUpgradeHero(hero).shards);
}
