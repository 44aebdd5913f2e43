#pragma once
#include "heroes/body/HeroController.h"

class PumpkinMayhemGrenade;
class PumpkinMayhemGrenadeFrag;
class SkillFieryMinionsController;

// Vezu Zeduriv sends out flames that hunt and burn, throws a pumpkin whose pieces burst too, and adds a searing bullet
// to every third shot.
class HeroJackLantern : public HeroController {
    COMPONENT(HeroJackLantern)
public:
    float m_TimeIgnite = 5; // seconds
    Ref<PumpkinMayhemGrenadeFrag> m_PumpkinGrenadeFragPref;

    void LoadPrefabs() override;
    float GetDmgFieryMinions() const;
    float GetDmgFieryMinionsDPS() const;
    float GetDmgPumpkinMayhem() const;
    float GetDmgPumpkinMayhemFrag() const;

protected:
    void OnCreate() override;

private:
    void LoadSkillData();
    void DoStartSkill_FieryMinions(RunningSkill& skill);
    void DoStartSkill_PumpkinMayhem(RunningSkill& skill);
    void SpawnPumpkinMayhemGrenade();
    void CheckFirePassiveBullet();
    void SpawnSearingBullet();
    float GetDmgSearingBullet() const;

    SkillRef m_SkillFieryMinions, m_SkillPumpkinMayhem, m_SkillSearingbullets;
    Ref<SkillFieryMinionsController> m_SkillFieryMinionsController;
    float m_DamRatioFieryMinions = 1.55f, m_BonusDamRatioFieryMinions = 0;
    float m_DPSIgniteRatio = 0.15f;

    Ref<PumpkinMayhemGrenade> m_PumpkinGrenadePref;
    float m_DamRatioPumpkinMayhem = 1.4f, m_BonusDamRatioPumpkinMayhem = 0;
    float m_DamRatioPumpkinMayhemFrag = 0.5f; // of the pumpkin's damage

    Ref<BulletController> m_PassiveBullet;
    int m_ShotCount = 0;
    int m_BulletCountActivePassive = 3;
    float m_RatioBonusBulletDam = 0.5f, m_BonusRatioBonusBulletDam = 0;
};
