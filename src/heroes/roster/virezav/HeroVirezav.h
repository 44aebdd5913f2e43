#pragma once
#include "heroes/body/HeroController.h"

class VirezavDragon;

// Virezav never fights alone: her dragon shoots beside her, and both of her skills are orders to it.
class HeroVirezav : public HeroController {
    COMPONENT(HeroVirezav)
public:
    void LoadPrefabs() override;

    float GetDmgIceFlower() const;
    float GetDmgIceFlowerFrag() const { return GetDmgIceFlower() * m_RatioDmgIceFlowerFrag; }

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void DoDance() override {} // she stays as she stands

private:
    void LoadSkillData();
    void SummonDragon();
    void ArmDragon();
    void DoStartSkill_IceFlower(RunningSkill& skill);
    void DoStartSkill_ChillingTouch(RunningSkill& skill);

    SkillRef m_SkillIceFlower, m_SkillChillingTouch, m_SkillSummonDragon;
    float m_RatioDragonBulletDam = 0.5f, m_BonusRatioDragonBulletDam = 0;
    float m_DamRatioIceFlower = 0.5f, m_BonusDamRatioIceFlower = 0;
    float m_RatioDmgIceFlowerFrag = 1;
    int m_FragIceFlowerBulletCount = 6;
    float m_RatioDPSChillingTouch = 2, m_BonusRatioDPSChillingTouch = 0;
    float m_DurationChillingTouch = 3; // seconds
    Ref<VirezavDragon> m_DragonPref, m_Dragon;
    Ref<Object> m_DragonMoveTarget;
};
