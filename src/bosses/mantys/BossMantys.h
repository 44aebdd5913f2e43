#pragma once
#include "bosses/kit/BossController.h"
#include "bosses/kit/BossKit.h"

// A mantis with blades for arms. In turns it whirls after the hero and dashes across the arena.
class BossMantys : public BossController {
    COMPONENT(BossMantys)
public:
    enum class Skill : std::int32_t { None, Charge, BladeStorm };

    Skill m_CurSkill = Skill::None; // also while the whirl starts and stops
    BossArena m_Arena;
    BossDash m_Dash;
    Ref<ZombieDamBox> m_DamBox;
    float m_ChargeMoveSpeed = 18;
    double timeCount = 0;      // when the blades last began a new blow
    float timeUpdate = 0.5f;   // seconds between two
    float m_DamBladeStorm = 0; // a second
    float m_DamCharge = 0;
    int countCharge = 0, numberCharge = 3;
    bool m_IsCharging = false;
    bool m_IsLockCam = false;

    void LoadConfig() override;
    void ResetData() override;
    void UpdateKeepMoving() override;
    void DoAttack() override {}
    void UpdateMove(MoveDirect direction) override;
    void ActionAppearFinish() override;
    void DoIdle(bool isForce) override;

protected:
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnAnimComplete(const TrackEntry& entry) override;

private:
    void DoSkill_BladeStorm();
    void OnBladeStormStartFinish();
    void DoBladeStormEnd();
    void OnBladeStormEnd();
    void Rest(); // between two skills

    void DoSkill_Charge();
    void OnChargeStartFinish();
    void StopCharge();
    void OnChargeEnd();

    bool m_IsChangingSkill = false; // the next step waits for its animation: nothing may replace it
};
