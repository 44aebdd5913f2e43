#pragma once
#include "engine/sound/Sound.h"
#include "heroes/body/HeroController.h"

class FXSoul;
class HeroAuraController;
struct Notification;

// Dracula hurts the more, the more he is hurt. In his rage every kill sends him a soul that heals, and his swamp drains
// whoever comes near. His special bullets and whatever follows a first hit count double.
class HeroDracula : public HeroController {
    COMPONENT(HeroDracula)
public:
    void LoadPrefabs() override;
    void DoRespawn(float timeWait, bool isForced) override;
    float GetDamBullet(bool isSpecial) override;
    float GetSubDamRatioByHero() const override;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void LoadSkillData();
    void UpdateDamage();

    void DoStartSkill_BloodseekerRage(RunningSkill& rage);
    void OnBulletKillEnemy(const Notification& notification);
    void OnHeroDie(const Notification& notification);
    void SpawnSoul(Vec2 place, float fullHealth);

    void DoStartSkill_SwampsOfDrainLiars(RunningSkill& swamp);

    float m_OriginDam = 0;
    float m_DamBonusByPassive = 0, m_DamBonusByPassiveMax = 0.5f;
    float m_DamRatioBloodseekerRage = 1, m_TimeBloodseekerRage = 5;
    float m_BaseBloodSeekerHeal = 0.1f, m_BonusHealBloodseekerRage = 0; // of the killed one's full health
    float m_DamRatioSwampsOfDrainLiars = 1, m_BonusSwampsOfDrainLiars = 0;
    float m_TimeSwampsOfDrainLiars = 5; // seconds, and its radius too
    Ref<Particles> m_FXBat, m_FXRage;
    Ref<HeroAuraController> m_HeroAura;
    Ref<FXSoul> m_PrefabFXSoul;
    ClipRef m_SoundRage, m_SoundSwamp;
};
