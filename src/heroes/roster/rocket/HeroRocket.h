#pragma once
#include "heroes/body/HeroController.h"

// Rocket shrugs off a share of every hit, half of it more behind his barrier, and dashes through enemies fist first.
class HeroRocket : public HeroController {
    COMPONENT(HeroRocket)
public:
    bool DoHitted(const DamModel& dam) override;

protected:
    void OnCreate() override;

private:
    void LoadSkillData();

    void DoStartSkillKiBarrier(RunningSkill& barrier);
    void DoEndSkillKiBarrier(RunningSkill& barrier);

    void DoPrepareKirinFist(RunningSkill& fist);
    void WindUp(RunningSkill& fist);
    void DoStartSkillKirinFist(RunningSkill& fist);
    void DoEndSkillKirinFist(RunningSkill& fist);
    float GetDamKirinFist() const;

    SkillRef m_SkillKiBarrier, m_SkillKirinFist, m_SkillSharpSense;
    float m_TimeKiBarrier = 5, m_TimePrepareKirinFist = 0.2f; // seconds
    float m_KibarrierBlockDmg = 0, m_SharpSenseBlockDmg = 0;  // shares of a hit
    float m_KirinFistDamRatio = 1, m_BonusKirinFistDamRatio = 0;
    Ref<Skeleton> m_AnimShielder;
};
