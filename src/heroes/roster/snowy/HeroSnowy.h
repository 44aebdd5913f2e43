#pragma once
#include "data/models/SkillCodes.h"
#include "heroes/body/HeroController.h"
#include "heroes/skills/Melee.h"

class IceArrowFx;
class SnowSpirit;
class Target;

// Snowy, the snowman: snowballs circle around him, an arrow of ice strikes the nearest foe, and whoever comes too near
// meets his pan.
class HeroSnowy : public HeroController {
    COMPONENT(HeroSnowy)
public:
    int m_SnowballNumber = 2;
    float m_SnowSpiritRPS = 0.5f; // turns a second
    float m_SnowSpiritRadius = 2.5f;

    void LoadPrefabs() override;
    void OnBurstStart() override { m_Pan.Draw(*this); }
    void OnBurstEnd() override;
    Text GetAnimAttack() override;
    void OnSnowSpiritImpactEnemy(const Target& foe);
    void OnSnowSpiritImpactObj(const Target& thing);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void LoadSkillData();

    void DoStartSkill_SnowSpirit(RunningSkill& skill);
    void OnHeroDie();

    void DoStartSkill_IceArrow(RunningSkill& skill);
    Target GetIceArrowTarget() const;
    void DoIceArrow(const Target& foe);
    float GetDmgIceArrow() const;

    SkillRef m_SkillSnowSpirit, m_SkillIceArrow, m_SkillSnowtime;
    Ref<SnowSpirit> m_SnowSpirit;
    float m_DmgRatioSnowSpirit = 1.15f, m_BonusDamRatioSnowSpirit = 0;
    float m_SnowSpiritDuration = 5; // seconds
    Ref<IceArrowFx> m_IceArrowPref;
    float m_DmgRatioIceArrow = 1.4f, m_BonusDamRatioIceArrow = 0;
    float m_IceArrowTime = 0.75f; // seconds until it strikes
    float m_RatioPanDmg = 1.5f, m_BonusRatioPanDmg = 0;
    Melee m_Pan{HeroSkill::NameCode::Snowtime};
};
