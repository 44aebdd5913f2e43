/*
 * Runs Bob's two active skills and the meter that strengthens them. Hits taken and the passive's
 * timer raise m_CurStackValue, and each active skill calls ApplyStack once as it starts, which
 * turns the meter into a bonus and empties it. The bonus lengthens the lullaby or raises the
 * damage of the smash. Foes are put to sleep by the SkillEnterSandmanController, which gets its
 * range when the hero data is loaded and its time when the animation reaches the music event.
 */
#include "heroes/roster/bob/HeroBob.h"

#include "data/models/SkillCodes.h"
#include "engine/figures/Skeleton.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/WeaponDamBox.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/roster/bob/SkillEnterSandmanController.h"
#include "heroes/run/InGameManager.h"
#include "heroes/skills/SkillKit.h"

REFLECT_COMPONENT(HeroBob, HeroController,
                  FIELDS(m_TimePrepareSmashingSolo, m_MaxStackAffect, m_SkillEnterSandmanCollider, m_AnimMusic,
                         m_AnimShield, m_StackBar, m_FXMaxStack),
                  METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kGuitarTrack = 31, kMusicTrack = 32;
constexpr float kShortestSleep = 1, kSmallestField = 2;
constexpr float kFillsInASecond = 0.01f; // of the meter
constexpr float kCriticalFrom = 0.5f;    // added by the meter
}

void HeroBob::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(EnterSandman, this, &HeroBob::DoStartSkillEnterSandman);
    m_Skills.Add(SmashingSolo, this, &HeroBob::DoPrepareSmashingSolo, &HeroBob::DoStartSkillSmashingSolo);
    m_Skills.AddPassive(StrongWill, this, &HeroBob::AutoIncreaseStack);
    m_OnLoadHeroDataFinish.Add(this, &HeroBob::LoadSkillData);
    m_SkillEnterSandmanCollider->m_Hero = this;
}

void HeroBob::LoadSkillData() {
    m_SkillEnterSandman = SkillKit::Find(*m_HeroDataCurrent, EnterSandman);
    m_TimeEnterSandman = std::max(kShortestSleep, SkillKit::Read(*m_SkillEnterSandman, "time", 4.5f));
    m_BonusTimeEnterSandman = SkillKit::ActiveBonus(*m_SkillEnterSandman, "enter_sandman");
    m_SkillEnterSandmanCollider->SetRange(std::max(kSmallestField, SkillKit::Read(*m_SkillEnterSandman, "range", 5)));

    m_SkillSmashingSolo = SkillKit::Find(*m_HeroDataCurrent, SmashingSolo);
    m_SmashingSoloDamRatio = SkillKit::Read(*m_SkillSmashingSolo, "dmg", 1);
    m_BonusSmashingSolo = SkillKit::ActiveBonus(*m_SkillSmashingSolo, "smashing_solo");

    m_SkillStrongWill = SkillKit::Find(*m_HeroDataCurrent, StrongWill);
    m_StackBloodRatio = SkillKit::Read(*m_SkillEnterSandman, "passive", 0.15f); // it stands with his first skill
    m_BonusSkillStrongWill = SkillKit::PassiveBonus(*m_SkillStrongWill);
    // Needs the ratio and the bonus read just above. With 1000 health, a ratio of 0.15 and a bonus
    // of 0.2 the meter holds 180.
    m_StackValueMax = m_HeroData->m_HP * m_StackBloodRatio * (1 + m_BonusSkillStrongWill);
    // In a run he starts with a full meter, so his first skill already gets the whole bonus.
    if (IS_INGAME) SetStackValue(m_StackValueMax);
}

bool HeroBob::DoHitted(const DamModel& dam) {
    if (IsDead()) return false;
    DamModel taken = dam;
    if (RunningSkill* lullaby = m_Skills.Running(EnterSandman)) {
        // The hit still goes through the base class, but without damage, so the lullaby shields
        // him and the meter gains nothing from it.
        taken.m_Dam = 0;
        lullaby->Show(m_AnimShield);
        m_AnimShield->SetAnimation(1, "hitted", false);
    }
    if (!HeroController::DoHitted(taken)) return false;
    // Only a hit that the base class accepted counts. The meter gets the damage that was passed
    // in, whatever health it cost.
    ReceiveDamForStack(taken.m_Dam);
    return true;
}

