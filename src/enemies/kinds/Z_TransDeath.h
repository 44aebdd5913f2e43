#pragma once
#include "enemies/kinds/Z_Flyer.h"

// A bomber that patrols in steps, away from where it appeared and back, and drops bombs after each step.
class Z_TransDeath : public Z_Flyer {
    COMPONENT(Z_TransDeath)
public:
    int m_StepMove = 3;    // steps to the far end
    float m_DeltaMove = 5; // the length of one

    void LoadPrefabs() override;
    void ResetData() override;
    void DoActive() override;
    void UpdateFindTargetAttack() override {}
    void DoDie(float dam, DamType damType, bool animDie) override;

protected:
    void OnStart() override;
    void OnFixedUpdate() override {}
    void OnAnimEvent(const TrackEntry& entry, const Text& event) override;

private:
    Routine StartAttackSchedule();
    bool FindsTarget();
    void NextTarget();
    void OnPrepareMoveEnd();
    void DoDropBomb();
    void OnFire();

    Ref<Object> m_BombSpawnPoint;
    Vec2 m_SpawnPos;
    int m_CurStep = 0;
    int m_CountDirect = 1;    // -1 on its way back
    float m_DurationMove = 1; // of a step, seconds
    bool IS_STARTED_ATTACK = false;
};
