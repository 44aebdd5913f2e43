#pragma once
#include "engine/core/Object.h"

class HeroController;

// Marks the trigger through which everything finds and hurts the hero.
class HeroHitboxController : public Component {
    COMPONENT(HeroHitboxController)
public:
    Ref<HeroController> m_Hero;

    static HeroController* HeroOf(const Collider& touched); // none unless it is a hero's hit box

protected:
    void OnCreate() override;
};