// ---- enter sandman

void HeroBob::DoStartSkillEnterSandman(RunningSkill& skill) {
    // Worked out now and kept for the music event, because ApplyStack has emptied the meter by
    // then. A full meter that adds 1 makes 9 seconds out of 4.5, without a skill bonus.
    m_FinalTimeSleep = m_TimeEnterSandman * (1 + ApplyStack() + m_BonusTimeEnterSandman);
    ResetAnim(/*endsAim*/ true);
    skill.HoldInPlace();
    skill.Play(kGuitarTrack, "skill_EnterSandman");
    skill.OnEvent("music", [this, &skill] { PlayLullaby(skill); });
    skill.EndWith("skill_EnterSandman");
    // Closes the region to newcomers only. Those asleep are woken by the controller's own timer,
    // which may outlast this animation.
    skill.OnEnd([this] { m_SkillEnterSandmanCollider->EnableSleepRegion(false); });
}

void HeroBob::PlayLullaby(RunningSkill& skill) {
    // Outside a run only the guitar animation plays: no region, sound or notes.
    if (!IS_INGAME) return;
    m_SkillEnterSandmanCollider->StartSkill(m_FinalTimeSleep);
    SoundConfig::PlaySoundSkillEnterSandman();
    skill.Show(m_AnimMusic);
    m_AnimMusic->SetAnimation(kMusicTrack, "music_skill_EnterSandman", true).mixSeconds = 0;
}

// ---- smashing solo

float HeroBob::GetDamSmashingSolo() const {
    return SkillKit::Damage(*this, m_SmashingSoloDamRatio, m_BonusSmashingSolo);
}

void HeroBob::DoPrepareSmashingSolo(RunningSkill& skill) {
    ResetAnim(/*endsAim*/ true);
    skill.HoldInPlace();
    Legs().DoUpdateDirectToward();
    skill.ReadyAfter(m_TimePrepareSmashingSolo);
}

void HeroBob::DoStartSkillSmashingSolo(RunningSkill& skill) {
    // Read once, since a second ApplyStack would return 0. A meter at 60% with m_MaxStackAffect at
    // 1 adds 0.6: 1.6 times the damage, and critical because that is at least 0.5.
    const float added = ApplyStack(), damage = (1 + added) * GetDamSmashingSolo();
    skill.Swing(damage, /*isCrit*/ added >= kCriticalFrom);
    skill.Play(kGuitarTrack, "skill_SmashingSolo");
    skill.OnEvent("refresh_dam_box", [this] { m_HeroDamBox->Refresh(); });
    // Takes the bonus by value, as the event comes after this method has returned.
    skill.OnEvent("hit_ground", [added] {
        SoundConfig::PlaySoundSkillSmashingSolo();
        added > 0 ? InGameManager::ShakeCamBig() : InGameManager::ShakeCamSmall();
    });
    skill.EndWith("skill_SmashingSolo");
}

// ---- strong will

void HeroBob::AutoIncreaseStack(RunningSkill& will) {
    // One percent each second: without any hits an empty meter takes 100 seconds to fill.
    will.Every(1, [this] { SetStackValue(m_CurStackValue + kFillsInASecond * m_StackValueMax); });
    will.OnEnd([this] { m_FXMaxStack->Stop(); });
}

void HeroBob::ReceiveDamForStack(float damage) {
    if (!IsDead()) SetStackValue(m_CurStackValue + damage);
}

void HeroBob::SetStackValue(float value) {
    // Stored before the bar and the particles are updated, since StackShare reads this field.
    // Whatever exceeds the maximum is lost.
    m_CurStackValue = std::min(value, m_StackValueMax);
    m_StackBar->SetValue(StackShare(), /*isTrailing*/ true);
    m_FXMaxStack->SetEmitting(StackShare() >= 1);
}

float HeroBob::ApplyStack() {
    const float added = StackShare() * m_MaxStackAffect;
    // Must come after the share is read, or the skill would get nothing.
    SetStackValue(0);
    return added;
}
