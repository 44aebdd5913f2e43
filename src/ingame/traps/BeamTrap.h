#pragma once
#include "framework/sound/FlameSound.h"
#include "ingame/traps/TrapDPS.h"

class LaserBeamController;
class Skeleton;

// Switches on and off on a schedule that never ends. The hero's presence decides at each switching on whether it
// really burns.
class BeamTrap : public TrapDPS {
    COMPONENT(BeamTrap)
public:
    float m_TimeDelayStart = 0;        // seconds
    float m_Height = 4;                // of the beam, upwards as the trap stands
    float m_TimeOn = 2, m_TimeOff = 2; // seconds
    Ref<Skeleton> m_AnimStartPos;
    bool AUTO_ON_OFF = true; // false: somebody else switches it

    virtual void UpdateSize();
    virtual void DoOn();
    virtual void DoOff();
    virtual void EnableDam();
    virtual void DisableDam();
    void ActiveTrap() override;
    void ApplyData() override;

protected:
    void OnCreate() override;
    void OnStart() override;

    Ref<Object> m_StartPos, m_EndPos; // the emitters
    Ref<Object> m_DisplayEffect;      // while it burns
    Ref<Skeleton> m_AnimEndPos;

private:
    Routine IStart();
    Routine IWarmUp();
    template <class F>
    void EachEmitter(F&& f) const;

    RoutineId m_WarmUp;
};

class LaserTrap : public BeamTrap {
    COMPONENT(LaserTrap)
public:
    LaserTrap() { m_TrapData->m_TrapType = TrapType::Laser; }
    void EnableDam() override;
    void DisableDam() override;

protected:
    void OnUpdate() override;

private:
    Ref<LaserBeamController> m_LaserBeam;
};

class ElectricTrap : public BeamTrap {
    COMPONENT(ElectricTrap)
public:
    ElectricTrap() { m_TrapData->m_TrapType = TrapType::Electric; }
};

class FireThrowerTrap : public BeamTrap {
    COMPONENT(FireThrowerTrap)
public:
    FireThrowerTrap() { m_TrapData->m_TrapType = TrapType::FireThrower; }
    void EnableDam() override;
    void DisableDam() override;

protected:
    void OnDestroy() override { m_SoundFlameLoop.Stop(); }

private:
    bool IsOnScreen() const;

    Ref<Particles> m_FXFire;
    FlameSound m_SoundFlameLoop;
};

// A row of spikes: always of the same size, whatever its entry says.
class SpikeTrap : public BeamTrap {
    COMPONENT(SpikeTrap)
public:
    SpikeTrap() { m_TrapData->m_TrapType = TrapType::Spike; }
    void UpdateSize() override {}
    void ApplyData() override;
};
