#pragma once
#include "bosses/kit/BossController.h"

class CannonWarning;
class Z_GunnerBullet;
class ZombieBomb;

// A pirate on his ship, at the right of the race. He rains cannon balls, hurls kegs, or sends a wave with his cutlass.
class PiratesCaptain : public BossController {
    COMPONENT(PiratesCaptain)
public:
    enum class Skill : std::int32_t { None, CannonBarrage, ExplosiveKeg, PowerOfTheTide };

    Ref<CannonWarning> m_CannonWarning;

    void LoadPrefabs() override;
    void LoadConfig() override;
    void ResetData() override;

protected:
    void OnCreate() override;
    BossSkill ChooseSkill() override; // also the last one again
    void OnDeath() override;

private:
    Routine DoSkill_CannonBarrage();
    void WarnOfBarrage();
    Routine DoSkill_ExplosiveKeg();
    void ThrowKeg();
    Routine DoSkill_PowerOfTheTide();
    void OnSpawnBladeSplash();

    AnimationWait WindUp(const Text& animation, float damage); // until the event of the same name
    ZombieBomb& TakeBomb(const Ref<ZombieBomb>& original) const;

    Shared<ZombieBulletModel> m_BulletData; // of the wave
    Ref<ZombieBomb> m_PrefCannon, m_PrefKeg;
    Ref<Z_GunnerBullet> m_PrefBladeWave;
    float m_DamCannonBarrage = 0, m_DamExplosiveKeg = 0, m_DamPowerOfTheTide = 0;
};
