#pragma once
#include "enemies/body/ZombieController.h"

// Flies straight at the hero, through ground and walls.
class Z_Flyer : public ZombieController {
    COMPONENT(Z_Flyer)
public:
    void ActionAppearFinish() override;
    void UpdateMove(MoveDirect direction) override;

protected:
    void OnCreate() override;

    void HangInAir(); // its dead body
};

// Bites, and leaves no body behind.
class Z_Bat : public Z_Flyer {
    COMPONENT(Z_Bat)
public:
    void DoDie(float dam, DamType damType, bool animDie) override;
};
