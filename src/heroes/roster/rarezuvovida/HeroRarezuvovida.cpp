/*
 * Runs a hero with two active skills and one revive of his own. Lightning takes a round trip: the
 * skill asks the rod controller for foes, which calls SpawnLightningRod back, and the damage lands
 * after a delay. The rage swaps raised numbers into the hero's data and weapon through the running
 * skill, so lightning cast meanwhile is stronger too. DoDie turns the first death into a collapse
 * and a delayed respawn, unless the mode forbids it or the mission has ended.
 */
#include "heroes/roster/rarezuvovida/HeroRarezuvovida.h"

#include <ranges>

#include "data/models/SkillCodes.h"
#include "data/state/GameDataManager.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroGun.h"
#include "heroes/roster/rarezuvovida/LightningRodFX.h"
#include "heroes/roster/rarezuvovida/SkillLightningRodController.h"
#include "heroes/skills/SkillKit.h"

REFLECT_COMPONENT(HeroRarezuvovida, HeroController,
                  FIELDS(m_TargetCount, M_LightningRodController, m_FXLightningRod, m_FXChemicalRage,
                         m_FXChemicalRageBurst),
                  METHODS(OnMissionComplete, OnMissionFail))

namespace {
using enum HeroSkill::NameCode;

constexpr int kLightningTrack = kFirstSkillTrack, kRageTrack = kSecondSkillTrack;
constexpr int kReserve = 5;                                       // bolts made in advance
constexpr float kRaisesRod = 0.4f, kDrinks = 0.75f, kLies = 1.5f; // seconds
constexpr Color kRaging{0.72f, 1, 0.55f, 1};
}

void HeroRarezuvovida::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(LightningRod, this, &HeroRarezuvovida::DoStartSkill_LightningRod);
    m_Skills.Add(ChemicalRage, this, &HeroRarezuvovida::DoStartSkill_ChemicalRage);
    m_OnLoadHeroDataFinish.Add(this, &HeroRarezuvovida::LoadSkillData);
    // The controller calls back through this reference, so it has to be in place before the first
    // cast.
    M_LightningRodController->m_Hero = this;
    Notifications::Observe(this, NotificationKey::OnMissionComplete);
    Notifications::Observe(this, NotificationKey::OnMissionFail);
}

void HeroRarezuvovida::OnDestroy() {
    Notifications::Leave(this);
    HeroController::OnDestroy();
}

void HeroRarezuvovida::LoadPrefabs() {
    HeroController::LoadPrefabs();
    // Made ahead, so that a cast doesn't have to build its bolts in the middle of a fight.
    SkillKit::Stock(*this, m_FXLightningRod, kReserve);
}

void HeroRarezuvovida::LoadSkillData() {
    m_SkillLightningRod = SkillKit::Find(*m_HeroDataCurrent, LightningRod);
    m_DamRatioLightningRod = SkillKit::ReadRatio(*m_SkillLightningRod, 3);
    m_BonusDamRatioLightningRod = SkillKit::ActiveBonus(*m_SkillLightningRod, "lightning_rod");

    m_SkillChemicalRage = SkillKit::Find(*m_HeroDataCurrent, ChemicalRage);
    m_DamRatioChemicalRage = SkillKit::ReadRatio(*m_SkillChemicalRage, 1);
    m_TimeDurationChemicalRage = m_SkillChemicalRage->m_SkillData.Get("time", 5); // the same in the arena
    m_BonusDamRatioChemicalRage = SkillKit::ActiveBonus(*m_SkillChemicalRage, "chemical_rage");
    // One bonus serves both damage and rate of fire, so a level that raises it counts twice in a
    // rage.
    m_BonusAtkSpeedRatioChemicalRage = m_BonusDamRatioChemicalRage;

    m_SkillAliveAndKicking = SkillKit::Find(*m_HeroDataCurrent, AliveAndKicking);
    m_ReviveHP = m_SkillAliveAndKicking->m_SkillData.Get("passive", 0.1f);
    m_BonusReviveHP = SkillKit::PassiveBonus(*m_SkillAliveAndKicking);
}

// ---- lightning rod

// Of his damage as it is now: a rage raises it.
float HeroRarezuvovida::GetLightningRodDmg() const {
    // With a DPS of 100, a ratio of 3 and a bonus of 0.2 this gives 100 * 3 * 1.2 = 360.
    return m_HeroDataCurrent->GetDPS() * m_DamRatioLightningRod * (1 + m_BonusDamRatioLightningRod);
}

void HeroRarezuvovida::DoStartSkill_LightningRod(RunningSkill& skill) {
    skill.Play(kLightningTrack, "skill_lightningrod");
    skill.EndAfter(kRaisesRod);
    // Even with a delay of 0 this goes through a delayed call. The animation runs by itself and
    // doesn't set off the bolts.
    M_LightningRodController->StartSkill(0);
}

