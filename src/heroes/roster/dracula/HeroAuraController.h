#pragma once
#include "engine/core/Object.h"

class HeroController;
class Particles;
class Skeleton;

// Dracula's swamp: five times a second it hurts the enemies and things in it. Rivals in the arena it blinds instead.
class HeroAuraController : public Component {
    COMPONENT(HeroAuraController)
public:
    void SetData(HeroController* hero, float dps, float range);
    void StartAuraEffect();
    void EndAuraEffect();

protected:
    void OnFixedUpdate() override;

private:
    void Drain() const;
    void BlindRivals() const;

    Ref<HeroController> m_Hero;
    float m_DPS = 0, m_Range = 5;
    float m_DeltaTimeEffect = 0.2f, m_TimeCount = 0; // seconds
    bool m_IsActive = false;
    Ref<Particles> m_FXAuraParticles;
    Ref<Skeleton> m_Rim;
};
