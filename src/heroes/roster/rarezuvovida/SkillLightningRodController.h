#pragma once
#include "engine/core/Object.h"

class HeroRarezuvovida;

// Finds the foes on the screen for Rarezuvovida's lightning.
class SkillLightningRodController : public Component {
    COMPONENT(SkillLightningRodController)
public:
    Ref<HeroRarezuvovida> m_Hero;

    void SetRange(float range); // only its size: the lightning reaches whoever is on the screen
    void StartSkill(float delay);

protected:
    void OnCreate() override { SetRange(m_EffectRange); }

private:
    void DoStartSkill();

    float m_EffectRange = 10;
};
