#pragma once
#include "weapons/damage/Target.h"
#include "weapons/explosives/RocketLauncherController.h"

// Turns after its target; for 3 seconds.
class AutoLockRocket : public RocketLauncherController {
    COMPONENT(AutoLockRocket)
public:
    void StartLockTarget(Object* target); // or none
    void ResetData() override;

protected:
    void OnFixedUpdate() override;

private:
    void UpdateFollow();
    void TurnToTarget();

    Ref<Object> m_LockedTarget;
    std::optional<Target> m_Victim; // whose hit box that is
    Vec2 m_CurDirect{20, 0};
    float m_SinceAim = 0;
};

// The jet vehicle's.
class PenguinRocket : public AutoLockRocket {
    COMPONENT(PenguinRocket)
public:
    Text GetAnimName(const Text& name) const override { return name + "_ship"; }
};
