#include "heroes/skills/Melee.h"

#include "engine/physics/Collider.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillKit.h"

namespace {
MoveDirect SideOf(const Collider& foe, const HeroController& hero) {
    return foe.Position().x >= hero.Position().x ? MoveDirect::Right : MoveDirect::Left;
}

RunningSkill& DrawAt(const Collider& foe, HeroController& hero, const Melee& melee) {
    if (RunningSkill* drawn = hero.m_Skills.Running(melee.skill)) return *drawn;
    hero.Legs().Face(SideOf(foe, hero));
    hero.ResetAnim(/*endsAim*/ true);
    RunningSkill& weapon = hero.m_Skills.Begin(melee.skill);
    weapon.Take(Hold::Pose | Hold::Turning);
    weapon.Set(hero.Gun().CurrentWeapon()->m_Rate, melee.rate);
    return weapon;
}
}

void Melee::Draw(HeroController& hero) const {
    if (const Collider* foe = SkillKit::FoeInReach(hero, range)) DrawAt(*foe, hero, *this);
}

bool Melee::Swing(HeroController& hero, float damage) const {
    const Collider* foe = SkillKit::FoeInReach(hero, range);
    if (!foe) {
        hero.m_Skills.End(skill);
        return false;
    }
    DrawAt(*foe, hero, *this).Swing(damage);
    hero.TurnFigure(SideOf(*foe, hero));
    return true;
}
