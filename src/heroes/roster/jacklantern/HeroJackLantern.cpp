/*
 * Drives a hero with two active skills and a passive that adds a bullet to certain shots. Loaded
 * skill data becomes ratios, and the damage getters multiply these by the hero's DPS at the moment
 * they are called. The flames and pumpkins ask for their damage through those getters, so it isn't
 * fixed when they set out. The minions' controller picks the targets and launches the flames,
 * while the pumpkin is thrown directly from here. The passive listens to the gun's two shooting
 * events and keeps one count for both.
 */
#include "heroes/roster/jacklantern/HeroJackLantern.h"

#include "data/models/SkillCodes.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroGun.h"
#include "heroes/roster/jacklantern/PumpkinMayhemGrenade.h"
#include "heroes/roster/jacklantern/SkillFieryMinionsController.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/bullets/BulletController.h"

REFLECT_COMPONENT(HeroJackLantern, HeroController,
                  FIELDS(m_SkillFieryMinionsController, m_PumpkinGrenadePref, m_PumpkinGrenadeFragPref,
                         m_PassiveBullet),
                  METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kMinionsTrack = kFirstSkillTrack, kPumpkinTrack = kSecondSkillTrack;
constexpr int kReserve = 5;
constexpr float kFlamesLeave = 0.5f, kMinionsCast = 1, kPumpkinCast = 0.25f; // seconds
constexpr float kNearestAim = 4;                                             // closer than that the barrel points
constexpr float kBulletLife = 2;                                             // seconds
constexpr char kSoundMinions[] = "Audio/Character/Hero/skill/fiery_minions";
constexpr char kSoundThrow[] = "Audio/Character/enemy/zombie_melee_attack_1";
}

void HeroJackLantern::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(FieryMinions, this, &HeroJackLantern::DoStartSkill_FieryMinions);
    m_Skills.Add(PumpkinMayhem, this, &HeroJackLantern::DoStartSkill_PumpkinMayhem);
    m_OnLoadHeroDataFinish.Add(this, &HeroJackLantern::LoadSkillData);
    // Both events feed the same counter, so two shots of one kind and one of the other also make
    // three.
    Gun().m_OnShoot.Add(this, &HeroJackLantern::CheckFirePassiveBullet);
    Gun().m_OnAimShoot.Add(this, &HeroJackLantern::CheckFirePassiveBullet);
}

void HeroJackLantern::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_PassiveBullet, kReserve);
    SkillKit::Stock(*this, m_PumpkinGrenadePref, kReserve);
    SkillKit::Stock(*this, m_PumpkinGrenadeFragPref, kReserve);
    // Hands this hero to the controller as well as stocking its prefabs. The controller's
    // StartActive reads that reference, so this has to come before the first cast.
    m_SkillFieryMinionsController->LoadPrefabs(*this);
}

void HeroJackLantern::LoadSkillData() {
    m_SkillFieryMinions = SkillKit::Find(*m_HeroDataCurrent, FieryMinions);
    // The second argument of these reads is a fallback that matches the field's default in the
    // header.
    m_DamRatioFieryMinions = SkillKit::ReadRatio(*m_SkillFieryMinions, 1.55f);
    m_BonusDamRatioFieryMinions = SkillKit::ActiveBonus(*m_SkillFieryMinions, "fiery_minions");
    m_DPSIgniteRatio = SkillKit::Read(*m_SkillFieryMinions, "value", 0.15f);
    m_TimeIgnite = SkillKit::Read(*m_SkillFieryMinions, "time", 5);

    m_SkillPumpkinMayhem = SkillKit::Find(*m_HeroDataCurrent, PumpkinMayhem);
    m_DamRatioPumpkinMayhem = SkillKit::ReadRatio(*m_SkillPumpkinMayhem, 1.4f);
    m_BonusDamRatioPumpkinMayhem = SkillKit::ActiveBonus(*m_SkillPumpkinMayhem, "pumpkin_mayhem");
    m_DamRatioPumpkinMayhemFrag = SkillKit::Read(*m_SkillPumpkinMayhem, "value", 0.5f);

    m_SkillSearingbullets = SkillKit::Find(*m_HeroDataCurrent, SearingBullets);
    m_RatioBonusBulletDam = SkillKit::Read(*m_SkillSearingbullets, "passive", 0.5f);
    m_BonusRatioBonusBulletDam = SkillKit::PassiveBonus(*m_SkillSearingbullets);
}

