#pragma once
#include "heroes/skills/RunningSkill.h"

// A knife or a pan that takes the gun's place while a foe is near.
struct Melee {
    HeroSkill::NameCode skill; // runs while it is drawn
    float rate = 1.5f;         // swings a second
    float range = 2;

    // When the hero begins to fire.
    void Draw(HeroController& hero) const;
    // In place of a shot, and where the foe is, wherever the player aims. With nobody near, the gun comes back.
    bool Swing(HeroController& hero, float damage) const;
};
