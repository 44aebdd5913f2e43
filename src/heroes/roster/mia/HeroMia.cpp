/*
 * Adds two skills and a critical-hit rhythm to a hero through callbacks that OnCreate hooks into
 * the hero's skills, gun and data loading. LoadSkillData fills in the numbers that the skills use
 * later. A blink raises IS_BLINK, and the trigger handler blinds the foes touched while that flag
 * is up. The slash works out its damage when it starts and hands the swing to the running skill.
 */
#include "heroes/roster/mia/HeroMia.h"

#include "data/models/SkillCodes.h"
#include "enemies/body/ZombieController.h"
#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(HeroMia, Component, FIELDS(m_HeroController, m_Trail), METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kBlinkTrack = kFirstSkillTrack, kSlashTrack = kSecondSkillTrack;
constexpr float kBlindsHeroes = 1.5f, kBlindsEnemies = 3; // seconds
constexpr float kSlashLasts = 1.5f;
constexpr float kFallsWith = 2; // after a slash in the air
constexpr int kCritEvery = 4;   // shots
}

void HeroMia::OnCreate() {
    HeroController& hero = *m_HeroController;
    hero.m_Skills.Add(Blink, this, &HeroMia::DoStartSkillBlink);
    hero.m_Skills.Add(SilentSlash, this, &HeroMia::DoStartSkillSilentSlash);
    hero.m_OnLoadHeroDataFinish.Add(this, &HeroMia::LoadSkillData);
    hero.Gun().m_OnShoot.Add(this, &HeroMia::OnShoot);
    // Both kinds of shot lead to the same handler, so the count below covers aimed shots too.
    hero.Gun().m_OnAimShoot.Add(this, &HeroMia::OnShoot);
}

void HeroMia::LoadSkillData() {
    const HeroModel& hero = *m_HeroController->m_HeroDataCurrent;
    m_SkillBlink = SkillKit::Find(hero, Blink);
    m_SkillSilentSlash = SkillKit::Find(hero, SilentSlash);
    // One missing skill is enough to put both on these fixed numbers. The cooldown share and the
    // slash bonus keep the values they had.
    if (m_SkillBlink->m_NameCode == None || m_SkillSilentSlash->m_NameCode == None) {
        m_SpeedBlink = 30;
        m_TimeBlink = 0.2f;
        m_SilentSlashDamRatio = 1;
        return;
    }
    // The present value goes in as the fallback, so data without this key leaves the speed as it
    // was.
    m_SpeedBlink = SkillKit::Read(*m_SkillBlink, "speed", m_SpeedBlink);
    m_TimeBlink = SkillKit::Read(*m_SkillBlink, "time", m_TimeBlink);
    m_BlinkCooldown = SkillKit::ActiveBonus(*m_SkillBlink, "blink");
    SkillKit::ShortenCooldown(*m_HeroController, *m_SkillBlink, m_BlinkCooldown);
    m_SilentSlashDamRatio = SkillKit::Read(*m_SkillSilentSlash, "dmg", m_SilentSlashDamRatio);
    m_SilentSlashBonusDamRatio = SkillKit::ActiveBonus(*m_SkillSilentSlash, "silent_slash");
}

void HeroMia::OnShoot() {
    HeroGun& gun = m_HeroController->Gun();
    // Runs for the other shots too, to take the forced critical hit off again: a count of 4 or 8
    // sets it, 5 clears it.
    gun.ForceCrit(gun.CountShoot() % kCritEvery == 0);
}

// ---- blink

void HeroMia::DoStartSkillBlink(RunningSkill& skill) {
    skill.HoldInPlace();
    skill.Take(Hold::Gravity | Hold::Hits);
    // No line of this class puts the flag back to false. It is set through the skill, so it
    // belongs to the skill's run.
    skill.Set(IS_BLINK, true);
    // Speed and time together make the distance: 30 for 0.2 seconds carries her 6 units. Heading
    // gives the side.
    skill.Dash({m_SpeedBlink * static_cast<float>(SkillKit::Heading(*m_HeroController)), 0});
    skill.Play(kBlinkTrack, "skill_Blink_start", "skill_Blink");
    skill.Show(m_Trail);
    skill.ShowAfterimages();
    SoundConfig::PlaySoundSkillBlink();
    skill.After(m_TimeBlink, [this, &skill] {
        skill.End();
        // Goes straight to the skeleton, since the skill has ended by now and the closing
        // animation isn't part of it.
        m_HeroController->m_SkeletonAnim->SetAnimation(kBlinkTrack, "skill_Blink_end", false);
    });
}

void HeroMia::OnTriggerEnter(Collider& other) {
    // Triggers also fire while she merely walks into something, so a touch counts only during a
    // blink and while she lives.
    if (!IS_BLINK || !m_HeroController->IS_ALIVE) return;
    const Target foe = Targets::FoeOf(m_HeroController.Get(), other);
    if (!foe) return;
    // Heroes are blinded for half as long as enemies, 1.5 seconds against 3. The blink itself
    // deals no damage here.
    foe.Character()->DoBlindStart(foe.Hero() ? kBlindsHeroes : kBlindsEnemies);
    foe.Character()->DoHittedBySkillFX();
}

// ---- silent slash

float HeroMia::GetDamSilentSlash() const {
    return SkillKit::Damage(*m_HeroController, m_SilentSlashDamRatio, m_SilentSlashBonusDamRatio);
}

void HeroMia::DoStartSkillSilentSlash(RunningSkill& skill) {
    HeroController& hero = *m_HeroController;
    // The air version is used only if this skeleton has it; otherwise the ground animation plays
    // in the air as well.
    const bool isInTheAir = !hero.Legs().IsOnGround() && hero.m_SkeletonAnim->HasAnimation("skill_SilentSlash_air");
    const Text slash = isInTheAir ? "skill_SilentSlash_air" : "skill_SilentSlash";
    skill.HoldInPlace();
    skill.Take(Hold::Gravity);
    skill.Swing(GetDamSilentSlash());
    skill.Play(kSlashTrack, slash);
    SoundConfig::PlaySoundSkillSlash();
    skill.EndWith(slash);
    // A time limit beside the animation's own end, so the slash doesn't hang on that alone.
    skill.EndAfter(kSlashLasts);
    skill.OnEnd([&hero] {
        // Gravity was held during the slash. If she is still in the air at the end, she sets off
        // downwards at a speed of 2.
        if (!hero.Legs().IsOnGround()) hero.Legs().SetVelocity({0, -kFallsWith});
    });
}
