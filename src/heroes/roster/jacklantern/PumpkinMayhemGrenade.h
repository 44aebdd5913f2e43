#pragma once
#include "weapons/explosives/SkillGrenade.h"

class HeroJackLantern;
class Skeleton;

// What the pumpkin and its pieces have in common.
class Pumpkin : public SkillGrenade {
    COMPONENT(Pumpkin)
protected:
    void ShowFlying(bool on) override;
    void HandOver(const Target& target) override;
    virtual float Damage() const { return 0; }
    HeroJackLantern& Thrower() const;

private:
    Ref<Skeleton> m_Grenade, m_BoomAnim;
};

// The whole pumpkin. Its blast throws a fan of pieces upwards.
class PumpkinMayhemGrenade : public Pumpkin {
    COMPONENT(PumpkinMayhemGrenade)
public:
    void Explose() override;

protected:
    float Damage() const override;

private:
    int m_FragCount = 4;
};

class PumpkinMayhemGrenadeFrag : public Pumpkin {
    COMPONENT(PumpkinMayhemGrenadeFrag)
public:
    void StartActive(float throwAngle) { Launch(Vec2::FromAngle(throwAngle)); }

protected:
    float Damage() const override;
};
