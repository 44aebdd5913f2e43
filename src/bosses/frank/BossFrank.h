/*
 * Declares a boss that lays two skills over a Z_Chaser_B by way of the Boss template. ChooseSkill
 * has Throw and Punch follow each other, each skill runs as its own routine, and the damages and
 * ranges are kept apart for the two.
 */
#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Chaser.h"

class Z_ThrowerBullet;

// A stitched giant. In turns he stands and lobs bombs, and hunts the hero with his fists, also onto platforms.
class BossFrank : public Boss<Z_Chaser_B> {
    COMPONENT(BossFrank)
public:
    enum class Skill : std::int32_t { None, Punch, Throw };

    void LoadConfig() override;
    void OnLanding() override;
    void UpdateFindTargetAttack() override;
    void UpdateMove(MoveDirect direction) override;
    void UpdateKeepMoving() override;
    // Punch alone has its own animation. In Throw, and also in None between skills, the answer is
    // "shooting".
    Text GetAnimAttack() const override { return m_CurSkill == Skill::Punch ? "punch" : "shooting"; }

protected:
    void OnCreate() override;
    BossSkill ChooseSkill() override { return InTurn(Skill::Throw, Skill::Punch); }
    void ShowIdle(bool isForce) override;

private:
    Routine DoSkill_Throw();
    Routine DoSkill_Punch();
    void BeginSkill(float damage, float range);
    void OnPunch();
    void SpawnBouncerBullet();

    Ref<ZombieDamBox> m_DamBox;
    float m_TimeSkill_Punch = 10, m_TimeSkill_Throw = 6; // seconds
    float m_RangePunch = 3, m_RangeThrow = 100;
    Ref<Z_ThrowerBullet> m_PrefThrowerBullet;
    float m_DamPunch = 0, m_DamThrow = 0;
};
