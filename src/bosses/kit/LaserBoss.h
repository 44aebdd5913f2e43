#pragma once
#include "engine/core/Object.h"

class HeroController;
class LaserBeamController;

// A boss's laser. Its owner keeps both ends current; it stops at the ground or at the hero, whom it burns.
class LaserBoss : public Component {
    COMPONENT(LaserBoss)
public:
    Ref<Object> m_StartPos, m_EndPos;
    Ref<LaserBeamController> m_LaserBeam;
    bool m_IsOn = false;

    void DoOn();
    void DoOff();
    void SetDamDPS(float dam) { m_Dam = dam; }

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void UpdateLaserRay();
    void UpdateDam();

    float m_Dam = 100;           // a second
    float timeUpdate = 0.5f;     // seconds between two hurts
    Ref<Object> m_DisplayEffect; // shown while it is on
    Ref<HeroController> m_Hero;  // whom it touches
    double timeCount = 0;        // when it last hurt
    std::uint32_t m_LayerHeroHitBox = 0, m_LayerGround = 0;
};
