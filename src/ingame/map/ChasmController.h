#pragma once
#include "ingame/traps/TrapController.h"

class HeroController;
class ZombieController;

// The bottom of a gap. It costs a hero some health and puts him back; enemies stay there.
class ChasmController : public TrapController {
    COMPONENT(ChasmController)
protected:
    void OnTriggerEnter(Collider& other) override;

private:
    void Catch(HeroController& hero) const;
    static void Catch(ZombieController& enemy);

    float m_PercentHP = 25; // of all the hero's health
};
