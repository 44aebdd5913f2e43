/*
 * Declares a hero that plugs into HeroController through overrides for loading, bursts and the
 * attack animation, and keeps its skill callbacks private.
 */
#pragma once
#include "data/models/SkillCodes.h"
#include "engine/sound/Sound.h"
#include "heroes/body/HeroController.h"
#include "heroes/skills/Melee.h"

// Declaring these two is enough here, because the header holds them just through Ref.
class GrenadeController;
class RocketLauncherController;

// Hank throws grenades, fires a rocket launcher, and draws his knife when enemies come too near.
class HeroHank : public HeroController {
    COMPONENT(HeroHank)
public:
    void LoadPrefabs() override;
    // Drawing at the start of a burst pairs with OnBurstEnd, which ends the Courage skill.
    void OnBurstStart() override { m_Knife.Draw(*this); }
    void OnBurstEnd() override;
    Text GetAnimAttack() override;

protected:
    void OnCreate() override;

private:
    void LoadSkillData();

    void DoStartSkill_Grenade(RunningSkill& skill);
    void SpawnGrenade();

    void DoPrepareRocketLauncher(RunningSkill& skill);
    void DoStartSkillRocketLauncher(RunningSkill& skill);
    void SpawnRocket();

    SkillRef m_SkillRocketLauncher, m_SkillGrenade, m_SkillCourage;
    float m_TimePrepareRocketLauncher = 0.1f; // seconds
    // Until LoadSkillData has run, a ratio of 1 and a bonus of 0 stand in for the hero's own
    // values.
    float m_RocketLauncherDamRatio = 1, m_GrenadeDamRatio = 1, m_KnifeDamRatio = 1;
    float m_BonusRocketLauncherDamRatio = 0, m_BonusGrenadeDamRatio = 0, m_BonusKnifeDamRatio = 0;
    Melee m_Knife{HeroSkill::NameCode::Courage};
    Ref<RocketLauncherController> m_PrefabRocketLauncher;
    Ref<GrenadeController> m_PrefabGrenade;
    ClipRef m_SoundGrenade;
};
