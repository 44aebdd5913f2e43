/*
 * Runs a hero with a splitting shot and a volley that goes from foe to foe. Both skills begin with
 * TakeStance, and their bullets leave on animation events, not on the button. Hawkeye collects its
 * targets once, then steps through the list: aim, play the loop, fire on its event, move on when
 * the loop completes. The list and its index are shared by these steps, and the index must stay
 * valid until the shot is out. Markers come from a pool, so they are checked with Marks before
 * they are hidden.
 */
#include "heroes/roster/riza/HeroRiza.h"

#include "data/models/SkillCodes.h"
#include "engine/pool/Pool.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/roster/riza/HawkeyeAimTarget.h"
#include "heroes/run/InGameManager.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/bullets/FollowBulletController.h"
#include "weapons/bullets/SkillBullets.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(HeroRiza, HeroController,
                  FIELDS(m_PrefabSplitShotBullet, m_PrefabHawkeyeBullet, m_PrefabGunFireFX_SplitShot,
                         m_PrefabGunFireFX_Hawkeye, m_PrefabHawkeyeAimTarget),
                  METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kSplitShotTrack = kFirstSkillTrack, kHawkeyeTrack = kSecondSkillTrack;
constexpr int kSplitShots = 2, kHawkeyeShots = 10, kMarkers = 12; // made in advance
constexpr float kExpertise = 2;
constexpr float kUsualFragmentRatio = 0.25f, kShortestRange = 4;
constexpr float kNearestAim = 5;
constexpr float kSplitShotLasts = 0.5f, kBulletLife = 2;                                     // seconds
constexpr float kStudiesFor = 0.5f, kAimsFor = 0.05f, kSkipsIn = 0.1f, kLowersAfter = 0.25f; // seconds
constexpr float kMarkerStays = 2.5f, kMarkerStaysAfterShot = 0.1f;
}

void HeroRiza::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(SplitShot, this, &HeroRiza::DoStartSkill_SplitShot);
    m_Skills.Add(Hawkeye, this, &HeroRiza::DoStartSkill_Hawkeye);
    m_OnLoadHeroDataFinish.Add(this, &HeroRiza::LoadSkillData);
    m_SoundSplitShot = GameUtils::LoadAudio("mega_bullet", "Audio/Character/Hero/skill/mega_bullet");
    m_SoundHawkeye = GameUtils::LoadAudio("zombie_melee_attack_2", "Audio/Character/enemy/zombie_melee_attack_2");
}

void HeroRiza::LoadPrefabs() {
    HeroController::LoadPrefabs();
    // Outside a run there is nothing to shoot, so the stock isn't made.
    if (!IS_INGAME) return;
    SkillKit::Stock(*this, m_PrefabSplitShotBullet, kSplitShots);
    SkillKit::Stock(*this, m_PrefabGunFireFX_SplitShot, kSplitShots);
    SkillKit::Stock(*this, m_PrefabHawkeyeBullet, kHawkeyeShots);
    SkillKit::Stock(*this, m_PrefabGunFireFX_Hawkeye, kHawkeyeShots);
    SkillKit::Stock(*this, m_PrefabHawkeyeAimTarget, kMarkers);
    m_PrefabSplitShotBullet->LoadSubPrefabs();
    m_PrefabHawkeyeBullet->LoadSubPrefabs();
}

void HeroRiza::LoadSkillData() {
    const SkillRef splitShot = SkillKit::Find(*m_HeroDataCurrent, SplitShot);
    m_SplitShotDamRatio = SkillKit::ReadRatio(*splitShot, 1);
    const float fragments = splitShot->m_SkillData.Get("value");
    // A missing or zero value would leave the fragments without damage, so 0.25 steps in.
    m_SplitShotSubDamRatio = fragments > 0 ? fragments : kUsualFragmentRatio;
    m_BonusSplitShotDamRatio = SkillKit::ActiveBonus(*splitShot, "split_shot");

    const SkillRef hawkeye = SkillKit::Find(*m_HeroDataCurrent, Hawkeye);
    m_HawkeyeDamRatio = SkillKit::ReadRatio(*hawkeye, 1);
    // Data without a range keeps the present one, and a range under 4 is raised to 4.
    m_HawkeyeRange = std::max(hawkeye->m_SkillData.Get("range", m_HawkeyeRange), kShortestRange);
    m_BonusHawkeyeDamRatio = SkillKit::ActiveBonus(*hawkeye, "hawkeye");
}

