#pragma once
#include "heroes/body/HeroController.h"

class BloodBar;
class FollowedShadow;
class HeroAnimHolder;
class PenguinRocket;

// A weapon that comes with a template instead of a row.
class WeaponConfig : public Component {
    COMPONENT(WeaponConfig)
public:
    Shared<WeaponModel> weaponData;
};

// The jet of the races. The chosen hero rides it and lends it health and strength; gun and skills are its own. It
// always faces right.
class VizaduzOvuController : public HeroController {
    COMPONENT(VizaduzOvuController)
public:
    void UpdateRenderOrder() override;
    void LoadPrefabs() override;
    void LoadHeroData() override;

    Text GetAnimNameByWeaponPose(const Text& name) const override { return name; }
    bool CheckCanSpawnGunFire() const override { return true; }

    bool DoHitted(const DamModel& dam) override;
    void PlaySoundHitted() override {}
    void DoDie() override;
    void DoDieFX() override;
    void DoRespawn(float timeWait, bool isForced) override;
    void DoDance() override;

    float GetDamRocketLauncher() const { return GetDPS(); }

    Ref<HeroAnimHolder> m_HeroAnimHolder; // the rider
    Ref<BloodBar> m_BloodBarShield;
    Ref<Object> m_TrailWater, m_TrailDesert;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDestroy() override;

private:
    void SeatRider();
    void AnimRider(const Text& animation);

    void DoPrepareRocketLauncher(RunningSkill& skill);
    void DoStartSkillRocketLauncher(RunningSkill& skill);
    void SpawnRocket(std::size_t number);

    void DoStartSkillIonShield(RunningSkill& shield);
    void DoEndSkillIonShield();
    void LowerShield();
    void OnIonShieldFinish();

    Ref<WeaponConfig> m_PenguinGunConfig;
    SkillRef m_SkillIonShield, m_SkillRocketLauncher;
    float m_TimeIonShield = 5, m_TimePrepareRocketLauncher = 0.1f; // seconds
    float m_ShieldBloodMax = 0, m_ShieldBloodCur = 0;
    Ref<Object> m_BoneCharacter, m_RocketSpawnPoint;
    Ref<PenguinRocket> m_PrefabRocketLauncher;
    Ref<Skeleton> m_AnimShield;
    Ref<FollowedShadow> m_FollowedShadow;
};
