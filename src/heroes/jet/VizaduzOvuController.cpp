/*
 * Runs the jet as a hero of its own, built from the chosen hero's data. LoadHeroData swaps in the
 * jet's skills and gun before the base class loads the model, then seats the rider, whose holder
 * follows the seat bone. The two skills are registered in OnCreate and work through the
 * RunningSkill they are handed, which times their steps. While the ion shield runs, DoHitted takes
 * damage from the shield instead of passing the hit to the base class, and a shield that runs out
 * or breaks bursts among the known foes.
 */
#include "heroes/jet/VizaduzOvuController.h"

#include "data/models/SkillCodes.h"
#include "enemies/body/ZombieController.h"
#include "engine/core/Make.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/FollowedShadow.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroAnimHandler.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/InGameManager.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/explosives/AutoLockRocket.h"

REFLECT_COMPONENT(WeaponConfig, Component, FIELDS(weaponData), METHODS())
REFLECT_COMPONENT(VizaduzOvuController, HeroController,
                  FIELDS(m_PenguinGunConfig, m_SkillIonShield, m_SkillRocketLauncher, m_TimeIonShield,
                         m_TimePrepareRocketLauncher, m_BoneCharacter, m_RocketSpawnPoint, m_BloodBarShield,
                         m_PrefabRocketLauncher, m_AnimShield, m_FollowedShadow, m_TrailWater, m_TrailDesert),
                  METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kOrder = 101; // the hull hides its rider's legs
constexpr char kSeatBone[] = "seat";
constexpr float kFaster = 1.25f; // than its rider on foot
constexpr float kPullsCoinsFrom = 50;
constexpr Vec2 kLeftBehind{-30, 0};
constexpr float kDriftsFor = 5; // seconds

constexpr int kShieldTrack = kFirstSkillTrack, kRocketTrack = kSecondSkillTrack;
constexpr std::size_t kRockets = 3;
constexpr int kReserve = 5;
constexpr float kRocketGap = 0.2f, kLauncherCloses = 0.5f; // seconds
constexpr float kRocketSees = 35;

constexpr float kShieldShare = 0.2f; // of full health
constexpr float kShieldFades = 2;    // seconds

// Times the damage of a bullet.
float BlastAt(float squaredDistance) {
    // The first ring that fits wins, so they must stay in rising order. The limits are squared
    // distances: a foe 4 away gives 16 and takes the full damage, one 6 away gives 36 and takes
    // 0.75 of it, and beyond 10 there is none.
    constexpr std::pair<float, float> kRings[] = {{12, 2}, {25, 1}, {50, 0.75f}, {100, 0.5f}};
    for (const auto& [within, factor] : kRings)
        if (squaredDistance <= within) return factor;
    return 0;
}
}

// ---- set-up

void VizaduzOvuController::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(IonShield_Ship, this, &VizaduzOvuController::DoStartSkillIonShield);
    // This skill has two stages: the first function gets it ready, the second fires.
    m_Skills.Add(RocketLauncher_Ship, this, &VizaduzOvuController::DoPrepareRocketLauncher,
                 &VizaduzOvuController::DoStartSkillRocketLauncher);
    Legs().m_OnLand.Add(this, [] { InGameManager::ShakeCamSmall(); });
    m_SqrRangeMagnetCoin = kPullsCoinsFrom * kPullsCoinsFrom;
    Show(m_BloodBarShield, false);
}

void VizaduzOvuController::OnStart() {
    HeroController::OnStart();
    // Without a parent the shadow no longer goes when the jet does, so OnDestroy has to destroy
    // it.
    m_FollowedShadow->GetObject()->SetParent(nullptr);
    // Without mission data the ground counts as normal and neither trail shows.
    const EvnType ground = m_MissionData ? m_MissionData->m_EvnType : EvnType::Normal;
    Show(m_TrailDesert, ground == EvnType::Desert);
    Show(m_TrailWater, ground == EvnType::Water);
}

void VizaduzOvuController::OnDestroy() {
    HeroController::OnDestroy();
    if (m_FollowedShadow) Object::Destroy(m_FollowedShadow->GetObject());
}

void VizaduzOvuController::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = kOrder; }

void VizaduzOvuController::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_PrefabRocketLauncher, kReserve);
}

