/*
 * Turns a circle into one hit for each target found in it. The public methods differ in whom they
 * gather; HitEach builds the damage for each target and counts and reports only hits that were
 * accepted.
 */
#include "weapons/damage/AreaDamage.h"

#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

// Without a shooter only enemies are found, and they are hit through Hit instead of HitBy.
int AreaDamage::HitFoes() const { return HitEach(Targets::Foes(shooter.Get(), centre, radius), shooter.Get()); }
int AreaDamage::HitHeroes() const { return HitEach(Targets::Heroes(centre, radius), nullptr); }
int AreaDamage::HitObjects() const { return HitEach(Targets::Things(centre, radius), nullptr); }

void AreaDamage::Blast(Vec2 centre, float radius, float damage, int instanceID) {
    AreaDamage{.centre = centre, .radius = radius, .damage = damage, .type = DamType::Blade, .instanceID = instanceID}
        .HitHeroes();
}

int AreaDamage::HitEach(const std::vector<Target>& targets, const HeroController* by) const {
    // One id for the whole call, made before the loop; an id given by the caller lets several
    // sources count as one blow.
    const int instance = instanceID ? instanceID : InGameManager::getInstance()->GenDamInstanceID();
    int count = 0;
    for (const Target& target : targets) {
        const DamModel dam{.m_Dam = damage,
                           .m_DamType = type,
                           .m_InstanceID = instance,
                           .m_ImpactDirect = direction == Vec2{} ? (target.Middle() - centre).Normalized() : direction,
                           .m_IsCrit = Random::Chance(critChance),
                           .m_DamBySkill = isBySkill};
        if (!(by ? target.HitBy(by, dam) : target.Hit(dam))) continue;
        count++;
        if (onHit) onHit(target, dam);
    }
    return count;
}
