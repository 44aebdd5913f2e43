#pragma once
#include "heroes/body/HeroLegs.h"

// How the jet flies: it jumps farther than a hero, is slower backwards and never turns. Its shadow stays below it.
class JetLegs : public HeroLegs {
    COMPONENT(JetLegs)
public:
    void UpdateDirectToward() override;
    void OnFall() override;
    void HideShadow() override;

protected:
    void CalcJumpSpeed() override;
    float GetSpeedScaleByDirect() const override;
};
