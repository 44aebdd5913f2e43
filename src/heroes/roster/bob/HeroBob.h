#pragma once
#include "heroes/body/HeroController.h"

class BloodBar;
class Particles;
class SkillEnterSandmanController;

// Bob plays enemies to sleep and smashes them with his guitar. Hits and time fill a meter, which the next skill spends.
class HeroBob : public HeroController {
    COMPONENT(HeroBob)
public:
    bool DoHitted(const DamModel& dam) override;

    float StackShare() const { return m_StackValueMax > 0 ? m_CurStackValue / m_StackValueMax : 0; }

protected:
    void OnCreate() override;

private:
    void LoadSkillData();

    void DoStartSkillEnterSandman(RunningSkill& skill);
    void PlayLullaby(RunningSkill& skill);

    void DoPrepareSmashingSolo(RunningSkill& skill);
    void DoStartSkillSmashingSolo(RunningSkill& skill);
    float GetDamSmashingSolo() const;

    void AutoIncreaseStack(RunningSkill& will);
    void ReceiveDamForStack(float damage);
    void SetStackValue(float value);
    float ApplyStack(); // empties the meter; the share that it adds to the skill

    SkillRef m_SkillEnterSandman, m_SkillSmashingSolo, m_SkillStrongWill;
    float m_TimeEnterSandman = 4.5f, m_FinalTimeSleep = 1.5f, m_TimePrepareSmashingSolo = 0; // seconds
    float m_SmashingSoloDamRatio = 1;
    float m_BonusTimeEnterSandman = 0, m_BonusSmashingSolo = 0, m_BonusSkillStrongWill = 0;
    float m_StackBloodRatio = 0.15f; // of his health fills the meter
    float m_StackValueMax = 100, m_CurStackValue = 0;
    float m_MaxStackAffect = 1; // what a full meter adds
    Ref<SkillEnterSandmanController> m_SkillEnterSandmanCollider;
    Ref<Skeleton> m_AnimMusic, m_AnimShield;
    Ref<BloodBar> m_StackBar;
    Ref<Particles> m_FXMaxStack;
};
