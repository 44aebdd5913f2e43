#pragma once
#include "enemies/kinds/Z_Gunner.h"

class LineController;

enum class ShielderState : std::int32_t { None /* opening or closing */, Open, Close };

// Takes no damage while it is closed. It opens by its own clock, fires three times along a line that warns, and closes.
class Z_Shielder : public Z_Gunner {
    COMPONENT(Z_Shielder)
public:
    ShielderState m_ShielderState = ShielderState::Close;
    Ref<Skeleton> m_AnimShield; // shown from the first hit on the closed body
    Ref<LineController> m_AimingLine;
    bool IS_LOCK_AIM = false; // for the coming shot: it neither turns nor moves

    bool IsOpen() const { return m_ShielderState == ShielderState::Open; }

    void LoadPrefabs() override;
    void ResetData() override;
    void UpdateRenderOrder() override;
    void UpdateAiming() override;
    void DoStartAim() override;
    void UpdateMove(MoveDirect direction) override;
    Text GetAnimMove() const override { return IsOpen() ? "run_open" : "run"; }
    void DoIdle(bool isForce = false) override;
    void SetDirectToward(MoveDirect direction, bool force) override;
    void DoAttack() override {}
    void OnAttackFinish() override;
    bool DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) override;
    void DoDie(float dam, DamType damType, bool animDie) override;

protected:
    void OnFixedUpdate() override;
    void OnAnimComplete(const TrackEntry& entry) override;
    void ActionAppearFinish() override;

private:
    void DoOpen();
    void OnOpenFinish();
    void NextShoot();
    void DoShielderAttack();
    void DoFire();
    void DoClose();
    void OnCloseFinish();
    void MoveShield(const Text& animation);
    void Halt();
    void Unlock();
    void UpdateAimLine(bool readyShoot);

    int m_NumberShoot = 0; // left until it closes
};