void VizaduzOvuController::LoadHeroData() {
    HeroModel& model = *m_HeroData;
    model.m_ListSkill = List<SkillRef>::Empty(); // the old list is also that of the player's hero
    for (const SkillRef& skill : {m_SkillIonShield, m_SkillRocketLauncher}) model.m_ListSkill.Add(skill->Clone());

    // Read while the rider's weapon is still in place. The new damage per bullet keeps the rider's
    // total: 100 a second over 5 shots of 2 bullets each makes 10.
    const float perSecond = model.GetDPS();
    model.m_Weapon = m_PenguinGunConfig->weaponData->Clone();
    model.m_MaxBullet = model.m_Weapon->m_Bullets; // not those of the rider's weapon
    model.m_Dmg = perSecond / (model.m_Weapon->m_Rate * static_cast<float>(model.m_Weapon->m_BulletsPerShot));
    model.m_MoveSpeed *= kFaster;
    HeroController::LoadHeroData();
    SeatRider();
}

// ---- the rider

void VizaduzOvuController::SeatRider() {
    // Loading again replaces the old rider. If there is no pose the holder stays null, which
    // AnimRider allows for.
    MyUtils::RemoveAllChildrenObject(*m_BoneCharacter);
    m_HeroAnimHolder = nullptr;
    const Object* pose = GameUtils::LoadHeroPose(m_HeroData->m_HeroClass, m_HeroData->m_NameCode);
    if (!pose) return;
    m_HeroAnimHolder = Make<HeroAnimHolder>(pose, m_BoneCharacter.Get());
    m_HeroAnimHolder->m_HeroData = m_HeroData;
    m_HeroAnimHolder->GetObject()->SetLocalScale(GetObject()->LocalScale());
    m_HeroAnimHolder->GetObject()->SetLocalPosition({});
}

void VizaduzOvuController::AnimRider(const Text& animation) {
    if (m_HeroAnimHolder) m_HeroAnimHolder->m_Anim->PlayLoop(animation);
}

void VizaduzOvuController::OnLateUpdate() {
    HeroController::OnLateUpdate();
    // The rider hangs under this holder, so moving the holder carries him along with the hull's
    // animation.
    m_BoneCharacter->SetPosition(m_SkeletonAnim->BonePosition(kSeatBone));
    m_BoneCharacter->SetRotation(m_SkeletonAnim->BoneRotation(kSeatBone));
}

// ---- the end of a race

void VizaduzOvuController::DoDie() {
    HeroController::DoDie();
    // The jet may still be alive after the base call, and then nothing below applies. JetLegs also
    // ignores HideShadow until the hero is dead.
    if (!IsDead()) return;
    Legs().HideShadow();
    // Hides the shield at once instead of after the two seconds of its closing.
    OnIonShieldFinish();
    AnimRider("ride_die");
}

void VizaduzOvuController::DoDieFX() {
    HeroController::DoDieFX();
    Tween::On(this).MoveBy(kLeftBehind, kDriftsFor, Ease::InQuad);
}

void VizaduzOvuController::DoRespawn(float timeWait, bool isForced) {
    HeroController::DoRespawn(timeWait, isForced);
    if (IsOver()) return;
    // Stops the drift begun in DoDieFX, which would go on pulling the revived jet to the left.
    Tween::KillOn(GetObject());
    AnimRider("ride");
}

void VizaduzOvuController::DoDance() {
    HeroController::DoDance();
    AnimRider("ride_win");
}

// ---- rocket launcher

void VizaduzOvuController::DoPrepareRocketLauncher(RunningSkill& skill) {
    skill.Take(Hold::Pose);
    skill.Set(Aim().DetectRange(), kRocketSees);
    skill.ReadyAfter(m_TimePrepareRocketLauncher);
}

void VizaduzOvuController::DoStartSkillRocketLauncher(RunningSkill& skill) {
    // Rockets leave at 0, 0.2 and 0.4 seconds, and the skill ends at 0.6 + 0.5 = 1.1. The number
    // is captured by value because the loop is over when the later ones fire; the skill is
    // captured by reference and must outlive these calls.
    for (std::size_t number = 0; number < kRockets; number++)
        skill.After(kRocketGap * static_cast<float>(number), [this, &skill, number] {
            skill.Play(kRocketTrack, "skill_Rocketlauncher");
            SpawnRocket(number);
        });
    skill.EndAfter(kRocketGap * kRockets + kLauncherCloses);
}