void HeroRiza::TakeStance(RunningSkill& skill) {
    // Clears the animation but not the aim, which both skills go on using.
    ResetAnim(/*endsAim*/ false);
    Legs().DoIdle();
    skill.Take(Hold::Pose);
    // Starts the aim again when the skill ends, in whatever way that happens.
    skill.OnEnd([this] { Aim().DoStartAim(); });
}

void HeroRiza::ShowShot(const Ref<GunFireEffect>& flash, const ClipRef& sound) {
    Aim().ShowAimingLine(false);
    // The nearest aim of 5 is passed here just as it is for the split shot's flight, so flash and
    // bullet point the same way.
    Gun().SpawnGunFireEffect({SkillKit::FirePoint(*this), SkillKit::AimPoint(*this, kNearestAim)}, flash);
    SoundManager::getInstance()->PlaySound(sound);
    InGameManager::ShakeCamBig();
}

// ---- weapon expert

float HeroRiza::GetDamBullet(bool isSpecial) {
    // Special bullets count double: 50 from the base class becomes 100, while a usual bullet stays
    // at 50.
    return HeroController::GetDamBullet(isSpecial) * (isSpecial ? kExpertise : 1);
}
float HeroRiza::GetSubDamRatioByHero() const { return kExpertise; }

// ---- split shot

void HeroRiza::DoStartSkill_SplitShot(RunningSkill& skill) {
    TakeStance(skill);
    // When the hero aims by itself but has no target yet, it looks for one now, before the shot
    // leaves.
    if (Aim().AimsByItself() && !Aim().HasTarget()) Aim().UpdateAimAuto(/*checksGround*/ false);
    skill.FollowAim();
    skill.Play(kSplitShotTrack, "skill_SplitShot");
    // The bullet leaves at the animation's own moment, so if the skill is cut off before that, no
    // shot is fired.
    skill.OnEvent("fire_SplitShot", [this] { SpawnSplitShotBullet(); });
    skill.EndWith("skill_SplitShot");
    // Ends the skill after half a second even if the animation takes longer.
    skill.EndAfter(kSplitShotLasts);
}

void HeroRiza::SpawnSplitShotBullet() {
    BulletController* shot = BulletController::Spawn(*m_PrefabSplitShotBullet, SkillKit::FirePoint(*this), this);
    shot->m_Dmg = SkillKit::Damage(*this, m_SplitShotDamRatio, m_BonusSplitShotDamRatio);
    // The ratio for the fragments travels in the shot's weapon data, apart from the damage of the
    // shot itself.
    shot->m_WeaponData->m_SubDamRatio = m_SplitShotSubDamRatio;
    shot->StartMove(SkillKit::AimPoint(*this, kNearestAim), 0, kBulletLife, /*isScale*/ true);
    ShowShot(m_PrefabGunFireFX_SplitShot, m_SoundSplitShot);
}

// ---- hawkeye

void HeroRiza::DoStartSkill_Hawkeye(RunningSkill& skill) {
    TakeStance(skill);
    skill.Take(Hold::Shooting);
    // Has to come before AimToCurTarget, which reads the list's first entry.
    HawkeyeFindTargets();
    AimToCurTarget();
    skill.Play(kHawkeyeTrack, "skill_Hawkeye_start");
    // After the opening animation she waits half a second more, and then HawkeyeNextTarget begins
    // the round.
    skill.OnComplete("skill_Hawkeye_start",
                     [this, &skill] { skill.After(kStudiesFor, [this, &skill] { HawkeyeNextTarget(skill); }); });
    skill.OnEvent("fire_Hawkeye", [this] { SpawnHawkeyeBullet(); });
    skill.OnComplete("skill_Hawkeye_loop", [this, &skill] {
        // Moves on when the loop completes and not when it fires, because SpawnHawkeyeBullet still
        // reads the current entry.
        m_CurHawkeyeTargetIndex++;
        HawkeyeNextTarget(skill);
    });
    // The end animation closes the skill; HawkeyeNextTarget plays it when the list is done.
    skill.EndWith("skill_Hawkeye_end");
    // Hides the markers also when the skill is broken off before its last target.
    skill.OnEnd([this] { HideMarkers(); });
}

