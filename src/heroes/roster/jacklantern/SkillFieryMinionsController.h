#pragma once
#include "weapons/damage/Target.h"

class EffectIgnite;
class FieryMinionFire;
class HeroJackLantern;

// Where Vezu's flames set out from, one for each of up to three foes on the screen. It deals their hits.
class SkillFieryMinionsController : public Component {
    COMPONENT(SkillFieryMinionsController)
public:
    void LoadPrefabs(HeroJackLantern& hero);
    void StartActive();
    void DoHitTarget(const Target& foe);

private:
    std::vector<Target> GetTargetList() const;
    void SetEffectIgnite(const Target& foe);

    Ref<HeroJackLantern> m_Hero;
    Ref<FieryMinionFire> m_FirePref;
    Ref<EffectIgnite> m_FieryIgnitePref;
    int m_FireNumber = 3;
    float m_FireMaxSpeed = 10;
};
