#pragma once
#include "engine/core/Ref.h"
#include "weapons/damage/DamModel.h"

class CharacterBase;
class Collider;
class HeroController;
class ShootableObjectController;
class ZombieController;

namespace Targets {
// Whose hit box was touched; none for any other collider.
ZombieController* EnemyOf(const Collider& touched);
HeroController* RivalOf(const HeroController* shooter, const Collider& touched); // as IsRival has it
CharacterBase* FoeOf(const HeroController& hero, const Collider& touched); // of the two, whom it can hit in this fight

// Who stands in a circle, nearest first, each once. The lists are the caller's own: whoever dies leaves the game's.
std::vector<Ref<ZombieController>> Enemies(Vec2 centre, float radius);
std::vector<Ref<HeroController>> Heroes(Vec2 centre, float radius);
// Those of the other team that can be hit; nobody when the shooter is gone or dead.
std::vector<Ref<HeroController>> Rivals(const Ref<HeroController>& shooter, Vec2 centre, float radius);
std::vector<Ref<ShootableObjectController>> Objects(Vec2 centre, float radius);

// Whether a hero of an arena fight may hurt the other one.
bool IsRival(const HeroController& shooter, const HeroController& other);
// A hit of one hero on another: the shooter's bot counts it.
bool HitRival(HeroController& shooter, HeroController& rival, const DamModel& dam);
}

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
    Ref<HeroController> shooter;                                // for rivals
    std::function<void(CharacterBase&, const DamModel&)> onHit; // after each one that took it

    int HitEnemies() const;
    int HitHeroes() const; // whoever they are: for enemies and traps
    int HitRivals() const; // heroes of the other team, in the arena
    int HitFoes() const;   // the enemies of a mission or the rivals of the arena
    int HitObjects() const;

private:
    int Instance() const;
    DamModel RecordFor(const CharacterBase& target, int instance) const;
    template <class T, class Hit>
    int HitEach(const std::vector<Ref<T>>& targets, Hit&& hit) const;
};
