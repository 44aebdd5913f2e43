#pragma once
#include "bosses/kit/BossController.h"

class AutoRotate;
class BeamTrap;
class MovableGround;

// A heart in a machine. It has no skill: the beams, the sinking grounds and the waves of its chamber fight for it.
// It is there from the start, waiting in the last zone.
class BossTheHeart : public BossController {
    COMPONENT(BossTheHeart)
public:
    Ref<Object> m_RotationMachine;
    bool START_ATTACK = false;

    void LoadConfig() override;
    void UpdateRenderOrder() override;
    void ShowShadow() override {}
    void Appear() override;
    void OnBossIntroFinish() override { StartAttack(); }
    bool DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void StartFight() override {}
    void ShowIdle(bool isForce) override;
    void OnDeath() override;

private:
    void StartAttack();
    void SetBloodState(int state);
    void RunMachine(bool isHot);
    Routine IFastSpin();
    Routine IPlayFakeHearts(Text animation, bool isLoop);

    Ref<Skeleton> m_AnimRotatioMachine;
    Ref<Particles> m_SmokeParticle1, m_SmokeParticle2;
    Ref<Object> m_FakeHeartParent;
    Ref<AutoRotate> m_AutoRotate;
    int m_BloodState = 1; // 2 below 70 % of its health, 3 below 40 %
    Ref<EnemyZoneController> m_Zone;
    std::vector<Ref<Skeleton>> m_ListFakeHeart;
    std::vector<Ref<BeamTrap>> m_ListTraps;
    std::vector<Ref<MovableGround>> m_ListMovableGround;
    float m_Rotation = 0; // the wheel's usual rate
    ClipRef m_SoundBeat;
};
