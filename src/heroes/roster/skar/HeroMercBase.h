#pragma once
#include "heroes/body/HeroController.h"

// A hero with a gun in each hand; they fire in turn.
class HeroMercBase : public HeroController {
    COMPONENT(HeroMercBase)
public:
    void InitHeroAnim() override;
    void AnimAttack() override;
    Text GetAnimAttack() override; // and takes the other gun
    FireDirect GetFireDirect(WeaponHandSide side) const override;

private:
    int m_CurShootingGun = 1; // 1 is in the near hand, 2 in the far one
};
