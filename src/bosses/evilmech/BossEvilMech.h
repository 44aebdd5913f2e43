#pragma once
#include "bosses/kit/BossController.h"

class EvilMechRocket;
class Z_GunnerBullet;

// A war machine that stands at the right. In turns it sweeps the road with its guns and rains rockets on it.
class BossEvilMech : public BossController {
    COMPONENT(BossEvilMech)
public:
    enum class Skill : std::int32_t { None, MachineGun, RocketDown };
    enum class RocketPattern { AroundTarget, TwoRows, ThreePairs };

    RocketPattern m_RocketThrowStyle = RocketPattern::AroundTarget;

    void LoadPrefabs() override;
    void LoadConfig() override;
    void ResetData() override;

protected:
    void OnCreate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override { return InTurn(Skill::MachineGun, Skill::RocketDown); }
    void OnPhase(int phase) override;
    void OnDeath() override;

private:
    Routine DoSkill_MachineGun();
    Routine OnFireMachineGun();
    void SpawnBullet(int index);
    void ShowGunWarning();

    Routine DoSkill_RocketDown();
    void AimRockets();
    void SpawnRocket(int number);
    float LandingX(int number) const;

    Vec2 GetMachinePoint(int gun) const;
    Vec2 GetRocketPoint(int number) const;
    Vec2 FirePoint(const Text& bone) const; // without that bone, its middle

    int numberBulletMachineGun = 6;         // a volley, from both guns
    float deltaTimeBulletMachineGun = 0.1f; // seconds between two pairs
    float rocketStartOffset = 4;            // rows begin so far ahead
    float stepDistanceRocketDown = 2;
    Shared<ZombieBulletModel> m_BulletData;
    Ref<Z_GunnerBullet> m_PrefBullet;
    Ref<EvilMechRocket> m_PrefRocket;
    Ref<Skeleton> m_WarningMachineGun;
    float m_DamMachineGun = 0, m_DamRocketDown = 0;
    int numberRoundMachineGun = 0, numberRoundRocketDown = 0;
    float deltaTimeRoundMachineGun = 0; // seconds from one volley to the next
    Vec2 m_TargetPosRocket;
};
