#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Flyer.h"

// A flyer that faces the player: it never turns, leans where it flies, and dies where it is.
class HoveringBoss : public Boss<Z_Flyer> {
    COMPONENT(HoveringBoss)
public:
    void LoadConfig() override;
    void Appear() override;
    void SetDirectToward(MoveDirect, bool) override {}
    void UpdateMove(MoveDirect direction) override;
    Text GetAnimMove() const override;

protected:
    void OnCreate() override;
    void OnDeath() override;
};
