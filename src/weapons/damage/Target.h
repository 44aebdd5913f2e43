#pragma once
#include "heroes/body/CharacterBase.h"
#include "weapons/damage/DamModel.h"

class Collider;
class HeroController;
class ShootableObjectController;
class ZombieController;

// Whatever a weapon can hurt: an enemy, a hero or a thing that breaks.
//
//     if (const Target foe = Targets::FoeOf(m_Hero.Get(), touched)) foe.HitBySkill(m_Hero.Get(), m_Dam, Position());
//
// It may be kept. A target that has died is gone for good, also when the pool has reused the enemy or the hero was
// revived: it reads as empty then, and nothing that is done to it has any effect.
class Target {
public:
    Target() = default;
    Target(ZombieController* enemy);
    Target(HeroController* hero);
    Target(ShootableObjectController* thing);
    static Target Of(const Collider& touched); // empty unless it is somebody's hit box
    static Target Of(const Object* hitBox);    // of what a hero aims at

    explicit operator bool() const { return Character() || Thing(); }
    bool operator==(const Target& other) const;

    // None when it is gone or of another kind.
    CharacterBase* Character() const; // an enemy or a hero: it can sleep and be blinded
    ZombieController* Enemy() const;
    HeroController* Hero() const;
    ShootableObjectController* Thing() const;
    Object* HitBox() const; // shots go for it, effects hang on it

    Vec2 Middle() const; // of its hit box; where it was last asked for, once it is gone
    bool IsBoss() const;
    bool CanHitted() const;
    bool HasTaken(int instanceID) const;
    // Things have no team. What nobody has shot is against enemies only.
    bool IsOfOtherTeam(const HeroController* shooter) const;
    // Of the other team; a hero only while it can be hit and the shooter lives.
    bool IsFoeOf(const HeroController* shooter) const;

    // Each answers whether the hit counts. `point` is where a shot went in.
    bool Hit(const DamModel& dam, std::optional<Vec2> point = {}) const; // whoever it is
    // Spares the shooter's team. A hit on a rival counts for the shooter's bot.
    bool HitBy(const HeroController* shooter, const DamModel& dam, std::optional<Vec2> point = {}) const;
    bool HitBySkill(const HeroController* shooter, float damage, Vec2 from) const; // a new blow each time

    void ApplySpeedBuff(const Text& nameCode, float share, float seconds) const;

private:
    Ref<ZombieController> m_Enemy;
    Ref<HeroController> m_Hero;
    Ref<ShootableObjectController> m_Thing;
    int m_Life = 0;
    mutable Vec2 m_LastSeen;
};

// Who is where. The lists name each once, and are the caller's own: whoever dies leaves the game's.
namespace Targets {
// Whom a hero's weapon has touched; empty for anything else.
Target FoeOf(const HeroController* shooter, const Collider& touched);
Target FoeOrThingOf(const HeroController* shooter, const Collider& touched);

// The enemies of a mission or the rivals of the arena, nearest to the centre first.
std::vector<Target> Foes(const HeroController* shooter, Vec2 centre, float radius);
std::vector<Target> FoesInBox(const HeroController* shooter, Vec2 centre, Vec2 size, float degrees = 0);
std::vector<Target> FoesOnScreen(const HeroController& shooter); // nearest to the shooter first
std::vector<Target> KnownFoes(const HeroController& shooter);    // as it or its bot lists them

std::vector<Target> Heroes(Vec2 centre, float radius); // of any team
std::vector<Target> Things(Vec2 centre, float radius);
}
