#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Runner.h"

class FireThrowerTrap;

// A walking machine. It hunts the hero with a saw on a long arm, whirls that around itself, and burns what is before
// it.
class BossDemolisher : public Boss<Z_Runner> {
    COMPONENT(BossDemolisher)
public:
    enum class Skill : std::int32_t { None, FlameThrower, DemolisherSaw, WhirlingDeath };

    void LoadPrefabs() override;
    void LoadConfig() override;
    void Appear() override;
    void DoAttack() override { m_IsReadyToSwing = true; }

protected:
    void OnCreate() override;
    BossSkill ChooseSkill() override;
    void OnPhase(int phase) override { numberWhirlingDeath = numberFlameThrower = phase; }
    void OnDeath() override;

private:
    Routine DoSkill_DemolisherSaw();
    Routine DoSkill_WhirlingDeath();
    void StartSaw(float damage);
    Routine PlaySoundBlade();
    Routine DoSkill_FlameThrower();

    Ref<ZombieDamBox> m_SawDamBox;
    Ref<TrailRenderer> m_TrailSlash;
    Ref<FireThrowerTrap> m_FireThrower;
    Ref<Skeleton> m_AnimFootstepLeft, m_AnimFootstepRight;
    int numberDemolisherSaw = 3;
    float m_TimeFlameThrower = 4; // seconds
    float m_DamDemolisherSaw = 0, m_DamWhirlingDeath = 0, m_DamFlameThrower = 0;
    int numberWhirlingDeath = 1, numberFlameThrower = 1;
    bool m_IsReadyToSwing = false; // the hunt has brought it within reach
};
