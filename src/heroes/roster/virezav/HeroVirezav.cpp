/*
 * Registers two skill orders and a loader for their numbers, makes the dragon when in a game, and
 * passes each order on to it. The ratios read from the hero's data become damage at different
 * times: for the dragon's m_AtkDam in ArmDragon, for the breath when it is ordered, and for the
 * flower when the dragon asks. Both orders need the dragon to have been summoned.
 */
#include "heroes/roster/virezav/HeroVirezav.h"

#include "data/models/SkillCodes.h"
#include "data/state/GameDataManager.h"
#include "engine/core/Make.h"
#include "heroes/roster/virezav/VirezavDragon.h"
#include "heroes/skills/SkillKit.h"

REFLECT_COMPONENT(HeroVirezav, HeroController,
                  FIELDS(m_RatioDmgIceFlowerFrag, m_FragIceFlowerBulletCount, m_DragonPref, m_DragonMoveTarget),
                  METHODS())

namespace {
using Code = HeroSkill::NameCode;

constexpr float kIceFlowerLasts = 0.5f; // seconds
}

void HeroVirezav::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(Code::IceFlower, this, &HeroVirezav::DoStartSkill_IceFlower);
    m_Skills.Add(Code::ChillingTouch, this, &HeroVirezav::DoStartSkill_ChillingTouch);
    m_OnLoadHeroDataFinish.Add(this, &HeroVirezav::LoadSkillData);
}

void HeroVirezav::OnDestroy() {
    HeroController::OnDestroy();
    // There is a dragon only if LoadPrefabs ran in a game.
    if (m_Dragon) Object::Destroy(m_Dragon->GetObject());
}

void HeroVirezav::LoadSkillData() {
    m_SkillIceFlower = SkillKit::Find(*m_HeroDataCurrent, Code::IceFlower);
    m_DamRatioIceFlower = SkillKit::ReadRatio(*m_SkillIceFlower, 0.5f);
    m_BonusDamRatioIceFlower = SkillKit::ActiveBonus(*m_SkillIceFlower, "ice_flower");

    m_SkillChillingTouch = SkillKit::Find(*m_HeroDataCurrent, Code::ChillingTouch);
    m_RatioDPSChillingTouch = SkillKit::ReadRatio(*m_SkillChillingTouch, 2);
    m_DurationChillingTouch = m_SkillChillingTouch->m_SkillData.Get("time", 3); // the same in the arena
    m_BonusRatioDPSChillingTouch = SkillKit::ActiveBonus(*m_SkillChillingTouch, "chilling_touch");

    m_SkillSummonDragon = SkillKit::Find(*m_HeroDataCurrent, Code::SummonDragon);
    const float usual = m_SkillSummonDragon->m_SkillData.Get("passive", 0.5f);
    // Outside PvP the passive value counts. In PvP dmg_pvp does, with the passive value as its
    // fallback.
    m_RatioDragonBulletDam = GameDataManager::IsPvP() ? m_SkillSummonDragon->m_SkillData.Get("dmg_pvp", usual) : usual;
    m_BonusRatioDragonBulletDam = SkillKit::ActiveBonus(*m_SkillSummonDragon, "summon_dragon");
    ArmDragon();
}

// ---- the dragon

void HeroVirezav::LoadPrefabs() {
    HeroController::LoadPrefabs();
    if (IS_INGAME) SummonDragon();
}

void HeroVirezav::SummonDragon() {
    m_Dragon = Make<VirezavDragon>(m_DragonPref->GetObject(), m_DragonMoveTarget->Position());
    m_Dragon->m_Hero = this;
    m_Dragon->m_Virezav = this;
    m_Dragon->SetTargetMovement(m_DragonMoveTarget.Get());
    m_Dragon->m_FragCount = m_FragIceFlowerBulletCount;
    ArmDragon();
}

// Her data may come before the dragon, or after it.
void HeroVirezav::ArmDragon() {
    // The value is fixed at this moment, while GetDmgIceFlower works its own out at each call.
    if (m_Dragon && m_HeroData)
        m_Dragon->m_AtkDam = SkillKit::Damage(*this, m_RatioDragonBulletDam, m_BonusRatioDragonBulletDam);
}

// ---- her orders

float HeroVirezav::GetDmgIceFlower() const {
    return SkillKit::Damage(*this, m_DamRatioIceFlower, m_BonusDamRatioIceFlower);
}

void HeroVirezav::DoStartSkill_IceFlower(RunningSkill& skill) {
    m_Dragon->DoSkillIceFlower();
    skill.Play(kFirstSkillTrack, "skill_order");
    // The dragon spits 0.25 seconds after the order, halfway through these 0.5.
    skill.EndAfter(kIceFlowerLasts);
}

void HeroVirezav::DoStartSkill_ChillingTouch(RunningSkill& skill) {
    // Worked out once, so the whole breath keeps the strength it had when ordered.
    const float damagePerSecond = SkillKit::Damage(*this, m_RatioDPSChillingTouch, m_BonusRatioDPSChillingTouch);
    m_Dragon->DoSkillChillingTouch(damagePerSecond, m_DurationChillingTouch);
    skill.Play(kSecondSkillTrack, "skill_order");
    // The skill spans the dragon's wind-up and its breath: 0.833 + 3 = 3.833 seconds with the
    // defaults.
    skill.EndAfter(m_Dragon->m_PrepareTimeChillingTouch + m_DurationChillingTouch);
}