// One for each enemy; those that are left over go for the first.
void VizaduzOvuController::SpawnRocket(std::size_t number) {
    // Asked anew for each rocket, so the list may have changed since the last one. With two foes,
    // rockets 0, 1 and 2 go for foes 0, 1 and 0; with none, the rocket gets a null target.
    const std::vector<Target> foes = Targets::KnownFoes(*this);
    PenguinRocket* rocket = Pool::Spawn(m_PrefabRocketLauncher, m_RocketSpawnPoint->Position());
    rocket->m_Dam = GetDamRocketLauncher();
    rocket->StartLockTarget(foes.empty() ? nullptr : foes[number < foes.size() ? number : 0].HitBox());
}

// ---- ion shield

void VizaduzOvuController::DoStartSkillIonShield(RunningSkill& shield) {
    shield.Linger();
    // With 500 health the shield takes 100. Both values start equal, so the bar begins full.
    m_ShieldBloodCur = m_ShieldBloodMax = kShieldShare * m_HeroData->m_HP;
    shield.Show(m_BloodBarShield);
    m_BloodBarShield->SetValue(1, /*isTrailing*/ false);

    // A hide still due from the previous shield would otherwise remove this one while it is up.
    CancelCalls(&VizaduzOvuController::OnIonShieldFinish);
    Show(m_AnimShield, true);
    m_AnimShield->ClearTracks();
    m_AnimShield->SetToSetupPose();
    m_AnimShield->SetAnimation(kShieldTrack, "skill_Ionshield_start", false).mixSeconds = 0;
    m_AnimShield->AddAnimation(kShieldTrack, "skill_Ionshield_idle", true).mixSeconds = 0;
    SoundConfig::PlaySoundSkillShieldStart();

    // The burst belongs to the timer and to a broken shield. The end handler only lowers the
    // shield, so ending the skill by itself does no damage.
    shield.After(m_TimeIonShield, [this] { DoEndSkillIonShield(); });
    shield.OnEnd([this] { LowerShield(); });
}

bool VizaduzOvuController::DoHitted(const DamModel& dam) {
    if (!m_Skills.Running(IonShield_Ship)) return HeroController::DoHitted(dam);
    // A hit that is refused for its ID costs the shield nothing and is reported as not taken.
    if (!Health().TakeHit(dam.m_InstanceID)) return false;
    // What exceeds the shield is not passed on to health: 50 damage against 20 left makes -30, and
    // the shield simply breaks.
    m_ShieldBloodCur -= dam.m_Dam;
    m_BloodBarShield->SetValue(m_ShieldBloodCur / m_ShieldBloodMax, /*isTrailing*/ true);
    m_SkeletonAnim->SetAnimation(kHitTrack, "hitted", false);
    Health().m_OnHitted(dam);
    if (m_ShieldBloodCur <= 0) DoEndSkillIonShield();
    return true;
}

// When its time is up or it is broken, it bursts.
void VizaduzOvuController::DoEndSkillIonShield() {
    // Ended before the blast, so that hits arriving during it no longer meet a running shield and
    // cannot set off a second burst.
    m_Skills.End(IonShield_Ship);
    SoundConfig::PlaySoundEnemyBoom();
    // All hits of one blast share this ID.
    const int instanceID = InGameManager::getInstance()->GenDamInstanceID();
    for (const Target& foe : Targets::KnownFoes(*this)) {
        if (!foe.Enemy()) continue; // the blast may have felled a boss, and with it the rest
        const Vec2 place = foe.Enemy()->Position(), way = place - Position();
        const float damage = BlastAt(way.LengthSquared()) * m_HeroDataCurrent->m_Dmg;
        if (damage > 0) foe.Hit({.m_Dam = damage, .m_InstanceID = instanceID, .m_ImpactDirect = way}, place);
    }
}

void VizaduzOvuController::LowerShield() {
    m_AnimShield->SetAnimation(kShieldTrack, "skill_Ionshield_end", false).mixSeconds = 0;
    SoundConfig::PlaySoundSkillShieldEnd();
    // Leaves the closing animation two seconds to play before the shield is hidden.
    CallLater(&VizaduzOvuController::OnIonShieldFinish, kShieldFades);
}

void VizaduzOvuController::OnIonShieldFinish() { Show(m_AnimShield, false); }