// ---- fiery minions

void HeroJackLantern::DoStartSkill_FieryMinions(RunningSkill& skill) {
    skill.Play(kMinionsTrack, "skill_fieryminion");
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundMinions));
    // The flames leave halfway through the cast, which lasts a second in all.
    skill.After(kFlamesLeave, [this] { m_SkillFieryMinionsController->StartActive(); });
    skill.EndAfter(kMinionsCast);
}

float HeroJackLantern::GetDmgFieryMinions() const {
    // The bonus scales the ratio: a DPS of 100, a ratio of 1.55 and a bonus of 0.2 give 100 * 1.55
    // * 1.2 = 186.
    return m_HeroDataCurrent->GetDPS() * m_DamRatioFieryMinions * (1 + m_BonusDamRatioFieryMinions);
}
// The active bonus has no part in the burn: a DPS of 100 at 0.15 gives 15.
float HeroJackLantern::GetDmgFieryMinionsDPS() const { return m_HeroDataCurrent->GetDPS() * m_DPSIgniteRatio; }

// ---- pumpkin mayhem

void HeroJackLantern::DoStartSkill_PumpkinMayhem(RunningSkill& skill) {
    // Unlike the flames, the pumpkin leaves at once, before its animation starts; the 0.25 s below
    // just covers the gesture.
    SpawnPumpkinMayhemGrenade();
    skill.Play(kPumpkinTrack, "skill_pumpkinmayhem");
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundThrow));
    skill.EndAfter(kPumpkinCast);
}

void HeroJackLantern::SpawnPumpkinMayhemGrenade() {
    PumpkinMayhemGrenade* pumpkin = Pool::Spawn(m_PumpkinGrenadePref, SkillKit::FirePoint(*this));
    // The owner must be set here, since the pumpkin reaches this hero through it for its damage
    // and for its pieces.
    pumpkin->m_Hero = this;
    pumpkin->StartActive(SkillKit::AimedAt(*this));
}

float HeroJackLantern::GetDmgPumpkinMayhem() const {
    return m_HeroDataCurrent->GetDPS() * m_DamRatioPumpkinMayhem * (1 + m_BonusDamRatioPumpkinMayhem);
}
// Built on the pumpkin's full damage, so its bonus counts for the pieces too: with a DPS of 100
// and no bonus, 140 * 0.5 = 70.
float HeroJackLantern::GetDmgPumpkinMayhemFrag() const { return GetDmgPumpkinMayhem() * m_DamRatioPumpkinMayhemFrag; }

// ---- searing bullets

void HeroJackLantern::CheckFirePassiveBullet() {
    // The count rises before the test, so with 3 the extra bullet comes on shots 3, 6 and 9. A
    // shot reported after death still counts but adds no bullet.
    if (++m_ShotCount % m_BulletCountActivePassive == 0 && !IsDead()) SpawnSearingBullet();
}

// It takes nothing from the magazine.
void HeroJackLantern::SpawnSearingBullet() {
    BulletController* bullet =
        BulletController::Spawn(*m_PassiveBullet, SkillKit::FirePoint(*this), this, Gun().CurrentWeapon().get());
    bullet->m_WeaponData->m_BulletsPerShot = 1;
    // Damage and crit values are written before StartMove, so the bullet carries them from the
    // start of its flight.
    bullet->m_Dmg = GetDmgSearingBullet();
    bullet->m_CritValue = m_HeroDataCurrent->m_Crit;
    bullet->m_CritChance = Gun().TakeCritChance();
    bullet->StartMove(SkillKit::AimPoint(*this, kNearestAim), 0, kBulletLife, /*isScale*/ true);
}

float HeroJackLantern::GetDmgSearingBullet() const {
    // Here the bonus is added to the ratio instead of scaling it: 0.5 and 0.1 at a DPS of 100 give
    // 60, not 55.
    return m_HeroDataCurrent->GetDPS() * (m_RatioBonusBulletDam + m_BonusRatioBonusBulletDam);
}
