#pragma once
#include "engine/core/Object.h"

class HeroRarezuvovida;

// Finds the foes on the screen for Rarezuvovida's lightning.
class SkillLightningRodController : public Component {
    COMPONENT(SkillLightningRodController)
public:
    Ref<HeroRarezuvovida> m_Hero;

    void StartSkill(float delay);

private:
    void DoStartSkill();
};
