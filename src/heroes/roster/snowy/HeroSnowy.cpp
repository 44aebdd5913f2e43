/*
 * Runs circling snowballs, a delayed ice arrow and a pan that replaces the gun attack at close
 * quarters. The snowballs live in a separate SnowSpirit, which is set up from this hero's data and
 * reports its impacts back here, where the damage is worked out. The arrow on screen and its
 * damage are two things started together: the effect flies, and a tween deals the hit later. The
 * pan is drawn when a burst starts, tried whenever an attack animation is asked for, and put away
 * when the burst ends.
 */
#include "heroes/roster/snowy/HeroSnowy.h"

#include "engine/core/Notifications.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroGun.h"
#include "heroes/roster/snowy/IceArrowFx.h"
#include "heroes/roster/snowy/SnowSpirit.h"
#include "heroes/skills/SkillKit.h"

REFLECT_COMPONENT(HeroSnowy, HeroController, FIELDS(m_SnowSpirit, m_IceArrowPref), METHODS(OnHeroDie))

namespace {
using Code = HeroSkill::NameCode;

constexpr int kSpiritTrack = kFirstSkillTrack, kArrowTrack = kSecondSkillTrack;
constexpr int kArrowReserve = 5;
constexpr float kSpiritCast = 0.25f, kArrowCast = 0.5f; // seconds
constexpr char kSoundSpirit[] = "Audio/Character/Hero/skill/snow_spirit";
constexpr char kSoundArrow[] = "Audio/Character/Hero/skill/ice_arrow";
constexpr char kSoundPan[] = "Audio/Character/Hero/skill/pan";
}

void HeroSnowy::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(Code::SnowSpirit, this, &HeroSnowy::DoStartSkill_SnowSpirit);
    m_Skills.Add(Code::IceArrow, this, &HeroSnowy::DoStartSkill_IceArrow);
    m_OnLoadHeroDataFinish.Add(this, &HeroSnowy::LoadSkillData);
}

void HeroSnowy::OnEnable() { Notifications::Observe(this, NotificationKey::OnHeroDie); }
void HeroSnowy::OnDisable() { Notifications::Leave(this, NotificationKey::OnHeroDie); }

void HeroSnowy::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_IceArrowPref, kArrowReserve);
}

void HeroSnowy::LoadSkillData() {
    m_SkillSnowSpirit = SkillKit::Find(*m_HeroDataCurrent, Code::SnowSpirit);
    m_DmgRatioSnowSpirit = SkillKit::Read(*m_SkillSnowSpirit, "dmg", 1.15f);
    m_BonusDamRatioSnowSpirit = SkillKit::ActiveBonus(*m_SkillSnowSpirit, "snow_spirit");
    m_SnowSpiritDuration = SkillKit::Read(*m_SkillSnowSpirit, "time", 5);
    // The number of snowballs has to be set before LoadData, which is handed this hero to read
    // from. An evolve of 1 gives 2 snowballs.
    m_SnowballNumber = m_HeroDataCurrent->m_Evolve + 1;
    m_SnowSpirit->LoadData(*this);

    m_SkillIceArrow = SkillKit::Find(*m_HeroDataCurrent, Code::IceArrow);
    m_DmgRatioIceArrow = SkillKit::Read(*m_SkillIceArrow, "dmg", 1.4f);
    m_BonusDamRatioIceArrow = SkillKit::ActiveBonus(*m_SkillIceArrow, "ice_arrow");

    m_SkillSnowtime = SkillKit::Find(*m_HeroDataCurrent, Code::Snowtime);
    m_RatioPanDmg = SkillKit::Read(*m_SkillSnowtime, "passive", 1.5f);
    m_BonusRatioPanDmg = SkillKit::PassiveBonus(*m_SkillSnowtime);
}

// ---- snow spirit

void HeroSnowy::DoStartSkill_SnowSpirit(RunningSkill& skill) {
    skill.OutlastFalls();
    skill.Show(m_SnowSpirit->m_Holder);
    skill.Play(kSpiritTrack, "skill_snowspirit");
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundSpirit));
    // The cast takes the first quarter of a second, after which the skill lingers in the
    // background. Both times count from the press, so of 5 seconds 4.75 remain after the cast.
    skill.After(kSpiritCast, [&skill] { skill.Linger(); });
    skill.EndAfter(m_SnowSpiritDuration);
}

// Whoever it was, in the arena too.
void HeroSnowy::OnHeroDie() { m_Skills.End(Code::SnowSpirit); }

void HeroSnowy::OnSnowSpiritImpactEnemy(const Target& foe) {
    foe.HitBySkill(this, SkillKit::Damage(*this, m_DmgRatioSnowSpirit, m_BonusDamRatioSnowSpirit), Position());
}

// Things take as much as from the arrow.
void HeroSnowy::OnSnowSpiritImpactObj(const Target& thing) { thing.Hit({.m_Dam = GetDmgIceArrow()}); }

// ---- ice arrow

void HeroSnowy::DoStartSkill_IceArrow(RunningSkill& skill) {
    // With nobody on screen the target is empty and no arrow flies, but the animation and the
    // skill still run their course.
    if (const Target foe = GetIceArrowTarget()) DoIceArrow(foe);
    skill.Play(kArrowTrack, "skill_icearrow");
    skill.EndAfter(kArrowCast);
}

// Takes the first foe of the list as it comes, without comparing distances here.
Target HeroSnowy::GetIceArrowTarget() const {
    const std::vector<Target> foes = Targets::FoesOnScreen(*this);
    return foes.empty() ? Target() : foes.front();
}

// The arrow has left him: it strikes even when he dies meanwhile.
void HeroSnowy::DoIceArrow(const Target& foe) {
    Pool::Spawn(m_IceArrowPref, foe.Middle())->m_Target = foe;
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundArrow));
    // The foe is captured by value, as the reference would be gone when the tween fires. The hit
    // comes at 0.75 seconds, a quarter of a second after the skill has ended, and its damage is
    // worked out only then.
    Tween::On(this).Wait(m_IceArrowTime).Then([this, foe] { foe.HitBySkill(this, GetDmgIceArrow(), Position()); });
}

float HeroSnowy::GetDmgIceArrow() const { return SkillKit::Damage(*this, m_DmgRatioIceArrow, m_BonusDamRatioIceArrow); }

// ---- the pan

Text HeroSnowy::GetAnimAttack() {
    // Asking for the animation is also what swings the pan. If Swing declines, the usual gun
    // attack follows.
    if (!m_Pan.Swing(*this, SkillKit::Damage(*this, m_RatioPanDmg, m_BonusRatioPanDmg)))
        return HeroController::GetAnimAttack();
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundPan));
    // The shot count switches between the two swings: odd gives "a", even gives "b".
    return Gun().CountShoot() % 2 ? "skill_snowtime_a" : "skill_snowtime_b";
}

void HeroSnowy::OnBurstEnd() { m_Skills.End(Code::Snowtime); }
