#pragma once
#include "bosses/kit/BossController.h"

// A mantis with blades for arms. In turns she whirls after the hero and dashes across the arena.
class BossMantys : public BossController {
    COMPONENT(BossMantys)
public:
    enum class Skill : std::int32_t { None, Charge, BladeStorm };

    void LoadConfig() override;
    void UpdateMove(MoveDirect direction) override;
    void UpdateKeepMoving() override;

protected:
    void OnCreate() override;
    BossSkill ChooseSkill() override { return InTurn(Skill::BladeStorm, Skill::Charge); }

private:
    Routine DoSkill_BladeStorm();
    void OnBladeStormStartFinish();
    void Whirl();
    void DoBladeStormEnd();

    Routine DoSkill_Charge();
    void PrepareCharge();
    void OnChargeStartFinish();

    Ref<ZombieDamBox> m_DamBox;
    float m_ChargeMoveSpeed = 18;
    float timeUpdate = 0.5f; // seconds between two blows of the whirl
    int numberCharge = 3;
    float m_DamBladeStorm = 0; // a second
    float m_DamCharge = 0;
    double timeCount = 0; // when the whirl's last blow began
};
