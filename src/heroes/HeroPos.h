#pragma once
#include "engine/core/Object.h"

class HeroController;

// Points from the edge of the screen to a hero beyond it.
class HeroPos : public Component {
    COMPONENT(HeroPos)
public:
    Ref<HeroController> m_Hero;

    void SetHero(HeroController* hero);
};
