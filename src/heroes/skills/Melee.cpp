#include "heroes/skills/Melee.h"

#include "engine/physics/Collider.h"

namespace {
MoveDirect SideOf(const Collider& foe, const HeroController& hero) {
    return foe.Position().x >= hero.Position().x ? MoveDirect::Right : MoveDirect::Left;
}
}

RunningSkill& Melee::Draw(HeroController& hero, HeroSkill::NameCode code, const Collider& foe, float rate) {
    if (RunningSkill* drawn = hero.m_Skills.Running(code)) return *drawn;
    hero.m_MoveDirect = SideOf(foe, hero);
    hero.DoUpdateDirectToward();
    hero.ResetAnim(/*endsAim*/ true);
    RunningSkill& weapon = hero.m_Skills.Begin(code);
    weapon.Take(Hold::Pose | Hold::Turning);
    weapon.Set(hero.m_CurrentWeapon->m_Rate, rate);
    return weapon;
}

void Melee::SwingAt(HeroController& hero, RunningSkill& drawn, const Collider& foe, float damage) {
    drawn.Swing(damage);
    hero.m_SkeletonHolder->SetLocalScale({static_cast<float>(SideOf(foe, hero)), 1});
}