void HeroRiza::HawkeyeFindTargets() {
    m_ListHawkeyeTarget.clear();
    m_CurHawkeyeTargetIndex = 0;
    for (const Target& foe : Targets::Foes(this, Position(), m_HawkeyeRange)) {
        // The range is measured around her and may reach past the edge of the screen; foes out
        // there are left out.
        if (!InGameManager::CheckPointInsideScreen(foe.Middle().x, foe.Middle().y)) continue;
        HawkeyeAimTarget* marker = Pool::Spawn(m_PrefabHawkeyeAimTarget, foe.Middle());
        marker->SetTarget(foe, 0);
        // Must follow SetTarget, which would cancel it.
        marker->AutoHide(kMarkerStays);
        m_ListHawkeyeTarget.push_back({foe, marker});
    }
    // An entry without foe or marker keeps index 0 valid and makes her fire one shot straight
    // ahead.
    if (m_ListHawkeyeTarget.empty()) m_ListHawkeyeTarget.emplace_back();
}

void HeroRiza::HawkeyeNextTarget(RunningSkill& skill) {
    // Past the last entry: a short wait, then the gun goes down. With three foes this is reached
    // at index 3.
    if (m_CurHawkeyeTargetIndex >= m_ListHawkeyeTarget.size())
        return skill.After(kLowersAfter, [this, &skill] {
            skill.Play(kHawkeyeTrack, "skill_Hawkeye_end");
            HideMarkers();
        });
    const Mark& mark = m_ListHawkeyeTarget[m_CurHawkeyeTargetIndex];
    // A marked foe that is no longer valid is skipped after 0.1 seconds without a shot. The entry
    // without a marker isn't skipped, as it never had a foe.
    if (mark.marker && !mark.foe) {
        m_CurHawkeyeTargetIndex++;
        return skill.After(kSkipsIn, [this, &skill] { HawkeyeNextTarget(skill); });
    }
    AimToCurTarget();
    // Gives the aim a moment to settle before the loop starts, whose event fires the bullet.
    skill.After(kAimsFor, [&skill] { skill.Play(kHawkeyeTrack, "skill_Hawkeye_loop"); });
}

void HeroRiza::AimToCurTarget() {
    Aim().DoStartAim(); // first, for it may look for a target of its own
    Object* hitBox = m_ListHawkeyeTarget[m_CurHawkeyeTargetIndex].foe.HitBox();
    Aim().AimAt(hitBox);
    // Turns the aim at once, and the legs then take their direction from it.
    Aim().PointNow();
    Legs().UpdateDirectToward();
}

void HeroRiza::SpawnHawkeyeBullet() {
    const auto& [foe, marker] = m_ListHawkeyeTarget[m_CurHawkeyeTargetIndex];
    auto* shot = BulletController::Spawn(*m_PrefabHawkeyeBullet, SkillKit::FirePoint(*this), this)
                     ->GetComponent<HawkeyeBulletController>();
    shot->m_Dmg = SkillKit::Damage(*this, m_HawkeyeDamRatio, m_BonusHawkeyeDamRatio);
    // A marker means that there was a real foe, so the bullet is given that foe to go for;
    // otherwise it gets a point far ahead.
    if (marker)
        shot->StartMove(this, foe);
    else
        shot->StartMove(Aim().FarAhead());
    // Shortens the marker's stay to 0.1 seconds from now. The longer wait set in
    // HawkeyeFindTargets may still be running, but Hide cancels it.
    if (marker && marker->Marks(foe)) marker->AutoHide(kMarkerStaysAfterShot);
    ShowShot(m_PrefabGunFireFX_Hawkeye, m_SoundHawkeye);
}

// A marker that has hidden by itself may serve another Riza by now.
void HeroRiza::HideMarkers() {
    // May run twice in one skill, after the last target and again at the end. The second time does
    // no harm, since a hidden marker no longer marks its foe.
    for (const auto& [foe, marker] : m_ListHawkeyeTarget)
        if (marker && marker->Marks(foe)) marker->Hide();
}

// True for as long as Hawkeye runs; the split shot doesn't count.
bool HeroRiza::KeepsAiming() const { return m_Skills.Running(Hawkeye); }
