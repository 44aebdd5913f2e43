#pragma once
#include "weapons/damage/Target.h"

class Body;

// Flies in an arc and bursts at the first thing it touches, or when its fuse is burnt. It only finds who is in the
// blast: what that does to them is its hero's business.
class SkillGrenade : public Component {
    COMPONENT(SkillGrenade)
public:
    Ref<HeroController> m_Hero;

    void StartActive(const Object& target); // always at the same slope: the target only gives the side
    virtual void Explose();

protected:
    void OnTriggerEnter(Collider& other) override;
    void Launch(Vec2 direction);
    virtual void ShowFlying(bool /*on*/) {} // else the blast
    virtual void HandOver(const Target& /*target*/) {}

private:
    void Disapear();

    Ref<Body> m_Rigid;
    Ref<Collider> m_Collider2D;
    float m_StartSpeed = 15;
    float m_ExplsionRadius = 3;
    float m_DelayExploseTime = 2; // seconds
    Text m_SoundBoom = "Audio/Character/Hero/skill/rocket_expl";
};
