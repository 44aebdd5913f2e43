#pragma once
#include "heroes/body/HeroController.h"

class RetreatController;
class TrickKnifeController;

// Ruzuzo's skills, beside his HeroController: he throws a fan of knives, leaps away from a blast that he leaves behind,
// and every kill heals him.
class HeroRuzuzo : public Component {
    COMPONENT(HeroRuzuzo)
protected:
    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void LoadSkillData();
    void OnBulletKillEnemy();

    void DoStartSkillTrickKnife(RunningSkill& skill);
    Routine ThrowKnives();
    int GetNumberKnife() const;
    float GetDamTrickKnife() const;

    void DoStartSkillRetreat(RunningSkill& skill);
    void LeaveBlast();
    float GetDamRetreat() const;

    Ref<HeroController> m_HeroController;
    Ref<TrickKnifeController> m_PrefabTrickKnife;
    Ref<RetreatController> m_PrefabRetreat;
    float m_TrickKnifeDamRatio = 1, m_BonusTrickKnifeDamRatio = 0;
    float m_RetreatDamRatio = 1, m_BonusRetreatDamRatio = 0;
    float m_TimeRetreat = 0.5f;         // seconds
    float m_LifeStealTricksterLoot = 0; // a share of his full health
};
