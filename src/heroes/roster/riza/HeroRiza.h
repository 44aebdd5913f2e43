#pragma once
#include "engine/sound/Sound.h"
#include "heroes/body/HeroController.h"
#include "weapons/damage/Target.h"

class GunFireEffect;
class HawkeyeAimTarget;
class HawkeyeBulletController;
class SplitShotBulletController;

// Riza fires a heavy shot that splits, and marks everybody in sight to shoot them in turn. Her weapon's special bullets
// and whatever follows a first hit count double.
class HeroRiza : public HeroController {
    COMPONENT(HeroRiza)
public:
    void LoadPrefabs() override;
    float GetDamBullet(bool isSpecial) override;
    float GetSubDamRatioByHero() const override;
    bool KeepsAiming() const override;

protected:
    void OnCreate() override;

private:
    struct Mark {
        Target foe;
        Ref<HawkeyeAimTarget> marker;
    };

    void LoadSkillData();
    void TakeStance(RunningSkill& skill);
    void ShowShot(const Ref<GunFireEffect>& flash, const ClipRef& sound);

    void DoStartSkill_SplitShot(RunningSkill& skill);
    void SpawnSplitShotBullet();

    void DoStartSkill_Hawkeye(RunningSkill& skill);
    void HawkeyeFindTargets();
    void HawkeyeNextTarget(RunningSkill& skill);
    void AimToCurTarget();
    void SpawnHawkeyeBullet();
    void HideMarkers();

    float m_SplitShotDamRatio = 1, m_SplitShotSubDamRatio = 0.25f, m_BonusSplitShotDamRatio = 0;
    float m_HawkeyeDamRatio = 1, m_HawkeyeRange = 30, m_BonusHawkeyeDamRatio = 0;
    std::vector<Mark> m_ListHawkeyeTarget; // the nearest first; with nobody in sight, one empty mark
    std::size_t m_CurHawkeyeTargetIndex = 0;
    Ref<SplitShotBulletController> m_PrefabSplitShotBullet;
    Ref<HawkeyeBulletController> m_PrefabHawkeyeBullet;
    Ref<GunFireEffect> m_PrefabGunFireFX_SplitShot, m_PrefabGunFireFX_Hawkeye;
    Ref<HawkeyeAimTarget> m_PrefabHawkeyeAimTarget;
    ClipRef m_SoundSplitShot, m_SoundHawkeye;
};
