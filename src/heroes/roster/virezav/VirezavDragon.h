#pragma once
#include "heroes/pets/PetController.h"

class HeroVirezav;

// Virezav's pet, which also carries out her skills: a flower of ice that bursts, and a freezing breath.
class VirezavDragon : public PetController {
    COMPONENT(VirezavDragon)
public:
    Ref<HeroVirezav> m_Virezav;
    int m_FragCount = 6;
    float m_PrepareTimeChillingTouch = 0.833f; // seconds

    void DoSkillIceFlower();
    void DoSkillChillingTouch(float damagePerSecond, float duration);
    bool IsChilling() const { return IS_CHILLINGTOUCH; }

protected:
    void OnFixedUpdate() override;
    void LoadPrefab() override;
    void OnHeroDie() override;

private:
    void FireIceFlower();
    void Burst(Vec2 place);

    void StartChilling();
    void Chill();
    void StopChilling();
    void DoEndChillingTouch();

    Ref<PetBulletController> m_IceFlowerBulletPref, m_IceFlowerFragBulletPref;
    Ref<Collider> m_ChillingTouchHitArea;
    Ref<Particles> m_ChillingTouchFX;
    bool IS_CHILLINGTOUCH = false; // the wind-up is over
    float m_ChillingTouchDPS = 0;
    float m_ChillingTouchTimeRate = 4;                                  // hits a second
    float m_ChillingTouchDuration = 3, m_ChillingTouchCooldownTime = 0; // seconds
    float m_TimeChilled = 0;
};
