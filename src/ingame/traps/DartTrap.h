#pragma once
#include "ingame/traps/TrapController.h"

// Fires volleys of darts, upwards as it stands, while the hero is near.
class DartTrap : public TrapController {
    COMPONENT(DartTrap)
public:
    Shared<ZombieBulletModel> m_BulletData;
    float m_RoundTime = 2, m_DeltaTimeBullet = 0.05f; // seconds: between volleys, between their darts
    float m_DelayStart = 0;                           // seconds that its rhythm is behind its neighbours'
    int m_BulletsPerShot = 1;

    DartTrap() { m_TrapData->m_TrapType = TrapType::Dart; }
    void StartShoot();
    void EndShoot() { m_IsShooting = false; }
    void OnFire(); // one volley
    virtual void CalcDam();
    void ActiveTrap() override;
    void ApplyData() override;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    Routine IShoot();
    Routine IVolley();
    void FireDart() const;
    void UpdateSize();

    bool m_IsShooting = false;
    Ref<Object> m_PrefBullet;
    Ref<Skeleton> m_Anim;
    Ref<Object> m_StartPos, m_EndPos; // the muzzle, and where it aims
    RoutineId m_Cycle;
};
