#pragma once
#include "heroes/body/HeroController.h"

class LightningRodFX;
class Particles;
class SkillLightningRodController;
class Target;

// Rarezuvovida calls lightning down on the nearest foes, drinks himself into a rage, and gets up from his first death.
class HeroRarezuvovida : public HeroController {
    COMPONENT(HeroRarezuvovida)
public:
    void LoadPrefabs() override;
    void DoDie() override;

    void SpawnLightningRod(const std::vector<Target>& nearestFirst);

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void LoadSkillData();

    void DoStartSkill_LightningRod(RunningSkill& skill);
    void Strike(const Target& foe);
    float GetLightningRodDmg() const;

    void DoStartSkill_ChemicalRage(RunningSkill& rage);
    void ApplyChemicalRage(RunningSkill& rage);

    bool CanGetUp() const;
    void DoRespawnPassive();
    void OnMissionComplete() { ForgoRevive(); }
    void OnMissionFail() { ForgoRevive(); }
    void ForgoRevive();

    SkillRef m_SkillLightningRod, m_SkillChemicalRage, m_SkillAliveAndKicking;
    float m_DamRatioLightningRod = 3, m_BonusDamRatioLightningRod = 0;
    float m_TimeCastLightningRod = 0.4f; // seconds from the cloud to the bolt
    int m_TargetCount = 3;
    float m_DamRatioChemicalRage = 1, m_AtkRateRatioChemicalRage = 1; // shares that it adds
    float m_BonusDamRatioChemicalRage = 0, m_BonusAtkSpeedRatioChemicalRage = 0;
    float m_TimeDurationChemicalRage = 5;
    float m_ReviveHP = 0.1f, m_BonusReviveHP = 0; // shares of his health
    bool m_ActiveRevive = false;                  // it is spent
    Ref<SkillLightningRodController> M_LightningRodController;
    Ref<LightningRodFX> m_FXLightningRod;
    Ref<Particles> m_FXChemicalRage, m_FXChemicalRageBurst;
};
