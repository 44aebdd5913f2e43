#pragma once
#include "engine/sound/Sound.h"
#include "heroes/roster/skar/HeroMercBase.h"

struct BulletHit;

// In his rage Skar's guns fire faster and never run dry; Punish makes more of his hits critical, and those heal him.
class HeroSkar : public HeroMercBase {
    COMPONENT(HeroSkar)
public:
    void OnBulletFired(BulletController& bullet) override;

protected:
    void OnCreate() override;

private:
    void LoadSkillData();
    void StartBuff(RunningSkill& buff, const Ref<Particles>& glow, const ClipRef& sound);
    void DoStartSkillBerserkerRage(RunningSkill& rage);
    void DoStartSkillPunish(RunningSkill& punish);
    void OnBulletHitEnemy(const BulletHit& hit);

    float m_SpeedAttackBuff = 1, m_TimeBerserkerRage = 5, m_BonusTimeBerserkerRage = 0;
    float m_CritBuff = 1, m_TimePunish = 5, m_BonusTimePunish = 0;
    float m_PassiveValue = 0.1f, m_BonusBerserkerThirst = 0; // the share of a critical hit that heals
    Ref<Particles> m_FXRage, m_FXPunish;
    ClipRef m_SoundRage, m_SoundPunish;
};
