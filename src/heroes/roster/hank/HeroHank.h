#pragma once
#include "heroes/body/HeroController.h"

class GrenadeController;
class RocketLauncherController;

// Hank throws grenades, fires a rocket launcher, and draws his knife when enemies come too near.
class HeroHank : public HeroController {
    COMPONENT(HeroHank)
public:
    SkillRef m_SkillRocketLauncher, m_SkillGrenade, m_SkillCourage;
    bool m_ReadyRocketLauncher = false;
    bool m_IsHoldRocketLauncher = false;      // it waits for the button's release
    float m_TimePrepareRocketLauncher = 0.1f; // seconds
    float m_RocketLauncherDamRatio = 1, m_GrenadeDamRatio = 1, m_KnifeDamRatio = 1;
    float m_BonusRocketLauncherDamRatio = 0, m_BonusGrenadeDamRatio = 0, m_BonusKnifeDamRatio = 0;
    float m_KnifeRate = 1.5f; // swings a second
    bool m_IsUseKnife = false;
    Ref<RocketLauncherController> m_PrefabRocketLauncher;
    Ref<GrenadeController> m_PrefabGrenade;
    ClipRef m_SoundGrenade;

    void LoadPrefabs() override;
    void DoStartShoot() override;
    Text GetAnimAttack() override;
    void DoEndShoot() override;
    void StopControl() override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnFixedUpdate() override;

private:
    void LoadSkillData();
    void PrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared);
    void StartSkill(const SkillRef& skill, const SkillCallback& onStarted);
    void UndoSkills();

    void DoStartSkill_Grenade();
    const Object& GetGrenadeTarget() const;
    void SpawnGrenade();
    void DoEndSkill_Grenade();

    void DoPrepareRocketLauncher(bool isHeld);
    void DoReadyRocketLauncher();
    void DoStartSkillRocketLauncher();
    void AimRocket();
    void SpawnRocket();
    Vec2 GetRocketTarget(Vec2 from) const;
    void OnEndRocketLauncher();
    void DoEndSkillRocketLauncher();
    void DropRocketLauncher();

    Collider* GetEnemyInBladeRange() const;
    void StartBlade(const Collider& target);
    void Swing(const Collider& target);
    void EndBlade();

    bool m_IsPreparingRocketLauncher = false;
};
