#pragma once
#include "weapons/damage/Target.h"

// What stays on an enemy or a rival for a while. It sits on a pooled visual of its own, which follows the carrier, so
// several stack. It ends with its time or with its carrier.
class StatusEffect : public Component {
    COMPONENT(StatusEffect)
public:
    void RemoveEffect();

protected:
    void Begin(HeroController* hero, const Target& carrier, float duration);
    void OnFixedUpdate() override;
    virtual void Step() {}

    Ref<HeroController> m_Hero; // who set it
    Target m_Carrier;

private:
    float m_Duration = 0; // seconds that are left
};

// A slow, and its look.
class EffectSpeed : public StatusEffect {
    COMPONENT(EffectSpeed)
public:
    static void Put(const Ref<EffectSpeed>& original, HeroController* hero, const Target& foe, const SpeedBuff& buff);
};

// A burn.
class EffectIgnite : public StatusEffect {
    COMPONENT(EffectIgnite)
public:
    static void Put(const Ref<EffectIgnite>& original, HeroController* hero, const Target& foe, float dps,
                    float duration);

protected:
    void Step() override;

private:
    void DoDamage();

    float m_RateDam = 2; // ticks a second
    float m_DmgPerHit = 0;
    float m_HitTime = 0; // seconds to the next tick
};