void HeroRarezuvovida::SpawnLightningRod(const std::vector<Target>& nearestFirst) {
    // The call arrives later than the cast, and he may have died in between.
    if (IsDead()) return;
    // Takes from the front, so the order of the list decides who is struck. Fewer foes than
    // m_TargetCount, or none, just make fewer bolts.
    for (const Target& foe : nearestFirst | std::views::take(m_TargetCount)) Strike(foe);
}

void HeroRarezuvovida::Strike(const Target& foe) {
    foe.Character()->DoHittedBySkillFX();
    LightningRodFX* bolt = Pool::Spawn(m_FXLightningRod, foe.Character()->Position());
    bolt->m_Target = foe;
    bolt->StartFX();
    // Damage and position are fixed now, at the cast: a rage that ends before the bolt lands
    // doesn't weaken it. The hero is held as a Ref and checked, because he may be gone by the time
    // this runs.
    const auto lands = [self = Ref(this), foe, damage = GetLightningRodDmg(), from = Position()] {
        if (self) foe.HitBySkill(self.Get(), damage, from);
    };
    CallFuncDelay::CallFunc(m_TimeCastLightningRod, /*isRealTime*/ false, lands);
}

// ---- chemical rage

void HeroRarezuvovida::DoStartSkill_ChemicalRage(RunningSkill& rage) {
    rage.OutlastFalls();
    rage.Play(kRageTrack, "skill_chemicalrage");
    // Nothing is raised while he drinks. The duration starts in ApplyChemicalRage, so with 5
    // seconds the rage ends 5.75 seconds after the cast.
    rage.After(kDrinks, [this, &rage] { ApplyChemicalRage(rage); });
}

void HeroRarezuvovida::ApplyChemicalRage(RunningSkill& rage) {
    // The shares multiply: a damage of 100 with a ratio of 1 and a bonus of 0.5 becomes 100 * 2 *
    // 1.5 = 300. It has to be worked out before the lines below change m_HeroData.
    const float damage = m_HeroData->m_Dmg * (1 + m_DamRatioChemicalRage) * (1 + m_BonusDamRatioChemicalRage);
    const float faster = (1 + m_AtkRateRatioChemicalRage) * (1 + m_BonusAtkSpeedRatioChemicalRage);
    rage.Linger();
    // These values are changed through the skill and not by plain assignment, since no other line
    // here puts the old ones back.
    rage.Set(m_HeroData->m_Dmg, damage);
    rage.Set(m_HeroDataCurrent->m_Dmg, damage);
    // Applies to the weapon that he holds at this moment.
    rage.Set(Gun().CurrentWeapon()->m_Rate, Gun().CurrentWeapon()->m_Rate * faster);
    rage.Set(m_SkeletonAnim->m_Color, kRaging);
    rage.Loop(kFirstLookTrack, "skill_chemicalrage_loop");
    rage.Emit(m_FXChemicalRage);
    rage.Emit(m_FXChemicalRageBurst);
    rage.ShowAfterimages();
    rage.EndAfter(m_TimeDurationChemicalRage);
    SoundConfig::PlaySoundPowerUp();
}

// ---- alive and kicking

bool HeroRarezuvovida::CanGetUp() const {
    // Refuses once the revive is spent, on a jet race and in PvP.
    return !m_ActiveRevive && !IsOnJetRace() && GameDataManager::getInstance()->m_GameMode != GameMode::PvP;
}

// Nobody hears of the first one: the mission offers no revive, and keeps its own for later.
void HeroRarezuvovida::DoDie() {
    if (!CanDie() || !CanGetUp()) return HeroController::DoDie();
    // Marked as spent before he falls, so that another death, even while he lies there, goes to
    // the base class.
    m_ActiveRevive = true;
    Collapse();
    CallLater(&HeroRarezuvovida::DoRespawnPassive, kLies);
}

void HeroRarezuvovida::DoRespawnPassive() {
    // A share of the model's full health: of 1000, with 0.1 and a bonus of 0.05, he gets up with
    // 150.
    m_HeroDataCurrent->m_HP = m_HeroData->m_HP * (m_ReviveHP + m_BonusReviveHP);
    DoRespawn(0, /*isForced*/ true);
}

// Coming back would pause the finished run for a countdown.
void HeroRarezuvovida::ForgoRevive() {
    // Spent even if he hasn't used it, so a death after the mission's end is an ordinary one. The
    // cancelled call covers the case that he is lying there already.
    m_ActiveRevive = true;
    CancelCalls(&HeroRarezuvovida::DoRespawnPassive);
}
