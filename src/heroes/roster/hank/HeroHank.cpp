/*
 * Gives a hero a thrown grenade, a fired rocket and a knife that can replace a shot's animation.
 * OnCreate registers the skill callbacks, and LoadSkillData, hooked to the end of hero data
 * loading, fills the damage ratios they use. The grenade runs in one stage, while the rocket
 * launcher has a preparing stage and a firing stage that share one track. In both skills an
 * animation event, not the start of the skill, takes the projectile from the pool. The knife has
 * no start callback here: it works through the burst and attack animation overrides.
 */
#include "heroes/roster/hank/HeroHank.h"

#include "engine/pool/Pool.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/explosives/GrenadeController.h"

REFLECT_COMPONENT(HeroHank, HeroController,
                  FIELDS(m_TimePrepareRocketLauncher, m_PrefabRocketLauncher, m_PrefabGrenade), METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kGrenadeTrack = kFirstSkillTrack, kRocketTrack = kSecondSkillTrack;
constexpr int kReserve = 5;             // rockets and grenades made in advance
constexpr float kAimLineFadesIn = 0.8f; // seconds
constexpr float kSkillLasts = 0.5f;     // a throw and a shot, at most
constexpr float kLowersLauncher = 0.1f; // seconds
constexpr float kRocketSees = 35;
constexpr float kLeastKnifeRatio = 0.2f; // a ratio up to this one counts as missing
}

void HeroHank::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(Grenade, this, &HeroHank::DoStartSkill_Grenade);
    m_Skills.Add(RocketLauncher, this, &HeroHank::DoPrepareRocketLauncher, &HeroHank::DoStartSkillRocketLauncher);
    m_OnLoadHeroDataFinish.Add(this, &HeroHank::LoadSkillData);
    m_SoundGrenade = GameUtils::LoadAudio("zombie_melee_attack_1", "Audio/Character/enemy/zombie_melee_attack_1");
}

void HeroHank::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_PrefabRocketLauncher, kReserve);
    SkillKit::Stock(*this, m_PrefabGrenade, kReserve);
}

void HeroHank::LoadSkillData() {
    m_SkillGrenade = SkillKit::Find(*m_HeroDataCurrent, Grenade);
    m_GrenadeDamRatio = m_SkillGrenade->m_SkillData.Get("dmg", 1);             // the same in the arena
    m_BonusGrenadeDamRatio = SkillKit::ActiveBonus(*m_SkillGrenade, "genade"); // so the key is written

    m_SkillRocketLauncher = SkillKit::Find(*m_HeroDataCurrent, RocketLauncher);
    m_RocketLauncherDamRatio = SkillKit::Read(*m_SkillRocketLauncher, "dmg", 1);
    m_BonusRocketLauncherDamRatio = SkillKit::ActiveBonus(*m_SkillRocketLauncher, "rocket_launcher");

    m_SkillCourage = SkillKit::Find(*m_HeroDataCurrent, Courage);
    const float knife = m_HeroData->m_Data.Get("passive");
    // A ratio of 0.25 is kept, while 0.2, 0 or a negative one becomes 1, so a hero without a
    // usable value still cuts at the plain ratio.
    m_KnifeDamRatio = knife > kLeastKnifeRatio ? knife : 1;
    m_BonusKnifeDamRatio = SkillKit::PassiveBonus(*m_SkillCourage);
}

// ---- grenade

void HeroHank::DoStartSkill_Grenade(RunningSkill& skill) {
    // Breaks off a rolling jump before the pose is taken, so the throw doesn't start in the middle
    // of the roll.
    if (Legs().IsRollingJump()) ResetAnim(/*endsAim*/ true);
    skill.Take(Hold::Pose | Hold::Turning | Hold::Shooting);
    PlayAtOnce(kAimTrack, "aim_off");
    skill.Play(kGrenadeTrack, "skill_Grenade");
    // The lambda keeps skill by reference, so the RunningSkill must stay in place for as long as
    // the event can fire. Turning is given back once the grenade has left; pose and shooting are
    // not given back here.
    skill.OnEvent("grenade", [this, &skill] {
        SpawnGrenade();
        skill.GiveBack(Hold::Turning);
    });
    skill.EndWith("skill_Grenade");
    // Bounds the throw at half a second, even if the clip runs longer or its end isn't reported.
    skill.EndAfter(kSkillLasts);
    skill.OnEnd([this] { Aim().DoStartAim(); });
}

void HeroHank::SpawnGrenade() {
    Aim().ShowAimingLine(false);
    SoundManager::getInstance()->PlaySound(m_SoundGrenade);
    GrenadeController* grenade = Pool::Spawn(m_PrefabGrenade, SkillKit::FirePoint(*this));
    grenade->Throw(this, SkillKit::AimedAt(*this), SkillKit::Damage(*this, m_GrenadeDamRatio, m_BonusGrenadeDamRatio));
}

// ---- rocket launcher

void HeroHank::DoPrepareRocketLauncher(RunningSkill& skill) {
    ResetAnim(/*endsAim*/ true);
    skill.Take(Hold::Pose);
    skill.Set(Aim().DetectRange(), kRocketSees);
    skill.Loop(kRocketTrack, "skill_Rocket_prepare");
    skill.FollowAim();
    skill.ReadyAfter(m_TimePrepareRocketLauncher);
    Aim().FadeInAimingLine(kAimLineFadesIn);
}

void HeroHank::DoStartSkillRocketLauncher(RunningSkill& skill) {
    skill.Play(kRocketTrack, "skill_Rocket_attack");
    skill.FollowAim();
    skill.GiveBack(Hold::Aim); // the rocket goes where he pointed at the release
    skill.OnEvent("fire_rocket", [this] { SpawnRocket(); });
    // With an attack clip of 0.3 s, the launcher is lowered from 0.3 s and the end is due at 0.4
    // s, inside the 0.5 s set below. That limit also covers a clip that never reports its
    // completion.
    skill.OnComplete("skill_Rocket_attack", [&skill] {
        skill.Play(kRocketTrack, "skill_Rocket_end");
        skill.EndAfter(kLowersLauncher);
    });
    skill.EndAfter(kSkillLasts);
}

void HeroHank::SpawnRocket() {
    Aim().ShowAimingLine(false);
    RocketLauncherController* rocket = Pool::Spawn(m_PrefabRocketLauncher, SkillKit::FirePoint(*this));
    // Damage and owner are filled in before StartMove, so the rocket has both from the start of
    // its flight. The aim is ended last, after AimPoint has been read.
    rocket->m_Dam = SkillKit::Damage(*this, m_RocketLauncherDamRatio, m_BonusRocketLauncherDamRatio);
    rocket->m_Hero = this;
    rocket->StartMove(SkillKit::AimPoint(*this));
    Aim().DoEndAim();
}

// ---- knife

Text HeroHank::GetAnimAttack() {
    // Swing is tried on each call and is handed the damage. If it reports no swing, the ordinary
    // attack animation is used; otherwise the shot count alternates the two cuts, so 3 gives
    // skill_Knife_a and 4 gives skill_Knife_b.
    if (!m_Knife.Swing(*this, SkillKit::Damage(*this, m_KnifeDamRatio, m_BonusKnifeDamRatio)))
        return HeroController::GetAnimAttack();
    return Gun().CountShoot() % 2 ? "skill_Knife_a" : "skill_Knife_b";
}

void HeroHank::OnBurstEnd() { m_Skills.End(Courage); }
