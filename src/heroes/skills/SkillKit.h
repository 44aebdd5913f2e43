#pragma once
#include "heroes/body/HeroController.h"

// What every hero's class needs for the numbers of its skills. Whom they hit, Target.h says.
namespace SkillKit {
SkillRef Find(const HeroModel& hero, HeroSkill::NameCode code); // a copy; none when the hero lacks it
// One of the skill's numbers; in the arena that of the key with "_pvp", where there is one.
float Read(const HeroSkill& skill, const Text& key, float otherwise);
// What the skill's level adds, as a share. The steps stand in the configuration under "upgrade_value_" + name.
float ActiveBonus(const HeroSkill& skill, std::string_view name);
float PassiveBonus(const HeroSkill& skill);

// Skills hurt like some seconds of the hero's shooting.
inline float Damage(const HeroController& hero, float ratio, float bonus) {
    return hero.GetDPS() * ratio * (1 + bonus);
}
}
