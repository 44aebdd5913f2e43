#pragma once
#include "heroes/body/HeroController.h"

// A hero with a gun in each hand; they fire in turn.
class HeroMercBase : public HeroController {
    COMPONENT(HeroMercBase)
public:
    void InitHeroAnim() override;
    int GetAttackTrack() const override;
    Text GetAnimAttack() override; // and takes the other gun
    FireDirect GetFireDirect() const override;

private:
    int m_CurShootingGun = 1; // 1 is in the near hand, 2 in the far one
};
