#pragma once
#include "enemies/shots/ZombieBomb.h"
#include "ingame/traps/TrapController.h"

// Throws or drops a bomb every few seconds while it is active, and shows a sign where that comes into view.
class AutoSpawnBombTrap : public TrapController {
    COMPONENT(AutoSpawnBombTrap)
public:
    Ref<ZombieBomb> m_PrefKeg;
    float m_SpawnPeriod = 5, m_TimeCount = 0; // seconds: between throws, since the last one
    float m_KegSpeed = -10;                   // sideways in a random throw; in all in an aimed one
    bool RANDOM_DIRECT = true;                // even with a target
    Ref<Object> m_TargetShoot;
    Ref<Skeleton> m_Anim; // what throws, if anything is seen; it faces right

    AutoSpawnBombTrap() { m_TrapData->m_TrapType = TrapType::AutoSpawnBomb; }
    void SpawnKeg();
    void ShowWarning();

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    Vec2 FindWarningPos() const;

    bool NEED_WARNING = true;
    Text m_Sound;       // of a throw, in Audio/pieces
    Vec2 m_DirectShoot; // to the target; zero without one
};
