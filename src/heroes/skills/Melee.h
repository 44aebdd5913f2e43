#pragma once
#include "heroes/skills/RunningSkill.h"

// A knife or a pan that takes the gun's place while a foe is near.
namespace Melee {
// Begins this skill, unless it runs: the hero turns to the foe and attacks so many times a second until it ends.
RunningSkill& Draw(HeroController& hero, HeroSkill::NameCode code, const Collider& foe, float rate);
// A swing goes where the foe is, wherever the player aims.
void SwingAt(HeroController& hero, RunningSkill& drawn, const Collider& foe, float damage);
}
