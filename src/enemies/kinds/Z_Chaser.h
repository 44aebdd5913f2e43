#pragma once
#include "enemies/kinds/Z_Runner.h"

// Follows the hero up to platforms, over obstacles and gaps, and down again.
class Z_Chaser : public Z_Runner {
    COMPONENT(Z_Chaser)
public:
    void LoadConfig() override;
    void ResetData() override;
    void UpdateFindTargetAttack() override;
    void UpdateAttack() override;
    void OnAttackFinish() override;
    void UpdateMove(MoveDirect direction) override;
    Text GetAnimFall() const override { return GetAnimJumpUp(); }
    bool CheckMoveToChasm(float range) override; // false also when it has jumped

    virtual void DoJumpUp() { Jump(0); }
    virtual Text GetAnimJumpUp() const { return "jump"; }
    virtual void DoJumpDown();
    void OnJumpDownFinish();

protected:
    void OnCreate() override;
    void CalcJumpSpeed();
    float HighestStep() const override { return m_JumpHeight; }

    float m_JumpHeight = 3.75f;
    float m_JumpSpeed = 10;
    float m_DistanceToJumpUp = 1.5f, m_DistanceToJumpDown = -1.5f; // how much higher the hero is
    std::uint32_t m_LayerPhysicsObj = 0;                           // what it jumps over
    Ref<Collider> m_JumpDownCollider;                              // the platform that it drops through

private:
    void Jump(float speedAhead);
    bool JumpsToHeightOf(Vec2 way); // it went up or down instead of attacking
    bool CheckPlatformToJump();
};

// Jumps higher.
class Z_Chaser_B : public Z_Chaser {
    COMPONENT(Z_Chaser_B)
public:
    void LoadConfig() override;
};
