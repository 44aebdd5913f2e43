#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Runner.h"

class DevastatorDrum;
class Z_ThrowerBullet;

// A furnace on legs at the right of its arena. It lobs a row of fuel drums, then grenades into the gaps between their
// fires, or sends two saw blades out and back.
class BossDevastator : public Boss<Z_Runner> {
    COMPONENT(BossDevastator)
public:
    enum class Skill : std::int32_t {
        None,
        BouncingSawBlade,
        BouncingGrenade,
        FuelTank,
        Return /* no skill of its own */
    };

    void LoadPrefabs() override;
    void LoadConfig() override;
    void Appear() override;

protected:
    void OnCreate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override;
    void OnPhase(int phase) override;
    void OnDeath() override;

private:
    Routine DoSkill_FuelTank();
    void SpawnDrum();
    Routine DoSkill_BouncingGrenade();
    void SpawnBouncingGrenade();
    void Lob(Z_ThrowerBullet& bomb, float distance, float signScale) const;

    Routine DoSkill_BouncingSawBlade();
    Routine OnSawReturn();
    void RefreshSaws();
    void ShowTrails(bool on);

    Ref<ZombieDamBox> m_SawDamBox_1, m_SawDamBox_2;
    Ref<TrailRenderer> m_Trail1, m_Trail2;
    Ref<Object> m_FirePoint_1, m_FirePoint_2;
    List<Ref<Object>> m_ListDrumPos;
    Ref<DevastatorDrum> m_PrefDrum;
    Ref<Z_ThrowerBullet> m_PrefBouncingBullet;
    int numberFuelTank = 1;
    float m_DamBouncingGrenade = 0, m_DamFuelTank = 0, m_DamBouncingSawBlade = 0;
    int numberBouncingGrenade = 3, numberBouncingSawBlade = 1;
    float m_DeltaTimeGrenade = 1;                         // seconds before each volley
    float m_DeltaX = 0;                                   // every other time, drums and grenades change places
    Shared<float> m_TimeBurn = std::make_shared<float>(); // its drums in the air see a change, too
};
