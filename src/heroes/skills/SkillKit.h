#pragma once
#include "heroes/body/HeroTracks.h"
#include "heroes/skills/RunningSkill.h"

class BtnSkill;

// What the classes of all heroes need beside RunningSkill: numbers, aim, and things made ready at load.
namespace SkillKit {

// ---- numbers
// A copy. Where the hero lacks the skill, a blank one without a code: every number keeps its default.
SkillRef Find(const HeroModel& hero, HeroSkill::NameCode code);
// One of the skill's numbers; in the arena that of the key with "_pvp", where there is one.
float Read(const HeroSkill& skill, const Text& key, float otherwise);
float ReadRatio(const HeroSkill& skill, float otherwise); // its "dmg" in that way; 0 or less counts as 1
// What the skill's level adds, as a share. The steps stand in the configuration under "upgrade_value_" + name.
float ActiveBonus(const HeroSkill& skill, std::string_view name);
float PassiveBonus(const HeroSkill& skill);

// Skills hurt like some seconds of the hero's shooting.
inline float Damage(const HeroController& hero, float ratio, float bonus) {
    return hero.GetDPS() * ratio * (1 + bonus);
}

// ---- buttons
BtnSkill* ButtonOf(const HeroController& hero, HeroSkill::NameCode code); // none without controls
// By this share, in a copy from Find and on its button.
void ShortenCooldown(const HeroController& hero, HeroSkill& skill, float share);

// ---- aim
Vec2 FirePoint(const HeroController& hero);
// What throws go to: the marker that the player points with, else the aim target, else the default one far ahead.
Object& AimedAt(const HeroController& hero);
// What shots go to: along the barrel when the player points or the target is nearer than `nearest`, else the target,
// and without one straight ahead.
Vec2 AimPoint(const HeroController& hero, float nearest = 0);
MoveDirect Heading(const HeroController& hero);                   // where it is steered, else where it faces
Collider* FoeInReach(const HeroController& hero, float distance); // as far before, behind and above its feet

// ---- at load, so that a skill's first use doesn't hold up a frame
// In a fight: fills the template's pool. None is fine.
void Stock(const HeroController& hero, const Ref<Object>& original, int count);
void Stock(const HeroController& hero, const Ref<Component>& original, int count);

}
