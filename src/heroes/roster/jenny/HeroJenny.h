#pragma once
#include "engine/sound/Sound.h"
#include "heroes/body/HeroController.h"

class FXMelt;
class LineController;
class MegaBulletController;

// Jenny's skills, beside her HeroController: she melts away and leaves a clone for enemies to go for, and fires one
// great bullet through all in its way. Every kill brings the next one nearer.
class HeroJenny : public Component {
    COMPONENT(HeroJenny)
protected:
    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDestroy() override;

private:
    void LoadSkillData();

    void DoStartSkillMelt(RunningSkill& melt);
    void DoEndSkillMelt();
    void OnMeltFinish();

    void DoPrepareMegaBullet(RunningSkill& skill);
    void DoSpawnMegaBullet(RunningSkill& skill);
    void ShowGunFire(Vec2 from, Vec2 to);

    void OnBulletKillEnemy();

    Ref<HeroController> m_HeroController;
    SkillRef m_SkillMelt, m_SkillMegaBullet, m_SkillFastReload;
    bool m_IsMelting = false;                   // and not yet coming back
    float m_TimeMelt = 5, m_FastReloadTime = 2; // seconds
    float m_SpeedMegaBullet = 20, m_MegaBulletDamRatio = 1;
    float m_BonusmeltTime = 0, m_BonusMegaBulletRatioDam = 0, m_BonusFastReload = 0;
    Ref<FXMelt> m_PrefabMelt, m_FXMelt;
    Ref<MegaBulletController> m_PrefabMegaBullet;
    Ref<Skeleton> m_GunFireFX;
    Ref<LineController> m_AimingLineMegaBullet;
    Ref<Object> m_FXMegaBulletCharging;
    ClipRef sfx_mega_bullet;
};
