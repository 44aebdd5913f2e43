/*
 * Weakens incoming hits and runs two skills, a timed barrier and a fist-first dash. Their numbers
 * are read when the hero data has loaded, and DoHitted and the skill steps work from those fields
 * afterwards. The fist passes through a chain of steps: DoPrepareKirinFist waits for the ground if
 * it must, WindUp holds him for a moment, DoStartSkillKirinFist dashes and DoEndSkillKirinFist
 * stops him. The barrier is drawn by a figure of its own, whose closing animation outlasts the
 * skill.
 */
#include "heroes/roster/rocket/HeroRocket.h"

#include "data/facade/HeroSkills.h"
#include "data/models/SkillCodes.h"
#include "engine/figures/Skeleton.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/run/InGameManager.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/damage/DamModel.h"

REFLECT_COMPONENT(HeroRocket, HeroController, FIELDS(m_TimeKiBarrier, m_TimePrepareKirinFist, m_AnimShielder),
                  METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kFistTrack = kSecondSkillTrack;
constexpr float kDashSpeed = 20, kDashLasts = 0.4f;
}

void HeroRocket::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(KiBarrier, this, &HeroRocket::DoStartSkillKiBarrier);
    // The fist has two handlers: the press, which leads to WindUp, and the launch, which follows
    // when the time given to ReadyAfter is over.
    m_Skills.Add(KirinFist, this, &HeroRocket::DoPrepareKirinFist, &HeroRocket::DoStartSkillKirinFist);
    m_OnLoadHeroDataFinish.Add(this, &HeroRocket::LoadSkillData);
    // The figure is switched off when "end" is over; "start", "loop" and "hitted" complete without
    // any effect here.
    m_AnimShielder->OnComplete(this, [this](const TrackEntry& entry) {
        if (entry.animation == "end") m_AnimShielder->SetActive(false);
    });
}

void HeroRocket::LoadSkillData() {
    const HeroModel& hero = *m_HeroDataCurrent;
    m_SkillKiBarrier = SkillKit::Find(hero, KiBarrier);
    m_KibarrierBlockDmg = DBHelper::GetFinalSkillValue(*m_SkillKiBarrier, hero, m_SkillKiBarrier->m_Level);

    m_SkillKirinFist = SkillKit::Find(hero, KirinFist);
    m_KirinFistDamRatio = SkillKit::Read(*m_SkillKirinFist, "dmg", 1);
    m_BonusKirinFistDamRatio = SkillKit::ActiveBonus(*m_SkillKirinFist, "kirin_fist");

    m_SkillSharpSense = SkillKit::Find(hero, SharpSense);
    m_SharpSenseBlockDmg = DBHelper::GetFinalSkillValue(*m_SkillSharpSense, hero, m_SkillSharpSense->m_Level);
}

// The shares are added up before they are taken off: with 0.1 from SharpSense and 0.3 from a
// running barrier, a hit of 100 goes on to the base class as 60.
bool HeroRocket::DoHitted(const DamModel& dam) {
    if (IsDead()) return false;
    float blocked = m_SharpSenseBlockDmg;
    if (m_Skills.Running(KiBarrier)) {
        blocked += m_KibarrierBlockDmg;
        // Track 1 leaves the "loop" on track 0 running underneath.
        m_AnimShielder->SetAnimation(1, "hitted", false);
    }
    DamModel taken = dam;
    taken.m_Dam *= std::max(0.0f, 1 - blocked); // a hit never heals
    return HeroController::DoHitted(taken);
}

// ---- ki barrier

void HeroRocket::DoStartSkillKiBarrier(RunningSkill& barrier) {
    barrier.Linger();
    barrier.Show(m_AnimShielder);
    // What the last barrier left on the figure is wiped first, and a mix of 0 starts the new one
    // without blending from it.
    m_AnimShielder->ClearTracks();
    m_AnimShielder->SetToSetupPose();
    m_AnimShielder->PlayOnce("start").mixSeconds = 0;
    m_AnimShielder->AddAnimation(0, "loop", true);
    SoundConfig::PlaySoundSkillShieldStart();
    barrier.After(m_TimeKiBarrier, [this, &barrier] { DoEndSkillKiBarrier(barrier); });
}

void HeroRocket::DoEndSkillKiBarrier(RunningSkill& barrier) {
    barrier.End();
    // The figure is switched on again after End(), so that "end" can be seen; the handler in
    // OnCreate switches it off.
    m_AnimShielder->SetActive(true);
    m_AnimShielder->ClearTracks();
    m_AnimShielder->PlayOnce("end");
    SoundConfig::PlaySoundSkillShieldEnd();
}

// ---- kirin fist

float HeroRocket::GetDamKirinFist() const {
    return SkillKit::Damage(*this, m_KirinFistDamRatio, m_BonusKirinFistDamRatio);
}

// Pressed in the air, it waits for the landing.
void HeroRocket::DoPrepareKirinFist(RunningSkill& fist) {
    if (Legs().IsOnGround()) return WindUp(fist);
    Gun().DoEndShootImmediate();
    Legs().DoIdle(/*isForced*/ true);
    fist.When([this] { return Legs().IsOnGround(); }, [this, &fist] { WindUp(fist); });
}

void HeroRocket::WindUp(RunningSkill& fist) {
    ResetAnim(/*endsAim*/ true);
    fist.HoldInPlace();
    fist.Take(Hold::Gravity);
    Legs().DoUpdateDirectToward();
    fist.Play(kFistTrack, "skill_KirinFist_start");
    fist.ReadyAfter(m_TimePrepareKirinFist);
}

void HeroRocket::DoStartSkillKirinFist(RunningSkill& fist) {
    // The way he faces gives the sign. At 20 for 0.4 seconds an unhindered dash covers 8 units.
    fist.Dash({kDashSpeed * static_cast<float>(Legs().TowardDirect()), 0});
    fist.Swing(GetDamKirinFist());
    fist.Loop(kFistTrack, "skill_KirinFist_loop");
    fist.ShowAfterimages();
    fist.After(kDashLasts, [this, &fist] { DoEndSkillKirinFist(fist); });
    SoundConfig::PlaySoundSkillKirinFist();
    InGameManager::ShakeCamBig();
}

void HeroRocket::DoEndSkillKirinFist(RunningSkill& fist) {
    fist.Dash({});
    // The afterimages stop with the dash, while the skill itself goes on until the closing
    // animation is over.
    fist.Set(m_SkeletonAnim->m_IsAfterimageOn, false);
    fist.Play(kFistTrack, "skill_KirinFist_end");
    fist.EndWith("skill_KirinFist_end");
}
