#pragma once
#include "bosses/kit/Boss.h"
#include "bosses/kit/LaserSounds.h"
#include "enemies/kinds/Z_DragonFly.h"

class LaserBoss;

// A gunship. In turns it hunts the hero with bursts of shots, and hangs still to sweep the ground ahead with a laser.
class BossDestroyer : public Boss<Z_DragonFly> {
    COMPONENT(BossDestroyer)
public:
    enum class AttackPhase : std::int32_t { None, Bullet, Laser };

    Ref<LaserBoss> m_LaserBeam;

    void InitEnemy() override {}
    void LoadPrefabs() override;
    void LoadConfig() override;
    void UpdateAiming() override;
    void OnFire() override;
    void ForceDisappear() { Pool::Return(GetObject()); }

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    BossSkill ChooseSkill() override { return InTurn(AttackPhase::Bullet, AttackPhase::Laser); }

private:
    Routine DoSkill_Bullet();

    Routine DoSkill_Laser();
    void DoPrepareSkillLaser();
    void DoStartSkillLaser();
    void UpdateLaserEndPos();
    void DoEndSkillLaser();
    Vec2 Muzzle() const;

    Ref<Object> m_LaserAimTarget;                                      // the laser follows it
    float m_TimePhaseBullet = 6, m_TimePhaseLaser = 9, m_TimeWait = 2; // seconds
    int m_CountPhaseLaser = 0;
    Vec2 m_LaserStartScanPos, m_LaserEndScanPos;
    float m_DamLaser = 0; // a second
    LaserSounds m_Sounds;
};
