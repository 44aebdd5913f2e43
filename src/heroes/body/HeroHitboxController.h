#pragma once
#include "engine/core/Object.h"

class HeroController;

// Marks the trigger through which everything finds and hurts the hero.
class HeroHitboxController : public Component {
    COMPONENT(HeroHitboxController)
public:
    Ref<HeroController> m_Hero;

    void SetHero(HeroController& hero);
    void Shrink(float height, bool isToGround); // else around its middle; 1: as it was made

    static HeroController* HeroOf(const Collider& touched); // none unless it is a hero's hit box

protected:
    void OnCreate() override;

private:
    Vec2 m_Place; // as it was made
};
