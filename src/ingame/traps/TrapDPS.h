#pragma once
#include "ingame/traps/TrapController.h"

class Body;
class HeroController;
class Particles;

// Hurts the hero for as long as he stands in it.
class TrapDPS : public TrapController {
    COMPONENT(TrapDPS)
public:
    float m_Dam = 100; // a second
    Ref<Collider> m_Collider;
    Ref<HeroController> m_Hero; // who stands in it
    float timeUpdate = 0.5f;    // seconds from one hit to the next

    virtual void CalcDam();

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    double timeCount = 0; // when it hurt last
};

class ToxicSmoke : public TrapDPS {
    COMPONENT(ToxicSmoke)
public:
    ToxicSmoke() { m_TrapData->m_TrapType = TrapType::ToxicSmoke; }
    void ActiveTrap() override;
    void DeActiveTrap() override;

private:
    Ref<Particles> m_DisplayFX;
};

class MagmaPool : public TrapDPS {
    COMPONENT(MagmaPool)
public:
    MagmaPool() { m_TrapData->m_TrapType = TrapType::MagmaPool; }
};

// Starts to roll when the hero comes near, and rolls on.
class SpikeBall : public TrapDPS {
    COMPONENT(SpikeBall)
public:
    SpikeBall() { m_TrapData->m_TrapType = TrapType::Ball; }
    void ActiveTrap() override;
    void DeActiveTrap() override {}
    void DoPause() override;
    void DoResume() override;

protected:
    void OnCreate() override;

private:
    Ref<Body> m_RigidBody;
};
