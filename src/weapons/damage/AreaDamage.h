#pragma once
#include "weapons/damage/Target.h"

// Damage to everyone in a circle, once each:
//
//     AreaDamage{.centre = Position(), .radius = m_DamRadius, .damage = 50, .type = DamType::Blade}.HitHeroes();
//
// Each answers how many took it.
struct AreaDamage {
    Vec2 centre;
    float radius = 2;
    float damage = 0;
    DamType type = DamType::Bullet;
    int instanceID = 0;   // 0: a new one for each call
    Vec2 direction;       // none: away from the centre
    float critChance = 0; // each target has its own luck; it only shows on the number
    bool isBySkill = false;
    Ref<HeroController> shooter;
    std::function<void(const Target&, const DamModel&)> onHit; // after each one that took it

    int HitFoes() const;   // of the shooter: the enemies of a mission or the rivals of the arena
    int HitHeroes() const; // whoever they are: for enemies and traps
    int HitObjects() const;

    static void Blast(Vec2 centre, float radius, float damage, int instanceID); // of an enemy's bomb or rocket

private:
    int HitEach(const std::vector<Target>& targets, const HeroController* by) const;
};
