#pragma once
#include "heroes/roster/rediro/HeroRediro.h"
#include "weapons/explosives/SkillGrenade.h"

class SpriteRenderer;
class TrailRenderer;

// Rediro's die. It flies and bursts in the colour that he has rolled.
class RollTheDiceGrenade : public SkillGrenade {
    COMPONENT(RollTheDiceGrenade)
public:
    void SetDice(DiceType dice);

protected:
    void ShowFlying(bool on) override;
    void HandOver(const Target& target) override;

private:
    DiceType m_Dicetype = DiceType::Red;
    Ref<Object> m_GrenadeHolder, m_BoomParticle;
    Ref<SpriteRenderer> m_DiceSprite;
    Ref<TrailRenderer> m_Trail;
    List<Ref<Particles>> m_ListBoomParticle; // they take the colour
};
