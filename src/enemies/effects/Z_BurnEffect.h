#pragma once
#include "engine/core/Object.h"

class HeroController;
class ZombieController;

// Sets an enemy on fire for a while. Whoever adds it says who did it, how hot and how long.
// Nothing uses it yet.
class Z_BurnEffect : public Component {
    COMPONENT(Z_BurnEffect)
public:
    float m_DPS = 0;
    float m_Duration = 0; // seconds

protected:
    void OnStart() override;
    void OnFixedUpdate() override;

private:
    void DoDamage();
    void RemoveEffect();

    Ref<ZombieController> m_Zombie; // else the one on this object
    Ref<HeroController> m_Hero;
    float m_RateDam = 2; // times a second
    float m_DmgPerHit = 0;
    float m_HitTime = 0; // until the next time
};
